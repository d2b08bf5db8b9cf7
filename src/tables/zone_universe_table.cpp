#include "tables/zone_universe_table.h"

#include "core/constant.h"
#include "platform/random.h"
#include "tables/player_view.h"

namespace {
constexpr int normalGame = -1;

int ZoneKey(Universe universe) {
    return Constant::ZoneEvent.Get(universe, normalGame);
}
}  // namespace

std::optional<int> LevelUniverseEntity::GetRandom(Rarity rarity) const {
    auto* picked = Random::PickIf(Equipment, [&](const auto& entry) { return entry.Value.Rarity == rarity; });
    return picked ? std::optional(picked->Key) : std::nullopt;
}

std::vector<LootData> LevelUniverseEntity::MergeRewards() const {
    std::vector<LootData> rewards;
    for (const auto& [id, milestone] : Milestone) rewards.push_back(milestone.Reward);
    return Utils::Merge(rewards);
}

std::vector<LootData> LevelUniverseEntity::MergeRewardsEnd(GameModeUniverse slot, double paid) const {
    double points = Player().MilestonePoints(slot);
    std::vector<LootData> rewards;
    for (const auto& [id, milestone] : Milestone) {
        if (!(milestone.Milestone <= points)) break;
        if (milestone.Milestone > paid) rewards.push_back(milestone.Reward);
    }
    return Utils::Merge(rewards);
}

void ZoneUniverseTable::GetDatabase() {
    ForEachNewLevelRow("Equipment", [](LevelUniverseEntity& level, const Row& row) {
        AddRow(level.Equipment, row, &EquipmentEntity::Id);
    });
    ForEachNewLevelRow("LeaderBoardReward", [](LevelUniverseEntity& level, const Row& row) {
        level.LeaderBoard.push_back(row.As<LeaderBoardEntity>());
    });
    ForEachLevelRow("LeaderBoardRaceEvent", [](LevelUniverseEntity& level, const Row& row) {
        level.LeaderBoardRaceEvent.push_back(row.As<LeaderBoardEntity>());
    });
    ForEachLevelRow("FrenzyMilestone", [](LevelUniverseEntity& level, const Row& row) {
        level.FrenzyMilestone.push_back(row.As<FrenzyMilestoneEntity>());
    });
    ForEachLevelRow("TasksUniverse", [](LevelUniverseEntity& level, const Row& row) {
        AddRow(level.TasksUniverse, row, &TasksUniverseEntity::Id);
    });
    ForEachLevelRow("MilestoneUniverse", [](LevelUniverseEntity& level, const Row& row) {
        AddRow(level.Milestone, row, &MilestoneUniverseEntity::Id);
    });
}

const ZoneUniverseEntity* ZoneUniverseTable::Zone() const {
    return FindZone(ZoneKey(Player().CurrentUniverse().Universe));
}

const ZoneUniverseEntity* ZoneUniverseTable::ZoneOld(GameModeUniverse slot) const {
    return FindZone(ZoneKey(Player().OldUniverse(slot).Universe));
}

const LevelUniverseEntity& ZoneUniverseTable::Level() const {
    UniversePlace place = Player().CurrentUniverse();
    return At(ZoneKey(place.Universe), Player().Mode() == GameMode::Normal ? 0 : place.Level);
}

const LevelUniverseEntity& ZoneUniverseTable::LevelMode() const {
    return At(Player().Mode() == GameMode::Normal ? normalGame : ZoneKey(Player().CurrentUniverse().Universe),
              0);
}

const LevelUniverseEntity& ZoneUniverseTable::LevelOf(GameModeUniverse slot) const {
    UniversePlace place = Player().Universe(slot);
    return At(ZoneKey(place.Universe), place.Level);
}

const LevelUniverseEntity& ZoneUniverseTable::LevelOld(GameModeUniverse slot) const {
    UniversePlace place = Player().OldUniverse(slot);
    return At(ZoneKey(place.Universe), place.Level);
}

const LevelUniverseEntity& ZoneUniverseTable::At(int zone, int level) const {
    if (const LevelUniverseEntity* found = FindLevel(zone, level)) return *found;
    throw std::out_of_range("There is no universe " + std::to_string(zone) + "." + std::to_string(level));
}
