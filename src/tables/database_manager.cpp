/*
 * Reads the game's tables into one object and throws when they have gaps that the game can't do
 * without. The constructor fills the tables first and then runs the checks over them; the first
 * one that fails names the table or setting at fault. Only after that does Init publish the object
 * through DataManager::Base, so nobody gets it half read. Tuning values that refer to staff are
 * checked here too, because this needs both the settings and the table.
 */
#include "tables/database_manager.h"

#include "tables/datalive_manager.h"
#include "tables/names.h"

namespace {
// The fold runs from left to right, so the tables load in the order of the arguments.
void ReadAll(std::derived_from<IDataTable> auto&... tables) {
    (tables.GetDatabase(), ...);
}
// The game asks for these rows by name wherever they are needed.
template <DescribedEnum K, class V>
void CheckComplete(const char* table, const Dictionary<K, V>& rows) {
    // Keys below 0 need no row; for the others a single gap is enough to throw.
    for (K key : EnumValues<K>())
        if (static_cast<int>(key) >= 0 && !rows.Has(key))
            throw std::runtime_error("The table " + std::string(table) + " has no sound row for " +
                                     std::string(EnumName(key)) + ".");
}
// The windows of the events show at least one of them.
void CheckFilled(const char* table, const auto& rows) {
    if (rows.empty()) throw std::runtime_error("The table " + std::string(table) + " has no sound row.");
}
void CheckConfig(const GameConfig& config, const SpecialTable& staff) {
    if (config.MilestoneChestWooden < 1)
        throw std::runtime_error("GameConfig: MilestoneChestWooden must be above 0.");
    for (int id : config.RandomSpecialHelper)
        if (!staff.Dictionary.Has(id))
            throw std::runtime_error("GameConfig: RandomSpecialHelper names " + std::to_string(id) +
                                     ", who is not in the table Special.");
}
// Guests order so many dishes at once, from one to the most that there are.
void CheckOrders(const ZoneTable& zones) {
    // A level with 3 machines needs Order rows for 1, 2 and 3 dishes; a level without machines
    // passes.
    for (const auto& [zone, levels] : zones.Dictionary)
        for (const auto& [number, level] : levels.Dictionary)
            for (int dishes = 1; dishes <= static_cast<int>(level.Machine.Count()); dishes++)
                if (!level.Order.Has(dishes))
                    throw std::runtime_error("The table Order has no sound row for " +
                                             std::to_string(dishes) + " dishes in level " +
                                             std::to_string(zone) + "." + std::to_string(number) + ".");
}
}  // namespace

void DatabaseManager::Init() {
    // Built on the first call that succeeds. If the constructor throws, Base keeps its old value
    // and another call reads everything anew.
    static const DatabaseManager tables;
    DataManager::Base = &tables;
}

DatabaseManager::DatabaseManager() {
    ReadAll(General, TitleUpgrade, ZoneB, ZoneUniverse, Chest, Chest_Resource, Chat, Vip, Special, Rarity,
            OutSide, Package, Gem, Resource, Offer, Boost, SpinLotto, AchievementLotto, DailyLotto,
            MerchantLotto, RookieMission, RookieReward, Helper, RewardsAds, RewardsAds_2, Notification,
            Customer, Vehicle, GrowthPack, Dish, RewardsSlotMachine, RewardsTip, Noel, Jerwelry, SpendGem1,
            ThanksGiving, HollyJolly, Valentine, Easter, MiniGameEaster, MiniGameHelloSummer,
            MiniGameEasterEgg, HelloSummer);
    DB_Language::MetaDefault();
    DB_RandomName::MetaDefault();

    CheckOrders(ZoneB);
    // Skipped while Live is null, so DataliveManager::Init has to run earlier for this check to
    // happen.
    if (DataManager::Live) CheckConfig(DataManager::Live->GameConfig, Special);
    CheckComplete("Rarity", Rarity.Dictionary);
    CheckComplete("Chest", Chest.Dictionary);
    CheckComplete("Chest_Resource", Chest_Resource.Dictionary);
    CheckFilled("SpinLotto", SpinLotto.List);
    CheckFilled("HollyJollyPack", HollyJolly.Packs);
    CheckFilled("ValentinePack", Valentine.Packs);
    CheckFilled("EasterPack", Easter.Packs);
    CheckFilled("HelloSummerPack", HelloSummer.Packs);
}
