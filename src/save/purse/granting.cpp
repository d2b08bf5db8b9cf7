#include "save/purse/granting.h"

#include <stdexcept>

#include "core/constant.h"
#include "platform/devices/store.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const RarityEntity& RarityOfStaff(int id) {
    const DatabaseManager& tables = *DataManager::Base;
    return *tables.Rarity.Dictionary.Find(tables.Special.Dictionary.Find(id)->Rarity);
}

// What spare cards bring is booked by what they are, but by the screen where that shows its own cards.
std::pair<std::string, std::string> SourceOfSpare(LootType card, const std::string& location,
                                                  const std::string& locationId) {
    if (location == "Chest") return {location, locationId};
    if (location == "Rookie") return {location, ""};
    switch (card) {
        case LootType::Equipment:
            return {"Equipment", ""};
        case LootType::Special:
            return {"CardMax_PopupRewards", ""};
        default:
            return {"CreativeDish", "Creative"};
    }
}

// The cards of a thing come to nothing once it can rise no further; diamonds come instead.
Given GiveOne(const LootData& reward, const std::string& location, const std::string& locationId) {
    DatasaveManager& records = *DataManager::Save;
    Given given{reward};
    if (const auto* currency = reward.As<CurrencyData>()) {
        records.User.AddCurrency(currency->Type, currency->Value, location, locationId);
    } else if (const auto* key = reward.As<KeyData>()) {
        records.User.IncreaseKey(*key);
    } else if (const auto* chest = reward.As<ChestData>()) {
        records.Chest.ReciveReward(*chest);
    } else if (const auto* piece = reward.As<EquipmentData>()) {
        given.New = records.Collection->Equipment.Find(piece->Id)->Level == -1;
        if (!records.Collection->ReciveReward(*piece))
            given.Diamonds = CollectionSave::RarityOf(piece->Id)->DiamondEquipment;
        records.Happened(Deed::FindEquipment);
    } else if (const auto* staff = reward.As<SpecialRwData>()) {
        given.New = records.Special->Dictionary.Find(staff->Id)->Level == -1;
        records.Special->ReciveReward(*staff, location, locationId);
        given.Card = *records.Special->Dictionary.Find(staff->Id);
        if (SpecialSave::HasSpare(*given.Card)) given.Diamonds = RarityOfStaff(staff->Id).DiamondSpecial;
    } else if (const auto* dish = reward.As<DishCrData>()) {
        for (int card = 0; card < dish->Value; card++) {
            if (records.CollectionDish.ReciveReward(dish->Id))
                given.New = true;
            else
                given.Diamonds += DataManager::Base->Dish.Dictionary.Find(dish->Id)->Diamond;
        }
    } else if (const auto* essence = reward.As<PotionData>()) {
        records.Creative.IncreaseCurrency(essence->Type, essence->Value);
        records.Creative.Save();
    }
    if (given.Diamonds > 0) {
        const auto [source, id] = SourceOfSpare(reward.Type, location, locationId);
        records.User.AddCurrency(CurrencyType::Diamond, given.Diamonds, source, id);
    }
    return given;
}

}  // namespace

bool Granting::Knows(const LootData& reward) {
    const DatasaveManager& records = *DataManager::Save;
    if (const auto* piece = reward.As<EquipmentData>())
        return CollectionSave::RarityOf(piece->Id) && records.Collection->Equipment.Has(piece->Id);
    if (const auto* staff = reward.As<SpecialRwData>())
        return DataManager::Base->Special.Dictionary.Has(staff->Id) &&
               records.Special->Dictionary.Has(staff->Id);
    if (const auto* dish = reward.As<DishCrData>()) return DataManager::Base->Dish.Dictionary.Has(dish->Id);
    return true;
}

LootData Granting::OfIncome(LootData reward) {
    auto* currency = reward.As<CurrencyData>();
    if (currency && Constant::CurrencyCoin.Has(currency->Type))
        currency->Value = DataManager::Live->GameConfig.BaseCoin + currency->Value * GetIncome();
    return reward;
}

std::vector<LootData> Granting::Prepare(const std::vector<LootData>& rewards) {
    std::vector<LootData> prepared = Utils::Extract(Utils::Merge(rewards));
    std::erase_if(prepared, [](const LootData& reward) { return reward.Type == LootType::Chest; });
    return prepared;
}

void Granting::Check(const std::vector<LootData>& rewards) {
    for (const LootData& reward : rewards)
        if (!Knows(reward) || !(reward.GetValue() >= 0))
            throw std::invalid_argument("The reward " + reward.Text() + " can't be given");
}

std::vector<Given> Granting::Give(const std::vector<LootData>& rewards, const std::string& location,
                                  const std::string& locationId) {
    Check(rewards);
    Store::Batch all;
    std::vector<Given> given;
    for (const LootData& reward : rewards) given.push_back(GiveOne(reward, location, locationId));
    DataManager::Save->User.Save();
    return given;
}

void Granting::KeepAtHome(const std::vector<LootData>& rewards, const std::string& location,
                          const std::string& locationId) {
    DatasaveManager& records = *DataManager::Save;
    if (records.Special == &records.special) return;
    for (const LootData& reward : rewards)
        if (const auto* card = reward.As<SpecialRwData>())
            records.special.ReciveReward(*card, location, locationId);
}
