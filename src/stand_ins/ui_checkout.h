#pragma once
// The local store's own window: the price, and yes or no. Lies over everything.
#include "app/screens/ui_view.h"

class UICheckout : public UIView {
  public:
    SHOWS(Image, imgCard)
    SHOWS(Text, txtPrice, txtHint)
    TAPS(Pay)

    Callback<bool> Answered;  // true: paid
    void Ask(const std::string& price);
    void Hide() override;

  protected:
    void OnDisable() override;  // gone with the restaurant: not paid

  private:
    void Tell(bool paid);
    bool asking = false;
};
