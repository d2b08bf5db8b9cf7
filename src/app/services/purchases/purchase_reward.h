#pragma once
// What the store's products give: a class for each kind of them, made from the row that sells the product. No
// window is needed for that: the store may hand over what was paid yesterday, and a gift code may name a
// product.
#include <functional>
#include <memory>
#include <string>

#include "app/services/purchases/purchase_product_key.h"
#include "core/game_event.h"
#include "save/shop/shop_save.h"
#include "tables/shop_tables.h"

using GameEventPackageType = GameEvent<PackageType>;
using GameEventOfferType = GameEvent<OfferType>;
inline GameEventPackageType evtBuyPackageSuccess;  // the player has the package
inline GameEventOfferType evtBuyOfferSuccess;      // the same for a box

class PurchaseReward {
  public:
    virtual ~PurchaseReward() = default;
    std::string ProductId;
    std::vector<LootData> Rewards;
    DateTime Ordered;        // unset: nobody has ordered it
    const std::string Term;  // of the product's name; none: it is called by its rewards

    // Counts the purchase and gives all it brings, in one step; `also` belongs to that step. Then shows it,
    // and tells everybody (EventID::PurchaseRewardSuccess).
    void Collect(const std::function<void()>& also = {});
    // Tells analytics what a product brings, and how much of it the player has by now. With an id, that
    // stands for the numbers of the things.
    static void TrackingBuyResource(const std::vector<LootData>& rewards, const std::string& product,
                                    const std::string& id = "");

  protected:
    explicit PurchaseReward(std::vector<LootData> rewards, std::string term = {})
        : Rewards(std::move(rewards)), Term(std::move(term)) {}
    virtual void OnCollect() {}      // what the product brings besides rewards
    virtual void BuySuccess() {}     // tells listeners of this kind, once all is given
    ::Point Points = ::Point::None;  // whose points are among the rewards
};

namespace PurchaseRewardFactory {
template <class Entry>
const auto& RowOf(const Entry& entry) {
    if constexpr (requires { entry.Value; })
        return entry.Value;
    else
        return entry;
}
using Maker = std::function<std::unique_ptr<PurchaseReward>(const PurchaseOrder&)>;
void Offer(Maker maker);

// Null: there is no such product.
std::unique_ptr<PurchaseReward> CreateReward(const PurchaseOrder& order);

// Makes the reward from a table whose rows name their products.
template <class Reward>
std::unique_ptr<PurchaseReward> FromRow(const auto& table, const PurchaseOrder& order) {
    for (const auto& entry : table) {
        const auto& row = RowOf(entry);
        if (row.Product == order.Product) return std::make_unique<Reward>(row);
    }
    return nullptr;
}
}  // namespace PurchaseRewardFactory
