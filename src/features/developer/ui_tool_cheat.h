#pragma once
// Plays the restaurant again with other values from outside.
#include "app/screens/ui_view.h"

// A value from outside, with its variants "a", "b" and so on.
class UIToolVariant : public DropDown {
  public:
    void Offer();
    void ChangeRemoteConfig() const;  // it is the chosen one from now on

  protected:
    UIToolVariant(size_t count, std::string (*current)(), void (*change)(const std::string& variant))
        : count(count), current(current), change(change) {}

  private:
    size_t count;
    std::string (*current)();
    void (*change)(const std::string& variant);
};
struct UIToolSevenDays : UIToolVariant {
    UIToolSevenDays();
};
struct UIToolEventTier3 : UIToolVariant {
    UIToolEventTier3();
};
struct UIToolStarterPack : UIToolVariant {
    UIToolStarterPack();
};

class UIToolCheat : public UIView, public IPopup {
  public:
    SHOWS(Text, txtDevice)
    SHOWS(UIToolSevenDays, dropSevenDays)
    SHOWS(UIToolEventTier3, dropEventTier3)
    SHOWS(UIToolStarterPack, dropStarterPack)
    SHOWS(InputField, featureInput)  // a JSON text; empty: as it is
    TAPS(ChangeRemoteConfig)

  protected:
    void Init() override;
    void Fill() override;
};
