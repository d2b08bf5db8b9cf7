#pragma once
// Buying as before PurchaseService: from a list of its own, in a store that takes every purchase as paid at
// once. For trying things out without a window.
#include <algorithm>

#include "app/services/purchases/purchase_service.h"
#include "platform/log.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "toolbox/singletons.h"

namespace foundation {
class MockupPurchase : public StoreKit {
  public:
    Answer<std::vector<StoreProduct>> Start(std::vector<StoreProduct> catalogue) override {
        Answer<std::vector<StoreProduct>> answer;
        answer.Give(std::move(catalogue));
        return answer;
    }
    void Buy(const std::string& product) override { OnPaid(product, ""); }
    void Finish(const std::string&, const std::string&) override {}
    void Restore() override {}
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string&) const override { return {}; }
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
        if (setting)
            products = setting->Products;
        else
            Log::Error("No products available");
        purchase.OnPaid = {this, &IAPManager::OnPurchaseCompleted};
        purchase.OnFailed = {this, &IAPManager::OnPurchaseFailed};
    }
    // One at a time: the last one asked for.
    void BuyProduct(const std::string& product, Callback<PurchaseState, const ProductData&> onComplete) {
        purchasing = product;
        completed = std::move(onComplete);
        purchase.Buy(product);
    }
    double GetPrice(const std::string& product) const {
        const auto found = Find(product);
        return found == products.end() ? 0 : found->Dollars();
    }
    static std::string GetIsoCurrencyCode(const std::string&) { return "$"; }

  private:
    std::vector<ProductData>::const_iterator Find(const std::string& product) const {
        return std::ranges::find(products, product, &ProductData::Id);
    }
    void OnPurchaseCompleted(const std::string& product, const std::string&) {
        const auto found = Find(product);
        if (product != purchasing || found == products.end()) return;
        completed(PurchaseState::Success, *found);
        DataManager::Save->General.SetAds(false);
        DataManager::Save->General.Save();
    }
    void OnPurchaseFailed(const std::string&, PurchaseStatus) {
        purchasing.clear();
        completed = {};
    }

    MockupPurchase purchase;
    std::vector<ProductData> products;
    std::string purchasing;
    Callback<PurchaseState, const ProductData&> completed;
};
}  // namespace foundation
