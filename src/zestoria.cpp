#include "zestoria.h"

#include "app/boot/program.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/rewards/ui_loot.h"
#include "features/settings/ui_button_setting.h"
#include "features/settings/ui_rate.h"
#include "platform/devices/vendors.h"
#include "progress/progression.h"
#include "restaurant/scenery/zone_scene.h"
#include "stand_ins/local_ads.h"
#include "tutorial/tutorial_manager.h"

void Zestoria::Load() {
    Program::LoadContent();
    ZoneScene::Load();
    MainGameScene::OfferView<UIRate>();
    MainGameScene::OfferView<UIDiscordJoin>();
    OfferProgression();
    UIMainGame::Offer<UIButtonSetting, UINotiSetting>("btnSetting");
    OfferRewards();
    Vendors::Get().Ads = std::make_shared<LocalAds>();
}

void Zestoria::Start() {
    Program::Start(&ZoneScene::Find);
    TutorialManager::S();  // before anybody registers a lesson
}
