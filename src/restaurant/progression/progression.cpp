/*
 * Hands the scene and the main screen the callbacks that build the views, buttons and popups
 * around the restaurant. The callback given to MainGameScene makes the HUD and popup layers for
 * the scene it receives and ties two listeners to it: one gives the stations their icons once the
 * game has started, the other may show a window after a merge.
 */
#include "restaurant/progression/progression.h"

#include "app/views/main_game_scene.h"
#include "core/observer.h"
#include "restaurant/agents/human.h"
#include "restaurant/floor/registries.h"
#include "restaurant/progression/active.h"
#include "restaurant/progression/renovation.h"
#include "restaurant/progression/ui_button_progress.h"
#include "restaurant/progression/ui_buy.h"
#include "restaurant/progression/ui_config.h"
#include "restaurant/progression/ui_main_game.h"
#include "restaurant/progression/ui_noti_progress.h"
#include "restaurant/progression/ui_renovate.h"
#include "restaurant/progression/ui_task_main.h"
#include "restaurant/progression/ui_unlock.h"
#include "restaurant/progression/ui_unlock_human.h"
#include "restaurant/progression/ui_upgrade.h"
#include "restaurant/progression/ui_upgrades.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"

namespace {
// The worker's type and its saved level decide whether the window comes up. With no scene,
// CheckMerge is not called at all.
void OnMerge(Human* human) {
    auto* scene = MainGameScene::S();
    if (scene && DataManager::Save->Human->CheckMerge(human->Data.Type, human->Save->Level))
        scene->Show<UIUnlockHuman>(human);
}

// Stations stand now: each gets the icon that tells what can be bought for it.
void OnStartGameSuccess() {
    // Visits the stations registered at this moment, so they must be in the registry before the
    // event is raised.
    for (Machines* station : Registry::Machines.Values())
        Object::New("active", &station->Host())->Add<Active>()->Set(station);
}
}  // namespace

void OfferProgression() {
    UIMainGame::Offer<UITaskMain>("taskMain");
    UIMainGame::Offer<UIBuy>("buy");
    UIMainGame::Offer<UIConfig>("config");
    UIMainGame::Offer("btnMap", [](Object& button) {
        button.Add<UIButtonOpenRenovate>();
        button.Add<UINotiRenovate>();
        button.Add<UIProgressRenovate>();
    });
    UIMainGame::Offer("btnUpgrades", [](Object& button) {
        button.Add<UIButtonUpgrade>();
        button.Add<UINotiUpgrade>();
    });
    MainGameScene::Offer([](MainGameScene& scene) {
        scene.NewLayer("hud", Layer::Around)->Add<UIMainGame>();
        Object* popups = scene.NewLayer("stations", Layer::Popups - 2);  // below all windows
        // These two popups are made once along with the scene and share a layer, unlike
        // UIUpgrades, which is offered as a view.
        Object::New("UIUnlock", popups)->Add<UIUnlock>();
        Object::New("UIUpgrade", popups)->Add<UIUpgrade>();
        RegisterListener<EventID::StartGameSuccess>({&scene, &OnStartGameSuccess});
        evtMergeHumanSuccess.AddListener({&scene, &OnMerge});
    });
    MainGameScene::OfferView<UIUpgrades>();
    Renovation::Offer();
    // Evaluated at each call, so the income follows the stations and stats of that moment.
    MainGameScene::GetIncome = [] {
        return Income{Registry::Machines.AllCurrency(), Registry::Stats[Stat::OfflineTime]};
    };
}
