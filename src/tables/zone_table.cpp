#include "tables/zone_table.h"

#include "tables/player_view.h"

void ZoneTable::GetDatabase() {
    ForEachNewLevelRow(
        "ZoneB", [](LevelEntity& level, const Row& row) { AddRow(level.Machine, row, &MachineEntity::Id); });
    ForEachLevelRow(
        "Order", [](LevelEntity& level, const Row& row) { AddRow(level.Order, row, &OrderEntity::Amount); });
    ForEachLevelRow("MaxOrder", [](LevelEntity& level, const Row& row) {
        if (OrderEntity* order = level.Order.Find(row.Get<int>("Amount")))
            AddRow(order->Type, row, &TypeOrderEntity::Type);
    });
    ForEachLevelRow("Upgrade_B", [](LevelEntity& level, const Row& row) {
        level.Upgrade.push_back(row.As<UpgradeEntity>());
    });
    ForEachLevelRow("TasksMain", [](LevelEntity& level, const Row& row) {
        AddRow(level.TasksMain, row, &TasksMainEntity::Id);
    });
}

const ZoneEntity& ZoneTable::Zone() const {
    int zone = Player().CurrentMap().Zone;
    if (const ZoneEntity* found = FindZone(zone)) return *found;
    throw std::out_of_range("There is no zone " + std::to_string(zone));
}

const LevelEntity& ZoneTable::Level() const {
    auto [zone, level] = Player().CurrentMap();
    if (const LevelEntity* found = FindLevel(zone, level)) return *found;
    throw std::out_of_range("There is no map " + std::to_string(zone) + "." + std::to_string(level));
}
