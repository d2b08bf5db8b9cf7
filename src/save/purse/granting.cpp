/*
 * Hands each reward to the record that keeps it and notes what came of it. Give checks the whole
 * list, then GiveOne lets a Giver visit each reward, change the records and fill in the Given;
 * diamonds for spare cards are paid after the visit. Giver looks up ids without testing them, so
 * it relies on Check having run before.
 */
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
// Needs an id that is in the table of special staff, as Knows makes sure.
const RarityEntity& RarityOfStaff(int id) {
    const DatabaseManager& tables = *DataManager::Base;
    return *tables.Rarity.Dictionary.Find(tables.Special.Dictionary.Find(id)->Rarity);
}

// What spare cards bring is booked by what they are, but by the screen where that shows its own cards.
std::pair<std::string, std::string> SourceOfSpare(LootType card, const std::string& location,
                                                  const std::string& locationId) {
    // The screen goes before the kind of card: spare equipment from a chest is booked under Chest
    // with its locationId, from any place but Chest and Rookie under Equipment.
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

// Gives one reward, each kind in its own way. The cards of a thing come to nothing once it can rise no
// further; diamonds come instead.
struct Giver {
    // These refer to the arguments and the result of GiveOne, so a Giver must not outlive the one
    // visit.
    const std::string &Location, &LocationId;
    Given& Told;
    DatasaveManager& Records = *DataManager::Save;

    void operator()(const CurrencyData& currency) const {
        Records.User.AddCurrency(currency.Type, currency.Value, Location, LocationId);
    }
    void operator()(const KeyData& key) const { Records.User.IncreaseKey(key); }
    void operator()(const ChestData& chest) const { Records.Chest.ReciveReward(chest); }
    void operator()(const EquipmentData& piece) const {
        // Has to be asked before the piece is received: afterwards its level may no longer be the
        // -1 of a piece never owned.
        Told.New = Records.Collection->Equipment.Find(piece.Id)->Level == -1;
        if (!Records.Collection->ReciveReward(piece))
            Told.Diamonds = CollectionSave::RarityOf(piece.Id)->DiamondEquipment;
        Records.Happened(Deed::FindEquipment);
    }
    void operator()(const SpecialRwData& staff) const {
        Told.New = Records.Special->Dictionary.Find(staff.Id)->Level == -1;
        Records.Special->ReciveReward(staff, Location, LocationId);
        // Copied after the receipt, so that HasSpare judges the staff with the new cards counted
        // in.
        Told.Card = *Records.Special->Dictionary.Find(staff.Id);
        if (SpecialSave::HasSpare(*Told.Card)) Told.Diamonds = RarityOfStaff(staff.Id).DiamondSpecial;
    }
    void operator()(const DishCrData& dish) const {
        // Dishes are received one at a time, since the first may be new and the others spare. If
        // only the first of three is taken and Diamond is 5, the result is New with 10 diamonds.
        for (int card = 0; card < dish.Value; card++) {
            if (Records.CollectionDish.ReciveReward(dish.Id))
                Told.New = true;
            else
                Told.Diamonds += DataManager::Base->Dish.Dictionary.Find(dish.Id)->Diamond;
        }
    }
    void operator()(const PotionData& essence) const {
        Records.Creative.IncreaseCurrency(essence.Type, essence.Value);
        // Saved here because Give itself saves only the purse at its end.
        Records.Creative.Save();
    }
};

Given GiveOne(const LootData& reward, const std::string& location, const std::string& locationId) {
    Given given{reward};
    // The type held in Data picks the overload, so a new kind of reward needs one of its own here.
    std::visit(Giver{location, locationId, given}, reward.Data);
    if (given.Diamonds > 0) {
        const auto [source, id] = SourceOfSpare(reward.Type, location, locationId);
        DataManager::Save->User.AddCurrency(CurrencyType::Diamond, given.Diamonds, source, id);
    }
    return given;
}
}  // namespace

// Asks for the entries that Giver will look up by id. Equipment and special staff must be both in
// the tables and in the record in play, a dish only in its table. Other kinds name nothing that
// has to be found.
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
    // With a BaseCoin of 10 and an income of 50, a value of 3 becomes 10 + 3 * 50 = 160. While the
    // income is 0, BaseCoin alone is given.
    if (currency && Constant::CurrencyCoin.Has(currency->Type))
        currency->Value = DataManager::Live->GameConfig.BaseCoin + currency->Value * GetIncome();
    return reward;
}

std::vector<LootData> Granting::Prepare(const std::vector<LootData>& rewards) {
    // Extract merges once more after drawing, because separate entries can come to the same card.
    std::vector<LootData> prepared = Utils::Extract(Utils::Merge(rewards));
    std::erase_if(prepared, [](const LootData& reward) { return reward.Type == LootType::Chest; });
    return prepared;
}

void Granting::Check(const std::vector<LootData>& rewards) {
    // The test for >= 0 is negated to catch NaN too; a value of 0 passes.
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
    // Currencies, keys and the diamonds for spare cards have changed the purse only in memory up
    // to here.
    DataManager::Save->User.Save();
    return given;
}

void Granting::KeepAtHome(const std::vector<LootData>& rewards, const std::string& location,
                          const std::string& locationId) {
    DatasaveManager& records = *DataManager::Save;
    // When the record in play is the one of home, Give has already put the cards there, and going
    // on would count them twice.
    if (records.Special == &records.special) return;
    for (const LootData& reward : rewards)
        if (const auto* card = reward.As<SpecialRwData>())
            records.special.ReciveReward(*card, location, locationId);
}
