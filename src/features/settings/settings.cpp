#include "features/settings/settings.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/settings/ui_button_setting.h"
#include "features/settings/ui_language.h"
#include "features/settings/ui_rate.h"
#include "features/settings/ui_setting.h"
#include "features/settings/ui_update.h"

void OfferSettings() {
    UIMainGame::Offer<UIButtonSetting, UINotiSetting>("btnSetting");
    MainGameScene::Offer<UISetting, UILanguage, UIPause, UIRate, UIDiscordJoin, UIUpdate, UIATT>();
}
