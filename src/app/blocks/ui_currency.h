#pragma once
// An amount with the picture of its currency.
#include "core/rewards.h"
#include "platform/screen/widgets.h"

class UICurrency : public Panel {
  public:
    SHOWS(Image, imgBg)
    SHOWS(Text, txtContent)

    // Without a universe the picture is that of the mode and its events.
    void Set(CurrencyType type, Universe stable = Universe::None);
    void SetOldUniverse(CurrencyType type, Universe stable = Universe::None);  // of the last events
    void SetPoint(Point type);
    void Set(double amount);
    void Set(const std::string& text) { txtContent->Set(text); }
    void Active(bool active);  // pale when not active
};
