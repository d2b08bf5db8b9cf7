/*
 * Ties IPurchase to one StoreKit, which it shares and keeps for life; InitializePurchasing has to
 * run before anything can be bought.
 */
#pragma once
// The innermost link: speaks with the vendor's store.
#include "app/services/purchases/purchase.h"
#include "platform/world/routine.h"

class StorePurchase : public IPurchase {
  public:
    explicit StorePurchase(std::shared_ptr<StoreKit> kit);
    const std::vector<StoreProduct>& Products() const override { return products; }
    void InitializePurchasing(std::vector<StoreProduct> catalogue) override;
    void Purchase(const std::string& productId) override;
    // PurchaseService calls this after the rewards are given; the receipt tells the kit which
    // payment is meant.
    void Finish(const PurchaseComplete& paid) override { store->Finish(paid.ProductId, paid.Receipts); }
    void RestorePurchases() override { store->Restore(); }
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& productId) const override {
        return store->GetSubscriptionInfo(productId);
    }

  private:
    Routine Open(std::vector<StoreProduct> catalogue);
    void OnPaid(const std::string& productId, const std::string& receipt);
    void OnDeferred(const std::string& productId);
    void OnFailed(const std::string& productId, PurchaseStatus status);
    const std::shared_ptr<StoreKit> store;
    // Open replaces the whole list, so pointers into it, such as those from
    // PurchaseService::GetProduct, must not be kept across that.
    std::vector<StoreProduct> products;  // none until the store has answered
};
