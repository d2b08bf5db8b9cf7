#include "tables/dish_table.h"

#include "core/math_extension.h"
#include "platform/random.h"

std::optional<int> DishTable::GetRandom() const {
    std::vector<float> weights;
    for (const auto& [id, dish] : Dictionary) weights.push_back(dish.Ratio);
    if (weights.empty()) return std::nullopt;
    return Dictionary.Keys()[MathExtension::RandomIndexRate(weights)];
}

std::optional<int> DishTable::GetRandom(Rarity rarity) const {
    auto* picked =
        Random::PickIf(Dictionary, [&](const auto& entry) { return entry.Value.Rarity == rarity; });
    return picked ? std::optional(picked->Key) : std::nullopt;
}
