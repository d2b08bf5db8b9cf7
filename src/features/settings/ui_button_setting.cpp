#include "features/settings/ui_button_setting.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/settings.h"
#include "app/services/links.h"
#include "core/tutorials.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"

UIButtonSetting::UIButtonSetting()
    : UIButton({.Icon = "⚙️",
                .Side = HudSide::Corner,
                .Paint = {Theme::Line, Theme::Line, Theme::Line},
                .Open = [] {
                    MainGameScene::S()->Show<UISetting>();
                    GeneralSave& general = DataManager::Save->General;
                    if (!general.FirtSetting) general.ShowSetting();
                }}) {}

UINotiSetting::UINotiSetting()
    : UINoti(
          [] {
              const GeneralSave& general = DataManager::Save->General;
              return !general.FirtSetting && !general.Discord && !Links::Get().Community.empty() &&
                     Tutorials::S().IsComplete(Lesson::Settings);
          },
          {EventID::CompleteTutorial}) {}
