#pragma once
// What the seasonal events give. Their ladders, shops, exchanges and daily gifts have the same columns, so
// one struct of each kind serves them all.
#include "core/cells.h"
#include "tables/data_table.h"

// A step of an event's ladder. The row's position is the number of the step.
struct EventPackEntity {
    int Id = 0, Limit = 0;
    std::vector<LootData> Rewards;
    std::string Product;  // buys a full step; empty: it is free
    int Milestone = 0;    // points of the event that fill it
    // The summer event has these for players who pay with ads instead.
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

// A row of the shops that sell for points alone.
struct PointShopEntity : PointEntity {
    bool Forever = false;  // can be bought again and again
};
MEMBERS(PointShopEntity, Reward, Price, Forever)
using DB_Noel = RowsOf<"Noel">;
using DB_Jerwelry = RowsOf<"Jerwelry">;
template <class Rows>
using PointTable = ListTable<Rows, PointShopEntity>;

struct EventDailyEntity {
    int Id = 0;  // the day, from 0
    LootData Reward;
    std::optional<LootData> ExtraReward;
};
MEMBERS(EventDailyEntity, Id, Reward, ExtraReward)

struct MilestoneEventTable : IDataTable {
    std::vector<EventPackEntity> Packs;
    std::vector<EventShopEntity> Shop;
    std::vector<PointEntity> Exchanges;     // Easter and summer only
    std::vector<EventDailyEntity> Dailies;  // the same
};

// A row of one event's own table, with the columns that all of its kind have.
template <class Table, class Common>
struct EventRow : Common {
    using Rows = Table;
    using Kind = Common;
};
template <class Table, class Common, class Visit>
constexpr void VisitMembers(std::type_identity<EventRow<Table, Common>>, Visit&& visit) {
    VisitMembers(std::type_identity<Common>{}, visit);
}

// Each row goes into the list of its kind.
template <class... Entities>
struct EventTableOf : MilestoneEventTable {
    void GetDatabase() override { (Load<Entities>(), ...); }

  private:
    template <class Entity>
    void Load() {
        auto& list = std::get<std::vector<typename Entity::Kind>&>(std::tie(Packs, Shop, Exchanges, Dailies));
        Table(Entity::Rows::Name).ForEachEntity([&](const Row& row) { list.push_back(row.As<Entity>()); });
    }
};

using DB_HollyJollyPack = RowsOf<"HollyJollyPack">;
using DB_HollyJollyShop = RowsOf<"HollyJollyShop">;
using HollyJollyPackEntity = EventRow<DB_HollyJollyPack, EventPackEntity>;
using HollyJollyShopEntity = EventRow<DB_HollyJollyShop, EventShopEntity>;
using HollyJollyTable = EventTableOf<HollyJollyPackEntity, HollyJollyShopEntity>;

using DB_ValentinePack = RowsOf<"ValentinePack">;
using DB_ValentineShop = RowsOf<"ValentineShop">;
using ValentinePackEntity = EventRow<DB_ValentinePack, EventPackEntity>;
using ValentineShopEntity = EventRow<DB_ValentineShop, EventShopEntity>;
using ValentineTable = EventTableOf<ValentinePackEntity, ValentineShopEntity>;

using DB_EasterPack = RowsOf<"EasterPack">;
using DB_EasterShopCarrot = RowsOf<"EasterShopCarrot">;
using DB_EasterExchange = RowsOf<"EasterExchange">;
using DB_EasterDaily = RowsOf<"EasterDaily">;
using EasterPackEntity = EventRow<DB_EasterPack, EventPackEntity>;
using EasterShopCarrotEntity = EventRow<DB_EasterShopCarrot, EventShopEntity>;
using EasterExchangeEntity = EventRow<DB_EasterExchange, PointEntity>;
using EasterDailyEntity = EventRow<DB_EasterDaily, EventDailyEntity>;
using EasterTable =
    EventTableOf<EasterPackEntity, EasterShopCarrotEntity, EasterExchangeEntity, EasterDailyEntity>;

using DB_HelloSummerPack = RowsOf<"HelloSummerPack">;
using DB_HelloSummerShopWatermelon = RowsOf<"HelloSummerShopWatermelon">;
using DB_HelloSummerExchange = RowsOf<"HelloSummerExchange">;
using DB_HelloSummerDaily = RowsOf<"HelloSummerDaily">;
struct HelloSummerPackEntity : EventRow<DB_HelloSummerPack, EventPackEntity> {};
MEMBERS_OF(HelloSummerPackEntity, EventPackEntity, CountAds, RewardsAds)
using HelloSummerShopWatermelonEntity = EventRow<DB_HelloSummerShopWatermelon, EventShopEntity>;
using HelloSummerExchangeEntity = EventRow<DB_HelloSummerExchange, PointEntity>;
using HelloSummerDailyEntity = EventRow<DB_HelloSummerDaily, EventDailyEntity>;
using HelloSummerTable = EventTableOf<HelloSummerPackEntity, HelloSummerShopWatermelonEntity,
                                      HelloSummerExchangeEntity, HelloSummerDailyEntity>;

struct ThanksGivingEntity {
    LootData Reward;
    float Rate = 0;        // weight in the draw
    double Milestone = 0;  // price of a spin, in diamonds, after as many prizes as the row's position
};
MEMBERS(ThanksGivingEntity, Reward, Rate, Milestone)
using DB_ThanksGiving = RowsOf<"ThanksGiving">;
using ThanksGivingTable = ListTable<DB_ThanksGiving, ThanksGivingEntity>;

struct MiniGamePointEntity {
    int Milestone = 0;
    LootData Reward;
};
MEMBERS(MiniGamePointEntity, Milestone, Reward)

using MiniGamePointShopEntity = EventShopEntity;

// What else lies in the ground when so many things of a milestone are found already.
struct RewardsPerRegionEntity {
    int Level = 0;  // their number
    std::vector<LootData> Rewards;
};
MEMBERS(RewardsPerRegionEntity, Level, Rewards)
struct RewardsPerRegionMilestoneEntity {
    ::Dictionary<int, RewardsPerRegionEntity> Dictionary;  // by level

    void AddLevel(const Row& row);
};
using RewardsPerRegionTable = Dictionary<int, RewardsPerRegionMilestoneEntity>;  // by milestone

// Digging for what Easter and summer have buried.
struct MiniGamePointTable : IDataTable {
    std::vector<MiniGamePointEntity> List;      // the gift of each milestone
    std::vector<MiniGamePointShopEntity> Shop;  // shovels
    RewardsPerRegionTable RewardsPerRegion;

    MiniGamePointTable(std::string_view gifts, std::string_view shovels, std::string_view regions)
        : gifts(gifts), shovels(shovels), regions(regions) {}
    void GetDatabase() override;

  private:
    std::string_view gifts, shovels, regions;  // the names of its tables
};
using DB_MiniGameEaster = RowsOf<"MiniGameEaster">;
using DB_MiniGameEasterShop = RowsOf<"MiniGameEasterShop">;
using DB_Rewards_Per_Region_Easter = RowsOf<"Rewards_Per_Region_Easter">;
using DB_MiniGameHelloSummer = RowsOf<"MiniGameHelloSummer">;
using DB_MiniGameHelloSummerShop = RowsOf<"MiniGameHelloSummerShop">;
using DB_Rewards_Per_Region_HelloSummer = RowsOf<"Rewards_Per_Region_HelloSummer">;

// What the eggs of a skill hide.
struct MiniGameEggEntity {
    int Id = 0;      // of its group, which is drawn first
    float Rate = 0;  // weight in the group
    std::vector<LootData> Rewards;
};
MEMBERS(MiniGameEggEntity, Id, Rate, Rewards)
using DB_EasterEgg_Skill = RowsOf<"EasterEgg_Skill">;
struct MiniGameEasterEggTable : IDataTable {
    Dictionary<int, std::vector<MiniGameEggEntity>> DictEgg;  // by group

    void GetDatabase() override;
};

struct EventTables {
    // Both events exchange their points for what stands in Jerwelry.
    PointTable<DB_Noel> Noel;
    PointTable<DB_Jerwelry> Jerwelry;
    ThanksGivingTable ThanksGiving;
    HollyJollyTable HollyJolly;
    ValentineTable Valentine;
    EasterTable Easter;
    HelloSummerTable HelloSummer;
    MiniGamePointTable MiniGameEaster{DB_MiniGameEaster::Name, DB_MiniGameEasterShop::Name,
                                      DB_Rewards_Per_Region_Easter::Name};
    MiniGamePointTable MiniGameHelloSummer{DB_MiniGameHelloSummer::Name, DB_MiniGameHelloSummerShop::Name,
                                           DB_Rewards_Per_Region_HelloSummer::Name};
    MiniGameEasterEggTable MiniGameEasterEgg;
};
