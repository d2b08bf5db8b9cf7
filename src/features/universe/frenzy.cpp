/*
 * Works out and pays the gifts for clovers in the world being played. Costs and rewards come from
 * the level's table, while the save knows which gift is next and whether it can be claimed. Next
 * and Claim both use RewardsOf, so the gift on show and the gift paid follow the same sums.
 */
#include "features/universe/frenzy.h"

#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"
#include "tables/zone_universe_table.h"

Frenzy::Step Frenzy::Next() {
    const UniverseSlot& slot = UniverseSlot::Played();
    const auto& steps = slot.Level().FrenzyMilestone;
    const std::optional<int> mile = slot.Frenzy.Next();
    if (!mile || static_cast<size_t>(*mile) >= steps.size()) return {};
    return {*mile, steps[static_cast<size_t>(*mile)].Point, RewardsOf(*mile), true,
            slot.Frenzy.CanClaim(*mile)};
}

std::vector<LootData> Frenzy::RewardsOf(int mile) {
    const auto& steps = UniverseSlot::Played().Level().FrenzyMilestone;
    const bool grand = static_cast<size_t>(mile) + 1 == steps.size();
    std::vector<LootData> rewards =
        Utils::ConvertListCurrencyUniverse(steps[static_cast<size_t>(mile)].Rewards);
    if (!grand) return rewards;
    // The last gift is worked out from income: with a base of 100, a value of 5 and an income of
    // 40 it pays 300.
    const double base = DataManager::Live->GameConfig.BaseCoinFrenzy;
    for (LootData& reward : rewards)
        reward = CurrencyData{Utils::SetCurrency(), base + reward.GetValue() * Granting::GetIncome()};
    return rewards;
}

std::vector<Given> Frenzy::Claim(int mile) {
    FrenzyMilestoneSave& saved = UniverseSlot::Played().Frenzy;
    if (!saved.CanClaim(mile)) return {};
    const std::vector<LootData> rewards = Granting::Prepare(RewardsOf(mile));
    Store::Batch all;
    // Marked before it is given, within one batch.
    saved.Claim(mile);
    saved.Save();
    DataManager::Save->User.Save();
    return Granting::Give(rewards, "Frenzy", "Reward");
}
