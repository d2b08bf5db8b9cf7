/*
 * Loads chests with their wooden levels, and equipment whose name column is lower-case.
 */
#include "tables/item_rows.h"

void ChestTable::GetDatabase() {
    KeyedTable::GetDatabase();
    LoadTable(DB_Gacha::Name, List);
}

EquipmentEntity::EquipmentEntity(const Row& row) : Name(row.Get<std::string>("name")) {
    row.Fill(*this);
}
