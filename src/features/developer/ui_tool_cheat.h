#pragma once
// Plays the restaurant again with other values from outside.
#include "app/screens/requests/request.h"
#include "app/screens/ui_view.h"

template <>
struct Request<class UIToolCheat> {};

class UIToolCheat : public UIView, public IPopup {
  public:
    SHOWS(Text, txtDevice)
    SHOWS(DropDown, dropSevenDays, dropEventTier3, dropStarterPack)  // variants
    SHOWS(InputField, featureInput)                                  // a JSON text; empty: as it is
    TAPS(ChangeRemoteConfig)

  protected:
    void Init() override;
    void Fill() override;
};
