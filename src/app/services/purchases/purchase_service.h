#pragma once
// The one way to buy something for real money:
//
//     txtPrice->Set(GetService<IPurchaseService>()->GetPriceString(row.Product));
//     GetService<IPurchaseService>()->Purchase(row.Product);
//
// The store asks the player, who waits meanwhile. Whatever was paid for is given exactly once, also when the
// game was killed right then. Who shows what the player owns listens to EventID::PurchaseRewardSuccess.
#include "app/services/purchases/purchase.h"
#include "core/architecture.h"
#include "save/shop/shop_save.h"
#include "tables/settings.h"

// One product of the catalogue, content/settings/PurchaseServiceSettings.yaml.
struct ProductData {
    std::string Id;
    PurchaseType Type = PurchaseType::Consumable;
    std::string Price;       // in dollars: "$4.99"
    double Dollars() const;  // an unreadable price counts for nothing
};
MEMBERS(ProductData, Id, Type, Price)

struct PurchaseServiceSettings : ServiceSettingsSingleton<PurchaseServiceSettings> {
    std::string AdjustEventName;  // revenue is reported by this name
    std::vector<ProductData> ProductData;
};
MEMBERS(PurchaseServiceSettings, AdjustEventName, ProductData)

class IPurchaseService : public IService, public IInitializable {
  public:
    GameEvent<const PurchaseProcess&> PurchaseProcessing, PurchaseDeferred;
    GameEvent<const PurchaseError&> PurchaseFailed;
    GameEvent<const PurchaseComplete&> PurchaseCompleted;  // what was paid for is given

    // `wanted`: the special or the country, where one product is sold for several.
    virtual void Purchase(const std::string& product, int wanted = -1) = 0;
    virtual void Restore() = 0;  // hands over what was paid and never arrived

    // Null until the store answers, and empty when the catalogue lacks it.
    virtual const StoreProduct* GetProduct(const std::string& product) const = 0;
    virtual ProductData GetProductData(const std::string& product) const = 0;
    virtual std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& product) const = 0;

    // The price as the store sells it here; until the store has answered, as the catalogue says.
    virtual int64_t GetPriceDecimal(const std::string& product) const = 0;      // in millionths
    virtual std::string GetCurrencyCode(const std::string& product) const = 0;  // as players write it: "$"
    // "$4.99". With a discount in percent: the price without it.
    virtual std::string GetPriceString(const std::string& product, int sale = 0) const = 0;
};

class PurchaseService : public Component, public IPurchaseService {
  public:
    Routine OnInitialize(IArchitecture&) override;
    void Purchase(const std::string& product, int wanted = -1) override;
    void Restore() override;
    const StoreProduct* GetProduct(const std::string& product) const override;
    ProductData GetProductData(const std::string& product) const override;
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& product) const override;
    int64_t GetPriceDecimal(const std::string& product) const override;
    std::string GetCurrencyCode(const std::string& product) const override;
    std::string GetPriceString(const std::string& product, int sale = 0) const override;

  private:
    void OnPurchaseDeferred(const PurchaseProcess& order);
    void OnPurchaseFailed(const PurchaseError& error);
    void OnPurchaseCompleted(const PurchaseComplete& paid);
    Routine HandOver(PurchaseComplete paid);
    // The order to which the store's answer belongs: the one that its receipt names, else the likeliest.
    // Afterwards the game no longer waits for that answer.
    PurchaseOrder TakeOrder(const std::string& product, const std::string& receipt = {});

    std::string asking;                   // the product for which the store asks the player now
    std::shared_ptr<IPurchase> purchase;  // the outermost link; null without a store
    const PurchaseServiceSettings& settings = PurchaseServiceSettings::Instance();
};
