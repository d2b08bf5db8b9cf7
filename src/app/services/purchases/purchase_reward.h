#pragma once
// What the store's products give. It takes no window for that: the store may hand over what was paid
// yesterday, and a gift code may name a product.
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/rewards.h"

namespace PurchaseReward {
struct Goods {
    std::vector<LootData> Rewards{};
    std::function<void()> Change{};  // what else it brings
    std::string Name{};              // a term; none: it is called by its rewards
};
// What a feature sells besides; none: not this product.
using Seller = std::function<std::optional<Goods>(const std::string& product)>;
void Offer(Seller seller);
bool Knows(const std::string& product);
std::string NameOf(const std::string& product);  // translated
// Counts a purchase of so many dollars and gives all it brings, in one step; `also` belongs to that step.
// Then shows it, and tells everybody (EventID::PurchaseRewardSuccess). Throws when there is no such product.
void Collect(const std::string& product, double dollars, const std::function<void()>& also = {});
// Tells analytics what a product brings, and how much of it the player has by now. With an id, that stands
// for the numbers of the things.
void TrackingBuyResource(const std::vector<LootData>& rewards, const std::string& product,
                         const std::string& id = "");
}  // namespace PurchaseReward
