/*
 * Loads the equipment, leaderboards, tasks and milestones of the universes, and finds the level
 * that fits the player's current, earlier or slot-bound place. A universe is first turned into a
 * zone number by ZoneKey. Zone lookups return null when nothing is found, while the level lookups
 * go through At, which throws. The level itself adds up milestone rewards and draws equipment.
 */
#include "tables/zone_universe_table.h"

#include "core/constant.h"
#include "platform/random.h"
#include "tables/player_view.h"

namespace {
// The zone that LevelMode takes in normal mode; ZoneKey also hands it to ZoneEvent as the
// fallback.
constexpr int normalGame = -1;

int ZoneKey(Universe universe) {
    return Constant::ZoneEvent.Get(universe, normalGame);
}
}  // namespace

std::optional<int> LevelUniverseEntity::GetRandom(Rarity rarity) const {
    // Without equipment of this rarity nothing is picked and the result is nullopt.
    auto* picked = Random::PickIf(Equipment, [&](const auto& entry) { return entry.Value.Rarity == rarity; });
    return picked ? std::optional(picked->Key) : std::nullopt;
}

// Takes the rewards of all milestones, whatever the player's points.
std::vector<LootData> LevelUniverseEntity::MergeRewards() const {
    std::vector<LootData> rewards;
    for (const auto& [id, milestone] : Milestone) rewards.push_back(milestone.Reward);
    return Utils::Merge(rewards);
}

// Covers the milestones above paid, up to and including the player's points. With milestones 10,
// 20 and 30, 25 points and paid at 10, the first is skipped, 20 is rewarded and 30 ends the loop.
std::vector<LootData> LevelUniverseEntity::MergeRewardsEnd(GameModeUniverse slot, double paid) const {
    double points = Player().MilestonePoints(slot);
    std::vector<LootData> rewards;
    for (const auto& [id, milestone] : Milestone) {
        // Stopping at the first milestone out of reach needs them in ascending order. Written as a
        // negation, the test also stops when points is NaN.
        if (!(milestone.Milestone <= points)) break;
        if (milestone.Milestone > paid) rewards.push_back(milestone.Reward);
    }
    return Utils::Merge(rewards);
}

void LevelUniverseEntity::AddEquipment(const Row& row) {
    // Equipment, tasks and milestones are keyed by Id, so a repeated Id throws and the first row
    // stands.
    AddRow(Equipment, row, &EquipmentEntity::Id);
}
void LevelUniverseEntity::AddRewardsLeaderBoard(const Row& row) {
    // The leaderboards and frenzy milestones are plain lists that keep equal rows and the order of
    // arrival.
    LeaderBoard.push_back(row.As<LeaderBoardEntity>());
}
void LevelUniverseEntity::AddRewardsLeaderBoardRaceEvent(const Row& row) {
    LeaderBoardRaceEvent.push_back(row.As<LeaderBoardEntity>());
}
void LevelUniverseEntity::AddFrenzyMilestone(const Row& row) {
    FrenzyMilestone.push_back(row.As<FrenzyMilestoneEntity>());
}
void LevelUniverseEntity::AddTaskUniverse(const Row& row) {
    AddRow(TasksUniverse, row, &TasksUniverseEntity::Id);
}
void LevelUniverseEntity::AddMilleStone(const Row& row) {
    AddRow(Milestone, row, &MilestoneUniverseEntity::Id);
}

void ZoneUniverseTable::GetDatabase() {
    ForEachNewLevelRow(DB_Equipment::Name, &LevelUniverseEntity::AddEquipment);
    ForEachNewLevelRow(DB_LeaderBoardReward::Name, &LevelUniverseEntity::AddRewardsLeaderBoard);
    ForEachLevelRow(DB_LeaderBoardRaceEvent::Name, &LevelUniverseEntity::AddRewardsLeaderBoardRaceEvent);
    ForEachLevelRow(DB_FrenzyMilestone::Name, &LevelUniverseEntity::AddFrenzyMilestone);
    ForEachLevelRow(DB_TasksUniverse::Name, &LevelUniverseEntity::AddTaskUniverse);
    ForEachLevelRow(DB_MilestoneUniverse::Name, &LevelUniverseEntity::AddMilleStone);
}

const ZoneUniverseEntity* ZoneUniverseTable::Zone() const {
    return FindZone(ZoneKey(Player().CurrentUniverse().Universe));
}

const ZoneUniverseEntity* ZoneUniverseTable::ZoneOld(GameModeUniverse slot) const {
    return FindZone(ZoneKey(Player().OldUniverse(slot).Universe));
}

// In normal mode this stays in the zone of the current universe but takes its level 0; in other
// modes it takes the level the player has there.
const LevelUniverseEntity& ZoneUniverseTable::Level() const {
    UniversePlace place = Player().CurrentUniverse();
    return At(ZoneKey(place.Universe), Player().Mode() == GameMode::Normal ? 0 : place.Level);
}

// Unlike Level, normal mode leaves the universe's zone here and reads zone -1. The level is 0 in
// both cases.
const LevelUniverseEntity& ZoneUniverseTable::LevelMode() const {
    return At(Player().Mode() == GameMode::Normal ? normalGame : ZoneKey(Player().CurrentUniverse().Universe),
              0);
}

// Depends on the slot alone, not on the mode being played.
const LevelUniverseEntity& ZoneUniverseTable::LevelOf(GameModeUniverse slot) const {
    UniversePlace place = Player().Universe(slot);
    return At(ZoneKey(place.Universe), place.Level);
}

const LevelUniverseEntity& ZoneUniverseTable::LevelOld(GameModeUniverse slot) const {
    UniversePlace place = Player().OldUniverse(slot);
    return At(ZoneKey(place.Universe), place.Level);
}

// Callers get a reference without a null check, so a missing level throws, naming zone and level,
// as in "-1.0".
const LevelUniverseEntity& ZoneUniverseTable::At(int zone, int level) const {
    if (const LevelUniverseEntity* found = FindLevel(zone, level)) return *found;
    throw std::out_of_range("There is no universe " + std::to_string(zone) + "." + std::to_string(level));
}
