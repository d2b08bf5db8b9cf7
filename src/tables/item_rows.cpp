#include "tables/item_rows.h"

EquipmentEntity::EquipmentEntity(const Row& row) : Name(row.Get<std::string>("name")) {
    row.Fill(*this);
}
