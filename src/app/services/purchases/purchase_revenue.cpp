/*
 * Reports the revenue of a finished purchase to attribution, then passes Finish on to the
 * purchaser inside. A purchase that can't be measured is passed on all the same.
 */
#include "app/services/purchases/purchase_revenue.h"

#include <algorithm>

#include "core/json.h"

namespace {
// The revenue in the player's own currency, less what the store keeps.
double ConvertRevenue(int64_t price) {
    // The price comes in millionths: 4990000 is 4.99, of which 3.7425 is reported.
    return static_cast<double>(price) / 1e6 * 0.75;
}
}  // namespace

void AdjustMeasureRevenue::LogRevenueEvent(const std::string& eventName, const std::string& transactionId,
                                           const std::string& currencyCode, double revenue) {
    if (const auto& kit = Vendors::Get().Attribution)
        kit->TrackRevenue(eventName, transactionId, revenue, currencyCode);
}

void AdjustPurchaseMeasureRevenue::Finish(const PurchaseComplete& paid) {
    TrackRevenue(paid);
    PurchaseDecorator::Finish(paid);
}

void AdjustPurchaseMeasureRevenue::TrackRevenue(const PurchaseComplete& paid) const {
    const auto product = std::ranges::find(Products(), paid.ProductId, &StoreProduct::Id);
    const JsonValue receipt = MiniJson::JsonDecode(paid.Receipts);
    // The currency and price come from the product and the transaction from the receipt, so
    // nothing is reported without both.
    if (product == Products().end() || !receipt.As<JsonValue::Object>()) return;
    std::string transaction = MiniJson::GetString(receipt, "TransactionID");
    if (transaction.empty()) {
        // A sandbox receipt without a TransactionID is not counted. Any other falls back on its
        // OrderId.
        if (MiniJson::GetBool(receipt, "Sandbox")) return;
        transaction = MiniJson::GetString(receipt, "OrderId");
    }
    AdjustMeasureRevenue::LogRevenueEvent(eventName, transaction, product->IsoCurrencyCode,
                                          ConvertRevenue(product->LocalizedPrice));
}
