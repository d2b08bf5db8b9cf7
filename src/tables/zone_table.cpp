/*
 * Fills the maps from the tables of their stations, orders, upgrades and tasks, and finds the one
 * the player is on. Orders must be loaded before the MaxOrder rows, which are attached to them.
 */
#include "tables/zone_table.h"

#include "tables/player_view.h"

// A second row for the same dish makes AddRow throw, and the first stands.
void OrderEntity::AddType(const Row& row) {
    AddRow(Type, row, &TypeOrderEntity::Type);
}
void LevelEntity::AddMachine(const Row& row) {
    AddRow(Machine, row, &MachineEntity::Id);
}
void LevelEntity::AddOrder(const Row& row) {
    AddRow(Order, row, &OrderEntity::Amount);
}
void LevelEntity::AddUpgrade(const Row& row) {
    // There is no key to check, so equal rows are all kept; a skipped or moved row shifts the
    // positions that saved progress uses.
    Upgrade.push_back(row.As<UpgradeEntity>());
}
void LevelEntity::AddTasksMain(const Row& row) {
    AddRow(TasksMain, row, &TasksMainEntity::Id);
}

void ZoneTable::GetDatabase() {
    ForEachNewLevelRow(DB_ZoneB::Name, &LevelEntity::AddMachine);
    ForEachLevelRow(DB_Order::Name, &LevelEntity::AddOrder);
    ForEachLevelRow(DB_MaxOrder::Name, [](LevelEntity& level, const Row& row) {
        // A row whose Amount fits no order is passed over without a log entry.
        if (OrderEntity* order = level.Order.Find(row.Get<int>("Amount"))) order->AddType(row);
    });
    ForEachLevelRow(DB_Upgrade_B::Name, &LevelEntity::AddUpgrade);
    ForEachLevelRow(DB_TasksMain::Name, &LevelEntity::AddTasksMain);
}

const ZoneEntity& ZoneTable::Zone() const {
    int zone = Player().CurrentMap().Zone;
    if (const ZoneEntity* found = FindZone(zone)) return *found;
    throw std::out_of_range("There is no zone " + std::to_string(zone));
}

const LevelEntity& ZoneTable::Level() const {
    auto [zone, level] = Player().CurrentMap();
    // The result is a reference, so a missing map has to throw.
    if (const LevelEntity* found = FindLevel(zone, level)) return *found;
    throw std::out_of_range("There is no map " + std::to_string(zone) + "." + std::to_string(level));
}
