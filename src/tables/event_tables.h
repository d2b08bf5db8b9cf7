#pragma once
// What the seasonal events give. Their ladders, shops, exchanges and daily gifts have the same columns, so
// one struct of each kind serves them all.
#include "core/cells.h"
#include "tables/table.h"

// A step of an event's ladder. The row's position is the number of the step.
struct EventPackEntity {
    int Id = 0, Limit = 0;
    std::vector<LootData> Rewards;
    std::string Product;  // buys a full step; empty: it is free
    int Milestone = 0;    // points of the event that fill it
    // For players who pay with ads instead, which only the summer event offers.
    int CountAds = 0;
    std::vector<LootData> RewardsAds;
};
MEMBERS(EventPackEntity, Id, Limit, Rewards, Product, Milestone)

// Where the event's points and shovels come from: one row for a currency, one for an ad.
struct EventShopEntity {
    std::vector<LootData> Rewards;  // the first one tells how many
    OwnData Own;
};
MEMBERS(EventShopEntity, Rewards, Own)

// What the event's points buy.
struct PointEntity {
    LootData Reward;
    double Price = 0;
};
MEMBERS(PointEntity, Reward, Price)

// Of the shops that sell nothing else.
struct PointShopEntity : PointEntity {
    bool Forever = false;  // can be bought again and again
};
MEMBERS(PointShopEntity, Reward, Price, Forever)

struct EventDailyEntity {
    int Id = 0;  // the day, from 0
    LootData Reward;
    std::optional<LootData> ExtraReward;
};
MEMBERS(EventDailyEntity, Id, Reward, ExtraReward)

struct MilestoneEventTable {
    std::vector<EventPackEntity> Packs;
    std::vector<EventShopEntity> Shop;
    std::vector<PointEntity> Exchanges;     // Easter and summer only
    std::vector<EventDailyEntity> Dailies;  // the same
};

struct ThanksGivingEntity {
    LootData Reward;
    float Rate = 0;        // weight in the draw
    double Milestone = 0;  // price of a spin, in diamonds, after as many prizes as the row's position
};
MEMBERS(ThanksGivingEntity, Reward, Rate, Milestone)

struct MiniGamePointEntity {
    int Milestone = 0;
    LootData Reward;
};
MEMBERS(MiniGamePointEntity, Milestone, Reward)

// Digging for what Easter and summer have buried.
struct MiniGamePointTable {
    std::vector<MiniGamePointEntity> List;  // the gift of each milestone
    std::vector<EventShopEntity> Shop;      // shovels
    // What else lies in the ground, by milestone and by the things already found in it.
    Dictionary<int, Dictionary<int, std::vector<LootData>>> RewardsPerRegion;
};

// What the eggs of a skill hide.
struct MiniGameEggEntity {
    int Id = 0;      // of its group, which is drawn first
    float Rate = 0;  // weight in the group
    std::vector<LootData> Rewards;
};
MEMBERS(MiniGameEggEntity, Id, Rate, Rewards)

struct EventTables {
    // Both events exchange their points for what stands in Jerwelry.
    ListTable<PointEntity> Noel;
    ListTable<PointShopEntity> Jerwelry;
    ListTable<ThanksGivingEntity> ThanksGiving;
    MilestoneEventTable HollyJolly, Valentine, Easter, HelloSummer;
    MiniGamePointTable MiniGameEaster, MiniGameHelloSummer;
    KeyedTable<int, std::vector<MiniGameEggEntity>> MiniGameEasterEgg;  // by group

    EventTables();  // reads them all
};
