#include "save/shop_save.h"

#include "core/record.h"
#include "tables/database_manager.h"

RECORD(ShopSave)

void ShopSave::Fix() {
    for (int i = 0; i < static_cast<int>(DataManager::Base->Boost.List.size()); i++) Boosts.Add(i, {});
}

void ShopSave::FixClock(DateTime left) {
    for (auto& boost : Boosts) boost.Value.FixClock(left);
}
