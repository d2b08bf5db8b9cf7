/*
 * Describes the gear button, which opens the settings and carries a news mark from the end of the
 * settings lesson until the player has looked.
 */
#include "features/settings/ui_button_setting.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/settings.h"
#include "core/tutorials.h"
#include "features/settings/ui_setting.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"

namespace {
// Diamonds for joining the community wait there, until the player has looked once.
bool IsNew() {
    return !DataManager::Save->General.FirtSetting && Tutorials::S().IsComplete(Lesson::Settings);
}
}  // namespace

UIButtonSetting::UIButtonSetting()
    : UIButton({.Icon = "⚙️",
                .Side = HudSide::Corner,
                .Paint = {Theme::Line, Theme::Line, Theme::Line},
                .News = &IsNew,
                .NewsAt = {EventID::CompleteTutorial},
                .Open = [] {
                    MainGameScene::S()->Show<UISetting>();
                    // A look before the lesson is done is not recorded, so the mark can still
                    // appear afterwards.
                    if (IsNew()) DataManager::Save->General.ShowSetting();
                }}) {}
