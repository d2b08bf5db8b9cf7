#pragma once
// What the shop sells, and what the ad gifts, the slot machine, the seven days of a newcomer, the lotto and
// the gem event give. Where the name of a member is not that of its column, a constructor reads it.
#include "core/rewards.h"
#include "tables/data_table.h"

struct PackageEntity {
    PackageType Type = PackageType::Daily;
    int Sale = 0;                   // percent
    int Limit = 0;                  // purchases
    std::vector<LootData> Rewards;  // column Reward
    std::string Product;            // id in the store
    int64_t CountDown = -1;         // seconds that it is on sale; -1: no limit

    explicit PackageEntity(const Row& row);
};
MEMBERS(PackageEntity, Type, Sale, Limit, Product, CountDown)
using DB_Package = RowsOf<"Package">;
using PackageTable = KeyedTable<DB_Package, PackageEntity, &PackageEntity::Type>;

struct OfferEntity {
    OfferType Type = OfferType::SmallBox;
    int Sale = 0;
    int Limit = 0;
    std::vector<LootData> Rewards;  // column Reward
    std::string Product;

    explicit OfferEntity(const Row& row);
};
MEMBERS(OfferEntity, Type, Sale, Limit, Product)
using DB_Offer = RowsOf<"Offer">;
using OfferTable = KeyedTable<DB_Offer, OfferEntity, &OfferEntity::Type>;

struct GemEntity {
    int Index = 0;     // the row's position
    int Quantity = 0;  // diamonds
    std::string Product;

    CurrencyData Diamonds() const { return {CurrencyType::Diamond, static_cast<double>(Quantity)}; }
    explicit GemEntity(const Row& row);
};
MEMBERS(GemEntity, Quantity, Product)
using DB_Gem = RowsOf<"Gem">;
using GemTable = ListTable<DB_Gem, GemEntity>;

// Row 0 is a pile of coins; rows 1 and 2 raise the profit for a while.
struct BoostEntity {
    int Value = 0;     // a factor
    int Time = 0;      // seconds
    double Price = 0;  // diamonds
};
MEMBERS(BoostEntity, Value, Time, Price)
using DB_Boost = RowsOf<"Boost">;
using BoostTable = ListTable<DB_Boost, BoostEntity>;

// What a finished level gives on the three tracks of the growth pass.
struct GrowthPackEntity {
    int Id = 0;  // the level in its zone
    LootData Free, Normal, Vip;
};
MEMBERS(GrowthPackEntity, Id, Free, Normal, Vip)
using DB_GrowthPack = RowsOf<"GrowthPack">;
using GrowthPackTable = KeyedTable<DB_GrowthPack, GrowthPackEntity, &GrowthPackEntity::Id>;

struct MerchantLottoEntity {
    int Limit = 0;
    std::vector<LootData> Rewards;  // column Reward
    std::string Product;            // empty for row 0, which is free once a day

    explicit MerchantLottoEntity(const Row& row);
};
MEMBERS(MerchantLottoEntity, Limit, Product)
using DB_MerchantLotto = RowsOf<"MerchantLotto">;
using MerchantLottoTable = ListTable<DB_MerchantLotto, MerchantLottoEntity>;

// A gift for so many watched ads.
struct RewardsAdsEntity {
    int Point = 0;
    LootData Rewards;
};
MEMBERS(RewardsAdsEntity, Point, Rewards)
using DB_RewardsAds = RowsOf<"RewardsAds">;
using DB_RewardsAds_2 = RowsOf<"RewardsAds_2">;  // for another variant
template <class Rows>
using RewardsAdsTable = ListTable<Rows, RewardsAdsEntity>;

// A line of the slot machine's pay table.
struct RewardsTipEntity {
    int Id = 0;
    std::vector<int> Tip;  // a symbol for each reel
    LootData Reward;
};
MEMBERS(RewardsTipEntity, Id, Tip, Reward)
using DB_RewardsTip = RowsOf<"RewardsTip">;
using RewardsTipTable = KeyedTable<DB_RewardsTip, RewardsTipEntity, &RewardsTipEntity::Id>;

// What two and three of a symbol pay. The row's position is the symbol's number on the reels.
struct RewardsSlotMachineEntity {
    SlotMachineType Type = SlotMachineType::Coin;
    LootData Double, Trippel;
};
MEMBERS(RewardsSlotMachineEntity, Type, Double, Trippel)
using DB_RewardsSlotMachine = RowsOf<"RewardsSlotMachine">;
using RewardsSlotMachineTable = ListTable<DB_RewardsSlotMachine, RewardsSlotMachineEntity>;

// Each list has an entry for each of the seven days.
struct RookieMissionEntity {
    RookieMissionType Type = RookieMissionType::Checkin;
    // -1: not on that day. A level counts as zone * 10000 + level, better equipment as pieces * 10000 +
    // level.
    std::vector<int64_t> Target;
    std::vector<int> Point;
    std::vector<int> Diamond, Diamond_New;  // for variant "a" of the programme, and for the others
};
MEMBERS(RookieMissionEntity, Type, Target, Point, Diamond, Diamond_New)
using DB_RookieMission = RowsOf<"RookieMission">;
using RookieMissionTable = KeyedTable<DB_RookieMission, RookieMissionEntity, &RookieMissionEntity::Type>;

struct RookieRewardEntity {
    int Point = 0;
    std::vector<LootData> Rewards;
};
MEMBERS(RookieRewardEntity, Point, Rewards)
using DB_RookieReward = RowsOf<"RookieReward">;
using RookieRewardTable = ListTable<DB_RookieReward, RookieRewardEntity>;

struct SpendGemMerchantGiftEntity {
    int Id = 0;
    int SpendAmount = 0;  // diamonds spent since the event began
    LootData Reward;
};
MEMBERS(SpendGemMerchantGiftEntity, Id, SpendAmount, Reward)

struct SpendGemMysticShopEntity {
    int Id = 0;
    int IdBox = 0;   // which of the shop's nine boxes it can fill
    int Price = 0;   // diamonds
    float Rate = 0;  // weight among the goods of its box
    LootData Reward;
};
MEMBERS(SpendGemMysticShopEntity, Id, IdBox, Price, Rate, Reward)

using DB_SpendGem_MerchantGift = RowsOf<"SpendGem_MerchantGift">;
using DB_SpendGem_MysticShop = RowsOf<"SpendGem_MysticShop">;
struct SpendGem1Table : IDataTable {
    std::vector<SpendGemMerchantGiftEntity> MerchantGifts;
    std::vector<SpendGemMysticShopEntity> MysticShops;

    void GetDatabase() override;
    const SpendGemMysticShopEntity* GetMysticShopEntity(int itemId) const;
};

struct SpinLottoEntity {
    LootData Reward;
    float Rate = 0;
};
MEMBERS(SpinLottoEntity, Reward, Rate)

struct GachaLottoEntity {
    LootData Reward;
};
MEMBERS(GachaLottoEntity, Reward)

using DB_SpinLotto = RowsOf<"SpinLotto">;
using DB_GachaLotto = RowsOf<"GachaLotto">;
struct SpinLottoTable : ListTable<DB_SpinLotto, SpinLottoEntity> {
    std::vector<GachaLottoEntity> ListGacha;  // row i: the reward of lotto level i + 1

    void GetDatabase() override;
};

struct DailyEntity {
    int Day = 0;  // from 1
    std::vector<LootData> Rewards;
};
MEMBERS(DailyEntity, Day, Rewards)
using DB_DailyLotto = RowsOf<"DailyLotto">;
using DailyLottoTable = KeyedTable<DB_DailyLotto, DailyEntity, &DailyEntity::Day>;

// A mission to be online so many minutes on a day: "2;30".
struct OnlineMisstionData {
    int Day = 0, Minute = 0;

    explicit OnlineMisstionData(std::string_view text);
};
struct AchievementLottoEntity {
    LottoMissionType Type = LottoMissionType::Ads;
    std::vector<int> Milestone;              // empty for the mission Online
    std::vector<OnlineMisstionData> Online;  // only for the mission Online
    std::vector<int> Ticket;                 // for each milestone

    int Steps() const { return static_cast<int>(Ticket.size()); }
    int Target(int step) const;
    explicit AchievementLottoEntity(const Row& row);
};
MEMBERS(AchievementLottoEntity, Type, Ticket)
using DB_AchievementLotto = RowsOf<"AchievementLotto">;
using AchievementLottoTable =
    KeyedTable<DB_AchievementLotto, AchievementLottoEntity, &AchievementLottoEntity::Type>;

struct ShopTables {
    PackageTable Package;
    GemTable Gem;
    OfferTable Offer;
    BoostTable Boost;
    SpinLottoTable SpinLotto;
    AchievementLottoTable AchievementLotto;
    DailyLottoTable DailyLotto;
    MerchantLottoTable MerchantLotto;
    RookieMissionTable RookieMission;
    RookieRewardTable RookieReward;
    RewardsAdsTable<DB_RewardsAds> RewardsAds;
    RewardsAdsTable<DB_RewardsAds_2> RewardsAds_2;
    GrowthPackTable GrowthPack;
    RewardsSlotMachineTable RewardsSlotMachine;
    RewardsTipTable RewardsTip;
    SpendGem1Table SpendGem1;
};
