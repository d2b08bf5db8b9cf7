/*
 * Hands rewards over to the records that keep them. Prepare() turns a list into single rewards
 * without chests, and Give() takes one reward, finds its kind and passes it to the record in
 * charge. Where a card can no longer be used, Give() calls itself with diamonds instead.
 */
#include "save/granting.h"

#include "platform/devices/store.h"
#include "save/chests_save.h"
#include "save/collection_save.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/special_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"

std::vector<LootData> Granting::Prepare(const std::vector<LootData>& rewards) {
    std::vector<LootData> prepared = Utils::Extract(Utils::Merge(rewards));
    // Done last, so that chests which come out of the merging and extracting are dropped as well.
    std::erase_if(prepared, [](const LootData& reward) { return reward.Type == LootType::Chest; });
    return prepared;
}

bool Granting::Keeps(const LootData& reward) {
    // Must agree with the branches of Give(): a kind that gets a branch there has to be true here.
    return reward.Type != LootType::Dish && reward.Type != LootType::Potion;
}

int Granting::Give(const LootData& reward, const std::string& location, const std::string& locationId) {
    // Lives until the function returns, so it also spans the inner call that pays the diamonds.
    Store::Batch all;
    DatasaveManager& records = *DataManager::Save;
    const DatabaseManager& tables = *DataManager::Base;
    // Stays 0 unless the card is replaced; this is also the answer.
    int instead = 0;
    if (const auto* currency = reward.As<CurrencyData>()) {
        records.User.AddCurrency(currency->Type, currency->Value, location, locationId);
        records.User.Save();
    } else if (const auto* key = reward.As<KeyData>()) {
        records.User.IncreaseKey(*key);
        records.User.Save();
    } else if (const auto* chest = reward.As<ChestData>()) {
        records.Chest.ReciveReward(*chest);
    } else if (const auto* equipment = reward.As<EquipmentData>()) {
        if (!records.Collection->ReciveReward(*equipment))
            instead = CollectionSave::RarityOf(equipment->Id)->DiamondEquipment;
    } else if (const auto* special = reward.As<SpecialRwData>()) {
        // Asked before the card is handed over, since receiving it may change the answer. The
        // record gets the card in both cases.
        if (records.Special->IsMax(special->Id))
            instead = tables.Rarity.Dictionary.Find(tables.Special.Dictionary.Find(special->Id)->Rarity)
                          ->DiamondSpecial;
        records.Special->ReciveReward(*special, location, locationId);
    } else {
        Log::Error("Nobody keeps the reward " + reward.Text());
    }
    // Goes one level deep only, as the currency branch leaves instead at 0. A card worth 20
    // diamonds gives 20 in the inner call, which answers 0, and the outer one answers 20.
    if (instead > 0)
        Give(CurrencyData{CurrencyType::Diamond, static_cast<double>(instead)}, location, locationId);
    return instead;
}
