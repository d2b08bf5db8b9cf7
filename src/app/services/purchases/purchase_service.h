#pragma once
// The one way to buy something for real money:
//
//     txtPrice->Set(PurchaseService::S().GetPriceString(row.Product));
//     PurchaseService::S().Purchase(row.Product);
//
// The store asks the player, who waits meanwhile. Whatever he has paid for is his exactly once, also when the
// game was killed right then. Who shows what he owns listens to EventID::PurchaseRewardSuccess.
#include "platform/devices/vendors.h"
#include "platform/world/routine.h"

// One product of the catalogue, content/settings/PurchaseServiceSettings.yaml.
struct ProductData {
    std::string Id;
    PurchaseType Type = PurchaseType::Consumable;
    std::string Price;       // in dollars: "$4.99"
    double Dollars() const;  // an unreadable price counts for nothing
};
MEMBERS(ProductData, Id, Type, Price)

struct PurchaseServiceSettings {
    std::string AdjustEventName;  // revenue is reported by this name
    std::vector<ProductData> ProductData;
};
MEMBERS(PurchaseServiceSettings, AdjustEventName, ProductData)

class PurchaseService : public Owner {
  public:
    static PurchaseService& S();
    void Start();  // with the vendor's store; what was never handed over comes now

    void Purchase(const std::string& product);
    void Restore();  // hands over what was paid and never arrived

    const StoreProduct* GetProduct(const std::string& product) const;  // null until the store has answered
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& product) const;
    // As the store sells it here; until it has answered, as the catalogue says.
    int64_t GetPriceDecimal(const std::string& product) const;      // in millionths
    std::string GetCurrencyCode(const std::string& product) const;  // as players write it: "$"
    // "$4.99". With a discount in percent: the price without it.
    std::string GetPriceString(const std::string& product, int sale = 0) const;
    ProductData GetProductData(const std::string& product) const;  // of the catalogue; empty: not there

  private:
    Routine Open();
    void StopWaiting();
    Routine LosePatience();
    void OnPaid(const std::string& product, const std::string& receipt);
    void OnFailed(const std::string& product, PurchaseStatus status);
    Routine HandOver(std::string product, std::string receipt);
    void TrackRevenue(const std::string& product, const std::string& receipt) const;

    RoutineHandle patience;  // with a store that has yet to answer
    PurchaseServiceSettings settings;
    std::vector<StoreProduct> products;  // of the store; none before it has answered
};
