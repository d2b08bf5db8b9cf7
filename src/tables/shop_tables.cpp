/*
 * Builds the rows that need more than Fill, and loads the tables that hold two lists. Where a row
 * has Rewards, its constructor reads them from column Reward and leaves the listed members to
 * Fill. The look-ups search or index the loaded lists.
 */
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
    // Type decides how column Milestone is read, so Fill must have set it first.
    if (Type == LottoMissionType::Online)
        Online = row.Get<std::vector<OnlineMisstionData>>("Milestone");
    else
        Milestone = row.Get<std::vector<int>>("Milestone");
}

int AchievementLottoEntity::Target(int step) const {
    const auto index = static_cast<size_t>(step);
    // step must be an index into the list in use. For the online mission "2;30" the target is 2,
    // the day.
    return Type == LottoMissionType::Online ? Online[index].Day : Milestone[index];
}

const SpendGemMysticShopEntity* SpendGem1Table::GetMysticShopEntity(int itemId) const {
    auto found = std::ranges::find(MysticShops, itemId, &SpendGemMysticShopEntity::Id);
    // Points into MysticShops, so it holds only until that list changes.
    return found == MysticShops.end() ? nullptr : &*found;
}

void SpendGem1Table::GetDatabase() {
    LoadTable(DB_SpendGem_MerchantGift::Name, MerchantGifts);
    LoadTable(DB_SpendGem_MysticShop::Name, MysticShops);
}

void SpinLottoTable::GetDatabase() {
    // This override replaces the base's loading, so the base must be called for the spin rows.
    ListTable::GetDatabase();
    LoadTable(DB_GachaLotto::Name, ListGacha);
}
