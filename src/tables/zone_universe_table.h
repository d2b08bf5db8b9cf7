#pragma once
// Universes: the equipment, ladders and tasks of their levels. The equipment of the normal game stands here
// too, in a zone of its own.
#include "tables/item_rows.h"
#include "tables/zoned_table.h"

struct MilestoneUniverseEntity {
    int Id = 0;  // 0, 1, 2 ...
    LootData Reward;
    double Milestone = 0;  // points at which it is reached
};
MEMBERS(MilestoneUniverseEntity, Id, Reward, Milestone)
using DB_MilestoneUniverse = RowsOf<"MilestoneUniverse">;

struct TasksUniverseEntity {
    int Id = 0;
    TaskData Complete;
    int Milestone = 0;
    int64_t Reward = 0;  // tickets of the slot machine
};
MEMBERS(TasksUniverseEntity, Id, Complete, Milestone, Reward)
using DB_TasksUniverse = RowsOf<"TasksUniverse">;

struct LeaderBoardEntity {
    std::vector<LootData> Rewards;
};
MEMBERS(LeaderBoardEntity, Rewards)
using DB_LeaderBoardReward = RowsOf<"LeaderBoardReward">;
using DB_LeaderBoardRaceEvent = RowsOf<"LeaderBoardRaceEvent">;

struct FrenzyMilestoneEntity {
    int Point = 0;  // leaf clovers that the step takes
    std::vector<LootData> Rewards;
};
MEMBERS(FrenzyMilestoneEntity, Point, Rewards)
using DB_FrenzyMilestone = RowsOf<"FrenzyMilestone">;

struct LevelUniverseEntity {
    int Level = 0;
    Dictionary<int, EquipmentEntity> Equipment;
    std::vector<FrenzyMilestoneEntity> FrenzyMilestone;
    Dictionary<int, TasksUniverseEntity> TasksUniverse;
    std::vector<LeaderBoardEntity> LeaderBoard;           // ranks 1, 2, 3, to 101, all others
    std::vector<LeaderBoardEntity> LeaderBoardRaceEvent;  // ranks 1, 2, 3, all others
    Dictionary<int, MilestoneUniverseEntity> Milestone;

    // A row of one of the tables about its things.
    void AddEquipment(const Row& row);
    void AddRewardsLeaderBoard(const Row& row);
    void AddRewardsLeaderBoardRaceEvent(const Row& row);
    void AddFrenzyMilestone(const Row& row);
    void AddTaskUniverse(const Row& row);
    void AddMilleStone(const Row& row);

    // Id of any equipment of that rarity; none when there is no such.
    std::optional<int> GetRandom(Rarity rarity) const;
    // All rewards of the milestones added up, and those that the player has reached beyond what is paid.
    std::vector<LootData> MergeRewards() const;
    std::vector<LootData> MergeRewardsEnd(GameModeUniverse slot, double paid = 0) const;
};
MEMBERS(LevelUniverseEntity, Level)
using ZoneUniverseEntity = ZoneOf<LevelUniverseEntity>;

class ZoneUniverseTable : public ZonedTable<LevelUniverseEntity> {
  public:
    void GetDatabase() override;

    // The zone of the mode's universe. Null when the tables have none.
    const ZoneUniverseEntity* Zone() const;
    const ZoneUniverseEntity* ZoneOld(GameModeUniverse slot) const;  // of the event that ended last
    // Throw when there is no such level.
    const LevelUniverseEntity& Level() const;
    const LevelUniverseEntity& LevelMode() const;                      // holds the equipment of the mode
    const LevelUniverseEntity& LevelOf(GameModeUniverse slot) const;   // where its journey goes
    const LevelUniverseEntity& LevelOld(GameModeUniverse slot) const;  // of the event that ended last

  private:
    const LevelUniverseEntity& At(int zone, int level) const;
};
