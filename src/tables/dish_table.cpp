/*
 * Draws a random dish and returns its key, or nullopt when the picker gives back null.
 */
#include "tables/dish_table.h"

#include "platform/random.h"

std::optional<int> DishTable::GetRandom() const {
    auto* picked = Random::PickBy(Dictionary, [](const auto& entry) { return entry.Value.Ratio; });
    return picked ? std::optional(picked->Key) : std::nullopt;
}

std::optional<int> DishTable::GetRandom(Rarity rarity) const {
    // Ratio plays no part here; the condition looks at the rarity alone.
    auto* picked =
        Random::PickIf(Dictionary, [&](const auto& entry) { return entry.Value.Rarity == rarity; });
    return picked ? std::optional(picked->Key) : std::nullopt;
}
