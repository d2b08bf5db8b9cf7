#pragma once
// What the shop sells, and what the ad gifts, the slot machine, the seven days of a newcomer, the lotto and
// the gem event give. Where the name of a member is not that of its column, a constructor reads it.
#include "core/rewards.h"
#include "tables/table.h"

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
using PackageTable = KeyedTable<PackageType, PackageEntity>;

struct OfferEntity {
    OfferType Type = OfferType::SmallBox;
    int Sale = 0;
    int Limit = 0;
    std::vector<LootData> Rewards;  // column Reward
    std::string Product;

    explicit OfferEntity(const Row& row);
};
MEMBERS(OfferEntity, Type, Sale, Limit, Product)
using OfferTable = KeyedTable<OfferType, OfferEntity>;

struct GemEntity {
    int Index = 0;     // the row's position
    int Quantity = 0;  // diamonds
    std::string Product;

    CurrencyData Diamonds() const { return {CurrencyType::Diamond, static_cast<double>(Quantity)}; }
    explicit GemEntity(const Row& row);
};
MEMBERS(GemEntity, Quantity, Product)
using GemTable = ListTable<GemEntity>;

// Row 0 is a pile of coins; rows 1 and 2 raise the profit for a while.
struct BoostEntity {
    int Value = 0;     // a factor
    int Time = 0;      // seconds
    double Price = 0;  // diamonds
};
MEMBERS(BoostEntity, Value, Time, Price)
using BoostTable = ListTable<BoostEntity>;

// What a finished level gives on the three tracks of the growth pass.
struct GrowthPackEntity {
    int Id = 0;  // the level in its zone
    LootData Free, Normal, Vip;
};
MEMBERS(GrowthPackEntity, Id, Free, Normal, Vip)
using GrowthPackTable = KeyedTable<int, GrowthPackEntity>;

struct MerchantLottoEntity {
    int Limit = 0;
    std::vector<LootData> Rewards;  // column Reward
    std::string Product;            // empty for row 0, which is free once a day

    explicit MerchantLottoEntity(const Row& row);
};
MEMBERS(MerchantLottoEntity, Limit, Product)
using MerchantLottoTable = ListTable<MerchantLottoEntity>;

// A gift for so many watched ads.
struct RewardsAdsEntity {
    int Point = 0;
    LootData Rewards;
};
MEMBERS(RewardsAdsEntity, Point, Rewards)
using RewardsAdsTable = ListTable<RewardsAdsEntity>;

// A line of the slot machine's pay table.
struct RewardsTipEntity {
    int Id = 0;
    std::vector<int> Tip;  // a symbol for each reel
    LootData Reward;
};
MEMBERS(RewardsTipEntity, Id, Tip, Reward)
using RewardsTipTable = KeyedTable<int, RewardsTipEntity>;

// What two and three of a symbol pay. The row's position is the symbol's number on the reels.
struct RewardsSlotMachineEntity {
    SlotMachineType Type = SlotMachineType::Coin;
    LootData Double, Trippel;
};
MEMBERS(RewardsSlotMachineEntity, Type, Double, Trippel)
using RewardsSlotMachineTable = ListTable<RewardsSlotMachineEntity>;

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
using RookieMissionTable = KeyedTable<RookieMissionType, RookieMissionEntity>;

struct RookieRewardEntity {
    int Point = 0;
    std::vector<LootData> Rewards;
};
MEMBERS(RookieRewardEntity, Point, Rewards)
using RookieRewardTable = ListTable<RookieRewardEntity>;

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

struct SpendGem1Table {
    std::vector<SpendGemMerchantGiftEntity> MerchantGifts;
    std::vector<SpendGemMysticShopEntity> MysticShops;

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

struct SpinLottoTable {
    std::vector<SpinLottoEntity> List;        // the wheel's slots
    std::vector<GachaLottoEntity> ListGacha;  // row i: the reward of lotto level i + 1
};

struct DailyEntity {
    int Day = 0;  // from 1
    std::vector<LootData> Rewards;
};
MEMBERS(DailyEntity, Day, Rewards)
using DailyLottoTable = KeyedTable<int, DailyEntity>;

// So many minutes online on a day: "2;30".
struct OnlineMisstionData {
    int Day = 0, Minute = 0;

    explicit OnlineMisstionData(std::string_view text);
};
struct AchievementLottoEntity {
    LottoMissionType Type = LottoMissionType::Ads;
    std::vector<int> Milestone;              // empty for the mission Online,
    std::vector<OnlineMisstionData> Online;  // which has these
    std::vector<int> Ticket;                 // for each milestone

    int Steps() const { return static_cast<int>(Ticket.size()); }
    int Target(int step) const;
    explicit AchievementLottoEntity(const Row& row);
};
MEMBERS(AchievementLottoEntity, Type, Ticket)
using AchievementLottoTable = KeyedTable<LottoMissionType, AchievementLottoEntity>;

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
    RewardsAdsTable RewardsAds, RewardsAds_2;  // for two variants of the ad gifts
    GrowthPackTable GrowthPack;
    RewardsSlotMachineTable RewardsSlotMachine;
    RewardsTipTable RewardsTip;
    SpendGem1Table SpendGem1;

    ShopTables();  // reads them all
};
