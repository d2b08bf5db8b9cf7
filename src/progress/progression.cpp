/*
 * Gives the main screen its widgets, windows and listeners for building up a restaurant.
 * OfferProgression mostly registers; the function handed to OfferPart receives the scene and does
 * the rest there: it prepares the upgrades, adds the layers and connects the handlers above it.
 * From then on events drive the handlers: a merge opens a window or is refused with a reason, and
 * the start of the game gives the stations their icons.
 */
#include "progress/progression.h"

#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "progress/renovation/renovation.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/staff/ui_buy.h"
#include "progress/staff/ui_condition.h"
#include "progress/staff/ui_config.h"
#include "progress/staff/ui_unlock_human.h"
#include "progress/stations/active.h"
#include "progress/stations/ui_unlock.h"
#include "progress/stations/ui_upgrade.h"
#include "progress/ui_button_progress.h"
#include "progress/ui_multiplier.h"
#include "progress/ui_noti_progress.h"
#include "progress/ui_offline_reward.h"
#include "progress/ui_stat_profit.h"
#include "progress/ui_task_main.h"
#include "progress/ui_upgrades.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/human.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/granting.h"
#include "save/staff/humans_save.h"
#include "save/upgrades_save.h"
#include "tables/config.h"

namespace {
void OnMerge(Human* human) {
    auto* scene = MainGameScene::S();
    // The scene is tested first: without one there is nowhere to show the window, and CheckMerge
    // is not asked.
    if (scene && DataManager::Save->Human->CheckMerge(human->Data.Type, human->Save->Level))
        scene->Show<UIUnlockHuman>({human});
}
void OnRefusedMerge(const ConditionMergeHumanData& refused) {
    // The last house of another world leads nowhere.
    if (refused.IdMachine == -1 && UniverseSlot::IsAway() && !DataManager::Save->Universe->InNextLevel())
        return Toast("Maximum level");
    MainGameScene::S()->Show<UICondition>({refused.Level, refused.IdMachine});
}

// Shows the factor on all profit beside the purse.
void ShowProfit(MainGameScene& scene) {
    Object* profit = Object::New("profit", &scene.Fix->Host());
    // Places count from the middle of the canvas, so half its size is taken off a place measured
    // from the upper left corner. On a canvas 1080 wide, 680 becomes 140 to the right of the
    // middle.
    profit->Place = Vec2{680, 66} - CanvasSize / 2;
    profit->Add<UIStatProfit>();
    scene.Fix->Profit = profit;
}

// Stations stand now: each gets the icon that tells what can be bought for it. Whoever raised one before the
// button to renovate was tuned from outside learns about the button here.
void OnStartGameSuccess() {
    for (Machines* station : Registry::Machines.Values()) {
        // The icon hangs under the station's own object and is told which station it speaks for.
        Object::New("active", &station->Host())->Add<Active>()->Set(station);
        if (station->Data.Level >= Config().TutorialRenovate) Tutorials::S().Mark(Lesson::RenovateB);
    }
}
}  // namespace

void OfferProgression() {
    UIMainGame::Offer<UITaskMain>("taskMain");
    UIMainGame::Offer<UIBuy>("buy");
    UIMainGame::Offer<UIConfig>("config");
    UIMainGame::Offer<UIButtonUpgrade, UINotiUpgrade>("btnUpgrades");
    UIMainGame::Offer<UIButtonRenovate, UINotiRenovate>("btnRenovate");
    UIMainGame::Offer<UIButtonOpenRenovate, UINotiRenovate, UIProgressRenovate>("btnMap");
    UIMainGame::Offer<UIBoost>("btnBoost");
    UIMainGame::Offer<UISpeedUp>("btnSpeedUp");
    MainGameScene::OfferPart([](MainGameScene& scene) {
        // The upgrades are prepared before the widgets below are added.
        DataManager::Save->Upgrade->Init();
        scene.NewLayer("hud", Layer::Around)->Add<UIMainGame>();
        Object* popups = scene.NewLayer("stations", Layer::Popups - 2);  // below all windows
        Object::New("UIUnlock", popups)->Add<UIUnlock>();
        Object::New("UIUpgrade", popups)->Add<UIUpgrade>();
        // The scene goes in beside each handler although none takes it as a parameter; it is what
        // the listener is bound to.
        RegisterListener<EventID::StartGameSuccess>({&scene, &OnStartGameSuccess});
        evtMergeHumanSuccess.AddListener({&scene, &OnMerge});
        evtMergeHumanSuccessMax.AddListener({&scene, &OnRefusedMerge});
        ShowProfit(scene);
    });
    MainGameScene::OfferStart(MainGameScene::Start::Offline, &UIOfflineReward::CheckOffline);
    MainGameScene::Offer<UIUpgrades, UIUnlockHuman, UICondition, UIOfflineReward>();
    Renovation::Offer();
    // A function is stored and not a number, so the income is summed over the stations at the
    // moment somebody asks.
    Granting::GetIncome = [] { return Registry::Machines.AllCurrency(); };
}
