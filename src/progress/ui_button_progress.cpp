#include "progress/ui_button_progress.h"

#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/ui_noti_progress.h"
#include "progress/ui_upgrades.h"
#include "save/datasave_manager.h"

void UIButtonUpgrade::OnCreate() {
    UILessonButton::OnCreate();
    DataManager::Save->Upgrade->Init();
    RegisterListener<EventID::ChangeCurrency>({this, &UIButtonUpgrade::CheckTutUpgrades});
    // Before the coins that the lesson needs are spent on something else.
    Tutorials::S().RegisterComplete(Lesson::RaiseStation,
                                    Callback<>(this, [this] { Routines::StartFor(this, CheckSoon()); }));
}
Routine UIButtonUpgrade::CheckSoon() {
    co_yield NextFrame();
    CheckTutUpgrades();
}
void UIButtonUpgrade::CheckTutUpgrades() {
    if (!Tutorials::S().IsComplete(Lesson::BuyUpgrade) && CanUpgrade())
        Tutorials::S().Init(Lesson::BuyUpgrade);
}
void UIButtonUpgrade::Open() {
    MainGameScene::S()->Show<UIUpgrades>();
}

void UIButtonOpenRenovate::Open() {
    MainGameScene::S()->Show<UIRenovate>();
}
