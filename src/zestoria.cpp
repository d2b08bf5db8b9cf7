#include "zestoria.h"

#include "app/boot/program.h"
#include "app/views/main_game_scene.h"
#include "app/views/ui_rate.h"
#include "hud/ui_button_setting.h"
#include "platform/vendors.h"
#include "restaurant/progression/progression.h"
#include "restaurant/progression/ui_main_game.h"
#include "restaurant/scene/zone_scene.h"
#include "rewards/ui_loot.h"
#include "services/local_ads.h"
#include "tutorial/tutorial_manager.h"

void Zestoria::Load() {
    Program::LoadContent();
    ZoneScene::Load();
    MainGameScene::OfferView<UIRate>();
    MainGameScene::OfferView<UIDiscordJoin>();
    OfferProgression();
    UIMainGame::Offer("btnSetting", [](Object& button) { button.Add<UIButtonSetting>(); });
    OfferRewards();
    Vendors::Get().Ads = std::make_shared<LocalAds>();
}

void Zestoria::Start() {
    Program::Start(&ZoneScene::Find);
    TutorialManager::S();  // before anybody registers a lesson
}
