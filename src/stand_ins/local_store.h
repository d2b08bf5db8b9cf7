#pragma once
// Stands in for the vendor that takes money: asks the player in a window of its own, takes nothing, and
// remembers what was paid until the game has handed it over.
#include "platform/devices/vendors.h"

class UICheckout;

class LocalStore : public StoreKit, public Owner {
  public:
    Answer<std::vector<StoreProduct>> Start(std::vector<StoreProduct> newCatalogue) override;
    void Buy(const std::string& product) override;
    void Finish(const std::string& product, const std::string& receipt) override;
    void Restore() override;
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string&) const override { return {}; }

  private:
    Routine ReportPaid(float wait, std::string receipt);  // empty: all that are open
    void Answered(std::optional<PurchaseStatus> failure);
    void AskedParents();
    std::string Receive();  // money for what was asked; answers the receipt

    std::vector<StoreProduct> catalogue;
    std::string asked;       // the product in the window
    Ref<UICheckout> window;  // of the running scene
};
