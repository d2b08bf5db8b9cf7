#pragma once
// The dishes that the player collects.
#include "core/enums.h"
#include "tables/data_table.h"

struct DishEntity {
    int Id = 0;        // a DishType
    float Profit = 0;  // what having it adds to the profit of all food
    float Ratio = 0;   // weight in draws
    int Diamond = 0;   // for the first card
    ::Rarity Rarity = ::Rarity::Common;
};
MEMBERS(DishEntity, Id, Profit, Ratio, Diamond, Rarity)
using DB_Dish = RowsOf<"Dish">;
struct DishTable : KeyedTable<DB_Dish, DishEntity, &DishEntity::Id> {
    // Draws by weight, or any of a rarity. None when there is no such dish: 0 is one.
    std::optional<int> GetRandom() const;
    std::optional<int> GetRandom(Rarity rarity) const;
};
