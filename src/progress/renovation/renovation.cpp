/*
 * Judges from save and tables whether the current restaurant is finished, and sends the player to
 * what is missing. The small checks are silent and join in CheckRenovate; LeadOn is the one that
 * speaks and acts. Offer registers the windows and the two welcome checks for the start.
 */
#include "progress/renovation/renovation.h"

#include <algorithm>

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "progress/paying.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/ui_finish_level.h"
#include "progress/renovation/ui_loading_map.h"
#include "progress/renovation/ui_map.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/renovation/ui_welcome_level.h"
#include "progress/renovation/ui_welcome_map.h"
#include "progress/task_guide.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

float Renovation::Progress() {
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    const std::vector<bool>& bought = DataManager::Save->Upgrade->Bought;
    auto done = std::ranges::count(bought, true), total = static_cast<long>(level.Upgrade.size());
    // Every station level weighs as much as one upgrade. With 4 of 10 upgrades and two stations at
    // 20 and 30 of 50, this makes 54 / 110, about 0.49.
    for (auto& [dish, station] : level.Machine) {
        done += DataManager::Save->Machine->Get(dish).Level;
        total += station.Milestone.back();
    }
    return std::min(static_cast<float>(done) / static_cast<float>(total), 1.f);
}

bool Renovation::CheckEnoughCurrency() {
    return Paying::Has(Utils::SetCurrency()) >= DataManager::Base->ZoneB.Level().Renovate;
}
bool Renovation::CheckAllUpgrades() {
    // A negative First means that no upgrade is left to buy.
    return DataManager::Save->Upgrade->First < 0;
}
bool Renovation::CheckRenovate() {
    // Away from home the universe's save knows whether another house follows, at home the map's.
    const bool leads = UniverseSlot::IsAway() ? DataManager::Save->Universe->InNextLevel()
                                              : DataManager::Save->Map.IsNextOpen();
    return leads && CheckEnoughCurrency() && CheckAllUpgrades() && Registry::Machines.CheckAllLevelMax();
}

void Renovation::LeadOn(UIView& asked) {
    // Without the money it ends here: Check has told the player, and the window stays open.
    if (!Paying::Check(Utils::SetCurrency(), DataManager::Base->ZoneB.Level().Renovate)) return;
    if (!Registry::Machines.CheckAllLevelMax()) Toast("Upgrade all stations to level max");
    asked.Hide();
    // Also reached without a message, when only upgrades are missing; the guide then has to show
    // the way.
    TaskGuide::LeadToUnfinished();
}

// Other worlds have one layout only.
bool Renovation::HasBar() {
    const DatasaveManager& records = *DataManager::Save;
    return records.Mode != GameMode::Normal || records.RemoteConfig.UiMainGameConfigValue() != "a";
}

void Renovation::Offer() {
    MainGameScene::OfferStart(MainGameScene::Start::House, &UIWelcomeLevel::CheckWellcome);
    MainGameScene::OfferStart(MainGameScene::Start::House, &UIWelcomeMap::CheckWellcome);
    MainGameScene::Offer<UIRenovate, UIFinishLevel, UIWelcomeLevel, UIMap, UILoadingMap, UIWelcomeMap>();
    Photo::Offer();
}
