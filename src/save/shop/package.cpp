/*
 * Works out what a package holds for this player at this moment. Rewards copies the table's row
 * and fills in what depends on the state of the game: the staff in the closet, the amount in a
 * pot, the names of tickets and points. Other functions sort package types by pot, event or
 * journey, and InCloset picks the staff whose turn it is.
 */
#include "save/shop/package.h"

#include "core/constant.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

using enum PackageType;

bool Package::OfUniverses(PackageType type) {
    return type == FrontRunner || type == SkillUpgrade || type == CharacterUpgrade;
}

std::optional<CurrencyType> Package::PotOf(PackageType type) {
    if (type == PiggyBank) return CurrencyType::Piggy;
    if (type == PiggyBank_Universe) return CurrencyType::Piggy_Universe;
    if (type == PiggyBank_UniverseSpecial) return CurrencyType::Piggy_UniverseSpecial;
    return std::nullopt;
}
float Package::FullnessOf(CurrencyType pot) {
    return static_cast<float>(DataManager::Save->User.Balance(pot) / UserSave::MostOf(pot));
}

PackageType Package::PotHere() {
    const GameMode mode = Utils::GetGameMode();
    return mode == GameMode::Universe          ? PiggyBank_Universe
           : mode == GameMode::UniverseSpecial ? PiggyBank_UniverseSpecial
                                               : PiggyBank;
}

std::vector<LootData> Package::Rewards(PackageType type) {
    const PackageEntity* row = DataManager::Base->Package.Dictionary.Find(type);
    if (!row) return {};
    // A copy, so that the changes below don't reach the table.
    std::vector<LootData> rewards = row->Rewards;
    const int closet = DataManager::Save->Shop.Closet();
    const auto pot = PotOf(type);
    const Point points = PointsOf(type);
    for (LootData& reward : rewards) {
        // While the closet has nobody, which is -1, the id from the table stays.
        if (auto* special = reward.As<SpecialRwData>(); special && type == ClosetPack && closet != -1)
            special->Id = closet;
        auto* currency = reward.As<CurrencyData>();
        if (!currency) continue;
        // Reads the pot as it is now, so the rewards must be asked for before the pot is emptied.
        if (pot) currency->Value = DataManager::Save->User.Currency[*pot];
        if (currency->Type == CurrencyType::TicketMachine && OfUniverses(type))
            currency->Type = UniverseSlot::Played().Ticket;
        if (currency->Type == CurrencyType::Point) currency->Type = Utils::GetPointType(points);
    }
    return rewards;
}

::Point Package::PointsOf(PackageType type) {
    const ::Point* points = Constant::Event2Point.Find(EventOf(type));
    return points ? *points : Point::None;
}

EventType Package::EventOf(PackageType type) {
    const bool friday = type == SmallBlackFriday || type == BigBlackFriday;
    // Bundles are told by ranges, so the order of PackageType matters: an entry put between the
    // first and last of a range joins its event.
    return friday || type == PackageType::ThanksGiving                   ? EventType::ThanksGiving
           : type >= Heart_Bundle_1 && type <= Heart_Bundle_3            ? EventType::Valentine
           : type >= Carrot_Bundle_1 && type <= Shovel_Bundle_3          ? EventType::Easter
           : type >= Watermelon_Bundle_1 && type <= Shovel_HelloSummer_3 ? EventType::HelloSummer
           : type == Socks_Bundle                                        ? EventType::Noel_New
                                                                         : EventType::None;
}

std::vector<LootData> Package::WithCard(int special) {
    return {SpecialRwData{special, 1}, KeyData{KeyType::Golden, 1}, CurrencyData{CurrencyType::Diamond, 100}};
}

int Package::InCloset(int turn) {
    std::vector<int> staff = EventSlot::Staff();
    // Config steps in only when no event brings staff, and its list is not repeated: once the turn
    // is past its end, the answer is -1.
    if (staff.empty() && turn < static_cast<int>(Config().SpecialClosetpack.size()))
        staff.push_back(Config().SpecialClosetpack[static_cast<size_t>(turn)]);
    std::erase_if(staff, [](int id) { return !DataManager::Base->Special.Dictionary.Has(id); });
    // Event staff go round: turn 5 among three gives index 2. Unknown ids are gone by now, so the
    // turn counts only those in the table.
    return staff.empty() ? -1 : staff[static_cast<size_t>(turn) % staff.size()];
}
