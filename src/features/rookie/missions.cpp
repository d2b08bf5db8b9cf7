/*
 * Works out how far the rookie missions are, which can be claimed, and how they read. Targets come
 * from the tables by day and progress from the save, and Of brings both to plain counts that
 * Complete can compare. Claimable and Gifts decide what is still due; Waits and GiftWaits only
 * report it, while End marks it as taken and grants it. Days count from 0, as they index the table
 * columns.
 */
#include "features/rookie/missions.h"

#include <algorithm>

#include "app/blocks/mission_slip.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

namespace {
using enum RookieMissionType;
// Packs two numbers into one: 20009 splits into 2 by division and 9 by remainder.
constexpr int64_t Zone = 10000;

RookieSave& Saved() {
    return DataManager::Save->Rookie;
}
int64_t TargetOf(const RookieMissionEntity& mission, int day) {
    return mission.Target[static_cast<size_t>(day)];
}
template <class K, class V>
double Count(const Dictionary<K, V>& counts, K key) {
    // A key without an entry counts as 0.
    const V* found = counts.Find(key);
    return found ? static_cast<double>(*found) : 0;
}
}  // namespace

MissionProgress Missions::Of(const RookieMissionEntity& mission, int day) {
    const int64_t target = TargetOf(mission, day);
    const double reached = Count(Saved().Mission, mission.Type);
    switch (mission.Type) {
        // Zone and level both count from 0. With a target of 20009 and 20004 reached, the zones
        // match and the result is 5 of 10. An earlier zone gives 0.
        case CompleteLevelInZone: {
            const auto at = static_cast<int64_t>(reached), zone = at / Zone;
            const ZoneEntity* whole = DataManager::Base->ZoneB.FindZone(static_cast<int>(target / Zone));
            double maps = reached < 0 || zone < target / Zone ? 0 : static_cast<double>(at % Zone + 1);
            // In a later zone the level reached says nothing about the target's zone, so all the
            // levels of that one are counted.
            if (reached >= 0 && zone > target / Zone && whole)
                maps = static_cast<double>(whole->Dictionary.Count());
            return {maps, static_cast<double>(target % Zone + 1)};
        }
        case CompleteZone:
            // Zones count from 0: reaching 1 with a target of 2 shows 2 of 3, and -1 shows 0.
            return {reached + 1, static_cast<double>(target + 1)};
        case UpgradeEquipment:
            // Here the order is the other way round: 30012 asks for 3 on the piece with id 12.
            return {Count(Saved().Equipment, static_cast<int>(target % Zone)),
                    static_cast<double>(target / Zone)};
        default:
            return {reached, static_cast<double>(target)};
    }
}

bool Missions::Offered(const RookieMissionEntity& mission, int day) {
    return TargetOf(mission, day) != -1;
}

bool Missions::Received(const RookieMissionEntity& mission, int day) {
    const std::vector<int>* days = Saved().Received.Find(mission.Type);
    return days && std::ranges::count(*days, day);
}

namespace {
bool Claimable(const RookieMissionEntity& mission, int day) {
    // A target of -1 marks a mission that is not offered that day. Progress of 0 would already
    // exceed it, so Offered must be checked as well.
    return Missions::Offered(mission, day) && !Missions::Received(mission, day) &&
           Missions::Of(mission, day).Complete();
}
std::vector<int> Gifts() {
    std::vector<int> waiting;
    const auto& rows = DataManager::Base->RookieReward.List;
    for (int gift = 0; gift < static_cast<int>(rows.size()); gift++)
        if (rows[static_cast<size_t>(gift)].Point <= Saved().Point &&
            !std::ranges::count(Saved().Rewarded, gift))
            waiting.push_back(gift);
    return waiting;
}
}  // namespace

bool Missions::Waits(int day) {
    for (const auto& [type, mission] : DataManager::Base->RookieMission.Dictionary)
        if (Claimable(mission, day)) return true;
    return false;
}
bool Missions::GiftWaits() {
    return !Gifts().empty();
}

std::vector<Given> Missions::End() {
    std::vector<LootData> rewards;
    Store::Batch all;
    // Receive marks the mission in the save, and its diamonds are added only if it agrees.
    for (int day = 0; day < Days; day++)
        for (const auto& [type, mission] : DataManager::Base->RookieMission.Dictionary)
            if (Claimable(mission, day) && Saved().Receive(mission, day))
                rewards.push_back(
                    CurrencyData{CurrencyType::Diamond, static_cast<double>(Diamonds(mission, day))});
    // Read after the missions are received, so the points are judged as they stand then. The list
    // is made once, and marking gifts inside the loop does not change it.
    for (int gift : Gifts()) {
        Saved().Reward(gift);
        for (const LootData& reward : DataManager::Base->RookieReward.List[static_cast<size_t>(gift)].Rewards)
            rewards.push_back(reward);
    }
    // With nothing due, the save is not written and nothing is granted.
    if (rewards.empty()) return {};
    Saved().Save();
    return Granting::Give(Utils::Extract(rewards), "Rookie", "End");
}

int Missions::Diamonds(const RookieMissionEntity& mission, int day) {
    const auto& diamonds = RookieSave::Ab_7_Days_Value() == "a" ? mission.Diamond : mission.Diamond_New;
    return diamonds[static_cast<size_t>(day)];
}

std::string Missions::Text(const RookieMissionEntity& mission, int day) {
    const int64_t target = TargetOf(mission, day);
    // The term is chosen by the count that Of shows, since the packed target would be a
    // meaningless number here.
    const std::string term = MissionTerm(EnumName(mission.Type), Of(mission, day).Target);
    switch (mission.Type) {
        case CompleteLevelInZone: {
            // The text counts from 1 and the name lookup from 0: 20009 reads as level 10 of zone
            // 3.
            const auto zone = static_cast<int>(target / Zone), level = static_cast<int>(target % Zone);
            return Terms::Translate(term, {level + 1, zone + 1, RestaurantName(zone, level)});
        }
        case CompleteZone:
            return Terms::Translate(term, {target + 1, ZoneName(static_cast<int>(target))});
        case UpgradeEquipment:
            return Terms::Translate(term, {target / Zone, target % Zone + 1});
        default:
            return Terms::Translate(term, {target});
    }
}
