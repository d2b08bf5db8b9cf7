/*
 * Makes the buttons of the main screen open their windows and ties them to the lessons. UIButton
 * binds the tap; UILessonButton passes a tap on to its lessons and then calls Open, which the
 * concrete buttons fill in. A lesson button stays hidden until the first dish is open and the
 * lesson in "known" is complete, unless one of its own lessons shows it earlier. OfferHud attaches
 * these classes and their badges to buttons by name.
 */
#include "hud/ui_button.h"

#include "app/views/main_game_scene.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "hud/ui_button_chest.h"
#include "hud/ui_button_setting.h"
#include "hud/ui_noti_progress.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/progression/ui_main_game.h"
#include "restaurant/progression/ui_renovate.h"
#include "restaurant/progression/ui_upgrades.h"
#include "save/datasave_manager.h"

// A subclass with its own OnCreate has to call this one, or its tap stays unbound.
void UIButton::OnCreate() {
    Host().Get<Button>()->OnTap = {this, &UIButton::OnClick};
}
// Switches the button on first, since a lesson may point at it while it is still hidden.
void UIButton::ShowHand() {
    Host().SetActive(true);
    Tutorials::S().UI().ShowHand({.Parent = &Host()});
}

// Completing "known" runs the same check as the start of the game, so the button can appear in the
// middle of play.
void UILessonButton::OnCreate() {
    UIButton::OnCreate();
    for (int tut : lessons) Tutorials::S().RegisterInit(tut, {this, &UILessonButton::ShowHand});
    Tutorials::S().RegisterComplete(known, {this, &UILessonButton::OnStartGameSuccess});
    RegisterListener<EventID::StartGameSuccess>({this, &UILessonButton::OnStartGameSuccess});
    evtOpenDish.AddListener({this, &UILessonButton::OnOpenDish});
}
// Hides the button and then lets OnOpenDish decide, so it stays hidden while the first dish is
// closed. The dish list must not be empty, because front() is read without a check.
void UILessonButton::OnStartGameSuccess() {
    Host().SetActive(false);
    int first = PositionManager::S()->Dish().front();
    if (DataManager::Save->Machine->Get(first).IsOpen) OnOpenDish(first);
}
// Only the first dish matters; opening another one leaves the button as it is.
void UILessonButton::OnOpenDish(int dish) {
    if (dish == PositionManager::S()->Dish().front()) Host().SetActive(Tutorials::S().IsComplete(known));
}
// The lessons hear of the tap before the window opens.
void UILessonButton::OnClick() {
    for (int tut : lessons) Tutorials::S().Next(tut, {1});
    Open();
}

void UIButtonUpgrade::OnCreate() {
    UILessonButton::OnCreate();
    // Comes before the listeners below, as CanUpgrade reads this record.
    DataManager::Save->Upgrade->Init();
    RegisterListener<EventID::ChangeCurrency>({this, &UIButtonUpgrade::CheckTutUpgrades});
    // Before the coins that the lesson needs are spent on something else.
    Tutorials::S().RegisterComplete(Lesson::RaiseStation,
                                    Callback<>(this, [this] { Routines::StartFor(this, CheckSoon()); }));
}
// Puts the check off to the next frame, so that it doesn't run inside the callback that completes
// RaiseStation.
Routine UIButtonUpgrade::CheckSoon() {
    co_yield NextFrame();
    CheckTutUpgrades();
}
// May run at each change of currency; once BuyUpgrade is complete it does nothing.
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

void OfferHud() {
    UIMainGame::Offer("btnMap", [](Object& button) {
        button.Add<UIButtonOpenRenovate>();
        button.Add<UINotiRenovate>();
        button.Add<UIProgressRenovate>();
    });
    // The badge reads ActiveSelf of this same object, which UIButtonUpgrade switches, so it stays
    // dark while the button is hidden.
    UIMainGame::Offer("btnUpgrades", [](Object& button) {
        button.Add<UIButtonUpgrade>();
        button.Add<UINotiUpgrade>();
    });
    UIMainGame::Offer("btnSetting", [](Object& button) { button.Add<UIButtonSetting>(); });
    UIMainGame::Offer("btnFreeChest", [](Object& button) { button.Add<UIButtonFreeChest>(); });
    UIMainGame::Offer("btnCollection", [](Object& button) {
        button.Add<UIButtonCollection>();
        button.Add<UINotiCollection>();
    });
}
