/*
 * Passes requests on to the StoreKit and turns its callbacks into the events of IPurchase. The
 * constructor sets the callbacks before Open starts the kit, so early answers are heard. Until
 * Open has the products, Purchase refuses everything.
 */
#include "app/services/purchases/store_purchase.h"

#include <algorithm>

#include "platform/log.h"

StorePurchase::StorePurchase(std::shared_ptr<StoreKit> kit) : store(std::move(kit)) {
    // The kit is used at once, so it must not be null.
    store->OnPaid = {this, &StorePurchase::OnPaid};
    store->OnDeferred = {this, &StorePurchase::OnDeferred};
    store->OnFailed = {this, &StorePurchase::OnFailed};
}

void StorePurchase::InitializePurchasing(std::vector<StoreProduct> catalogue) {
    Routines::StartFor(this, Open(std::move(catalogue)), Segment::Real);
}

Routine StorePurchase::Open(std::vector<StoreProduct> catalogue) {
    products = co_await store->Start(std::move(catalogue));
    // Raised after `products` is filled, so that listeners can already read the store's prices.
    PurchaseInitialized.Raise(IsInitialized() ? InitializationStatus::Ready : InitializationStatus::NotReady);
}

void StorePurchase::Purchase(const std::string& productId) {
    if (!std::ranges::count(products, productId, &StoreProduct::Id))
        return PurchaseFailed.Raise({productId, PurchaseStatus::ProductUnavailable});
    // Raised before Buy, so that an answer from inside that call finds the listeners already
    // waiting.
    PurchaseProcessing.Raise({productId});
    store->Buy(productId);
}

// Without a receipt nobody could recognise the payment when it is reported again.
void StorePurchase::OnPaid(const std::string& productId, const std::string& receipt) {
    if (receipt.empty()) return Log::Error(productId + " was paid without a receipt");
    PurchaseCompleted.Raise({productId, receipt});
}

void StorePurchase::OnDeferred(const std::string& productId) {
    PurchaseDeferred.Raise({productId});
}

void StorePurchase::OnFailed(const std::string& productId, PurchaseStatus status) {
    PurchaseFailed.Raise({productId, status});
}
