#include "tables/event_tables.h"

namespace {
void LoadDigging(const std::string& event, MiniGamePointTable& into) {
    LoadTable("MiniGame" + event, into.List);
    LoadTable("MiniGame" + event + "Shop", into.Shop);
    Table("Rewards_Per_Region_" + event).ForEachEntity([&](const Row& row) {
        auto rewards = row.Get<std::vector<LootData>>("Rewards");
        auto& levels = into.RewardsPerRegion[row.Get<int>("Milestone")];
        if (!levels.Add(row.Get<int>("Level"), std::move(rewards)))
            throw std::invalid_argument("its key is there already");
    });
}
}  // namespace

EventTables::EventTables() {
    LoadTable("Noel", Noel.List);
    LoadTable("Jerwelry", Jerwelry.List);
    LoadTable("ThanksGiving", ThanksGiving.List);
    LoadTable("HollyJollyPack", HollyJolly.Packs);
    LoadTable("HollyJollyShop", HollyJolly.Shop);
    LoadTable("ValentinePack", Valentine.Packs);
    LoadTable("ValentineShop", Valentine.Shop);
    LoadTable("EasterPack", Easter.Packs);
    LoadTable("EasterShopCarrot", Easter.Shop);
    LoadTable("EasterExchange", Easter.Exchanges);
    LoadTable("EasterDaily", Easter.Dailies);
    LoadDigging("Easter", MiniGameEaster);
    LoadDigging("HelloSummer", MiniGameHelloSummer);
    Table("EasterEgg_Skill").ForEachEntity([&](const Row& row) {
        auto eggs = row.As<MiniGameEggEntity>();
        MiniGameEasterEgg.Dictionary[eggs.Id].push_back(std::move(eggs));
    });
    Table("HelloSummerPack").ForEachEntity([&](const Row& row) {
        auto pack = row.As<EventPackEntity>();
        pack.CountAds = row.Get<int>("CountAds");
        pack.RewardsAds = row.Get<std::vector<LootData>>("RewardsAds");
        HelloSummer.Packs.push_back(std::move(pack));
    });
    LoadTable("HelloSummerShopWatermelon", HelloSummer.Shop);
    LoadTable("HelloSummerExchange", HelloSummer.Exchanges);
    LoadTable("HelloSummerDaily", HelloSummer.Dailies);
}
