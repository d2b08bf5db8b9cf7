#pragma once
// An amount with the picture of its currency, and the button that spends one.
#include <functional>

#include "core/rewards.h"
#include "platform/screen/widgets.h"

class UICurrency : public Panel {
  public:
    SHOWS(Image, imgBg)
    SHOWS(Text, txtContent)

    // Without a universe, as the mode and its events have it.
    void Set(CurrencyType type, Universe stable = Universe::None);
    void SetOldUniverse(CurrencyType type, Universe stable = Universe::None);  // of the last events
    void SetPoint(Point type);
    void Set(double amount);
    void Set(const std::string& text) { txtContent->Set(text); }
    void Active(bool active);  // pale when not
};

// Green when the player can pay. It looks again whenever he has more or less of the currency.
class UIButtonCurrency : public Button {
  public:
    // `failure`: a tap without enough of it, besides the message.
    void Set(Callback<> newSuccess, std::function<bool()> newCondition, Callback<> newFailure = {});
    void Set(const CurrencyData& currency);
    void SetPoint(CurrencyType newType, Point point, double amount);
    void UpdateUI();

  protected:
    void OnCreate() override;

  private:
    void OnClick();
    void OnChangeCurrency(CurrencyType changed);
    CurrencyType type = CurrencyType::Diamond;
    Callback<> success, failure;
    std::function<bool()> condition;
    bool active = false;
};
