#include "zestoria.h"

#include "app/boot/program.h"
#include "features/rewards/rewards.h"
#include "features/settings/settings.h"
#include "platform/devices/vendors.h"
#include "progress/progression.h"
#include "restaurant/scenery/zone_scene.h"
#include "stand_ins/local_ads.h"
#include "tutorial/tutorial_manager.h"

void Zestoria::Load() {
    Program::LoadContent();
    ZoneScene::Load();
    OfferProgression();
    OfferSettings();
    OfferRewards();
    Vendors::Get().Ads = std::make_shared<LocalAds>();
}

void Zestoria::Start() {
    Program::Start(&ZoneScene::Find);
    TutorialManager::S();  // before anybody registers a lesson
}
