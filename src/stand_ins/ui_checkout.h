#pragma once
// The local store's own window: what is sold, its price, and yes or no. Lies over everything.
#include "app/screens/ui_view.h"
#include "platform/devices/vendors.h"

class UICheckout : public UIView {
  public:
    SHOWS(Image, imgCard)
    SHOWS(Text, txtProduct, txtPrice, txtHint)
    TAPS(Pay, AskParents)
    TAPS(Decline)  // as a bank might do

    using Failure = std::optional<PurchaseStatus>;
    Callback<Failure> Answered;  // none: paid
    Callback<> Asked;            // the parents, who take their time
    void Ask(const std::string& name, const std::string& price);
    void Hide() override;

  protected:
    void Dismiss() override { Hide(); }  // nobody has to buy, not even in a lesson
    void OnDisable() override;           // gone with the restaurant: not paid

  private:
    void Tell(Failure failure);
    bool asking = false;
};
