#include "tables/shop_tables.h"

#include <algorithm>

PackageEntity::PackageEntity(const Row& row) : Rewards(row.Get<std::vector<LootData>>("Reward")) {
    row.Fill(*this);
}

OfferEntity::OfferEntity(const Row& row) : Rewards(row.Get<std::vector<LootData>>("Reward")) {
    row.Fill(*this);
}

GemEntity::GemEntity(const Row& row) : Index(row.Position()) {
    row.Fill(*this);
}

MerchantLottoEntity::MerchantLottoEntity(const Row& row) : Rewards(row.Get<std::vector<LootData>>("Reward")) {
    row.Fill(*this);
}

OnlineMisstionData::OnlineMisstionData(std::string_view text) {
    Fields fields(text);
    Day = fields.Int(0);
    Minute = fields.Int(1);
}

AchievementLottoEntity::AchievementLottoEntity(const Row& row) {
    row.Fill(*this);
    if (Type == LottoMissionType::Online)
        Online = row.Get<std::vector<OnlineMisstionData>>("Milestone");
    else
        Milestone = row.Get<std::vector<int>>("Milestone");
}

int AchievementLottoEntity::Target(int step) const {
    const auto index = static_cast<size_t>(step);
    return Type == LottoMissionType::Online ? Online[index].Day : Milestone[index];
}

const SpendGemMysticShopEntity* SpendGem1Table::GetMysticShopEntity(int itemId) const {
    auto found = std::ranges::find(MysticShops, itemId, &SpendGemMysticShopEntity::Id);
    return found == MysticShops.end() ? nullptr : &*found;
}

ShopTables::ShopTables() {
    LoadTable("Package", Package.Dictionary, &PackageEntity::Type);
    LoadTable("Gem", Gem.List);
    LoadTable("Offer", Offer.Dictionary, &OfferEntity::Type);
    LoadTable("Boost", Boost.List);
    LoadTable("SpinLotto", SpinLotto.List);
    LoadTable("GachaLotto", SpinLotto.ListGacha);
    LoadTable("AchievementLotto", AchievementLotto.Dictionary, &AchievementLottoEntity::Type);
    LoadTable("DailyLotto", DailyLotto.Dictionary, &DailyEntity::Day);
    LoadTable("MerchantLotto", MerchantLotto.List);
    LoadTable("RookieMission", RookieMission.Dictionary, &RookieMissionEntity::Type);
    LoadTable("RookieReward", RookieReward.List);
    LoadTable("RewardsAds", RewardsAds.List);
    LoadTable("RewardsAds_2", RewardsAds_2.List);
    LoadTable("GrowthPack", GrowthPack.Dictionary, &GrowthPackEntity::Id);
    LoadTable("RewardsSlotMachine", RewardsSlotMachine.List);
    LoadTable("RewardsTip", RewardsTip.Dictionary, &RewardsTipEntity::Id);
    LoadTable("SpendGem_MerchantGift", SpendGem1.MerchantGifts);
    LoadTable("SpendGem_MysticShop", SpendGem1.MysticShops);
}
