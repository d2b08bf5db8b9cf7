#include "restaurant/progression/progression.h"

#include "app/views/main_game_scene.h"
#include "restaurant/agents/human.h"
#include "restaurant/floor/registries.h"
#include "restaurant/progression/renovation.h"
#include "restaurant/progression/ui_main_game.h"
#include "restaurant/progression/ui_unlock_human.h"
#include "restaurant/progression/ui_upgrades.h"
#include "save/datasave_manager.h"

namespace {
void OnMerge(Human* human) {
    auto* scene = MainGameScene::S();
    if (scene && DataManager::Save->Human->CheckMerge(human->Data.Type, human->Save->Level))
        scene->Show<UIUnlockHuman>(human);
}
}  // namespace

void OfferProgression() {
    MainGameScene::Offer([](MainGameScene& scene) {
        scene.NewLayer("hud", Layer::Around)->Add<UIMainGame>();
        evtMergeHumanSuccess.AddListener({&scene, &OnMerge});
    });
    MainGameScene::OfferView<UIUpgrades>();
    Renovation::Offer();
    MainGameScene::GetIncome = [] {
        return Income{Registry::Machines.AllCurrency(), Registry::Stats[Stat::OfflineTime]};
    };
}
