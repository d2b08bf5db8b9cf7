/*
 * Sells from a fixed product list through a store that answers every purchase with success.
 * IAPManager keeps one pending purchase: BuyProduct stores the id and the callback, the store
 * raises PurchaseCompleted, and OnPurchaseCompleted matches the id, reports to the callback, turns
 * ads off and saves. Prices come from the manager's own list, not from the store's catalogue.
 */
#pragma once
// Buying as before PurchaseService: from a list of its own, in a store that takes every purchase as paid at
// once. For trying things out without a window.
#include <algorithm>

#include "app/services/purchases/purchase.h"
#include "app/services/purchases/purchase_service.h"
#include "platform/log.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "toolbox/singletons.h"

namespace foundation {
class MockupPurchase : public IPurchase {
  public:
    const std::vector<StoreProduct>& Products() const override { return products; }
    void InitializePurchasing(std::vector<StoreProduct> catalogue) override {
        // The catalogue must be in place before the event, so that a listener can read Products.
        products = std::move(catalogue);
        PurchaseInitialized.Raise(InitializationStatus::Ready);
    }
    // Any id is reported as bought, even one outside the catalogue; the listener has to sort out
    // unknown ones.
    void Purchase(const std::string& product) override { PurchaseCompleted.Raise({product, ""}); }
    void Finish(const PurchaseComplete&) override {}
    void RestorePurchases() override {}
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string&) const override { return {}; }

  private:
    std::vector<StoreProduct> products;
};

// content/settings/IAPSetting.yaml
struct IAPSetting {
    std::vector<ProductData> Products;
    void ConvertToPurchaseService(PurchaseServiceSettings& into) const { into.ProductData = Products; }
};
MEMBERS(IAPSetting, Products)

ENUM(PurchaseState, Success, Fail)

class IAPManager : public Owner {
  public:
    explicit IAPManager(const IAPSetting* setting = AssetSingleton<IAPSetting>::Instance()) {
        // Without settings the list stays empty: each price is 0 and no purchase reaches a
        // callback.
        if (setting)
            products = setting->Products;
        else
            Log::Error("No products available");
        purchase.PurchaseCompleted.AddListener({this, &IAPManager::OnPurchaseCompleted});
        purchase.PurchaseFailed.AddListener({this, &IAPManager::OnPurchaseFailed});
    }
    // One at a time: the last one asked for.
    void BuyProduct(const std::string& product, Callback<PurchaseState, const ProductData&> onComplete) {
        // Both must be set before Purchase, because the store raises its answer inside that call.
        purchasing = product;
        completed = std::move(onComplete);
        purchase.Purchase(product);
    }
    double GetPrice(const std::string& product) const {
        const auto found = Find(product);
        return found == products.end() ? 0 : found->Dollars();
    }
    static std::string GetIsoCurrencyCode(const std::string&) { return "$"; }

  private:
    std::vector<ProductData>::const_iterator Find(const std::string& product) const {
        // The first entry with this id wins; callers must compare with the end before they use it.
        return std::ranges::find(products, product, &ProductData::Id);
    }
    void OnPurchaseCompleted(const PurchaseComplete& paid) {
        const auto found = Find(paid.ProductId);
        // Ids that aren't awaited or aren't in the list end here, with no word to the callback.
        if (paid.ProductId != purchasing || found == products.end()) return;
        completed(PurchaseState::Success, *found);
        DataManager::Save->General.SetAds(false);
        DataManager::Save->General.Save();
    }
    void OnPurchaseFailed(const PurchaseError&) {
        purchasing.clear();
        completed = {};
    }

    MockupPurchase purchase;
    std::vector<ProductData> products;
    std::string purchasing;
    Callback<PurchaseState, const ProductData&> completed;
};
}  // namespace foundation
