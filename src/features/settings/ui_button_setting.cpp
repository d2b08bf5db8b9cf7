#include "features/settings/ui_button_setting.h"

#include "app/screens/main_game_scene.h"
#include "core/tutorials.h"
#include "features/settings/ui_setting.h"
#include "save/datasave_manager.h"

void UIButtonSetting::OnCreate() {
    // Over all windows, like the currencies.
    Host().SetParent(&MainGameScene::S()->Fix->Host());
    auto* button = Host().Get<Button>();
    button->SetPaint({Theme::Line, Theme::Line, Theme::Line});
    button->OnTap = {this, &UIButtonSetting::Onclick};
    Tutorials::S().RegisterComplete(Lesson::Settings, {this, &UINoti::UpdateNoti});
}

bool UIButtonSetting::HasNoti() {
    return !DataManager::Save->General.FirtSetting && Tutorials::S().IsComplete(Lesson::Settings);
}

void UIButtonSetting::Onclick() {
    MainGameScene::S()->Show<UISetting>();
    if (!IsNoti) return;
    DataManager::Save->General.ShowSetting();
    UpdateNoti();
}
