#pragma once
// Essences on their way over the merge board.
#include "core/enums.h"
#include "platform/geometry.h"

namespace UILootPotion {
void Loot(DishCreativeType type, Vec2 start, Vec2 end);  // out of a merge into its bottle
void Creative(DishCreativeType type, Vec2 start,
              Vec2 end);  // one after the other from the bottles into the pot
}  // namespace UILootPotion
