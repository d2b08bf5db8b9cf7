#pragma once
// Tells attribution what a purchase has brought, once the player has what was paid for.
#include "app/services/purchases/purchase.h"

namespace AdjustMeasureRevenue {
void LogRevenueEvent(const std::string& eventName, const std::string& transactionId,
                     const std::string& currencyCode, double revenue);
}

class AdjustPurchaseMeasureRevenue : public PurchaseDecorator {
  public:
    AdjustPurchaseMeasureRevenue(std::string eventName, std::shared_ptr<IPurchase> purchaser)
        : PurchaseDecorator(std::move(purchaser)), eventName(std::move(eventName)) {}
    void Finish(const PurchaseComplete& paid) override;

  private:
    void TrackRevenue(const PurchaseComplete& paid) const;
    const std::string eventName;
};
