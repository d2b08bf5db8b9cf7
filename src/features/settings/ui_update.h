#pragma once
// What the device has to say to the player.
#include "app/screens/requests/settings.h"
#include "app/screens/ui_view.h"

// A new version waits to be installed.
class UIUpdate : public UIView, public IPopup {
  public:
    SHOWS(Image, imgNew)
    SHOWS(Text, txtAsk)
    TAPS(OnClickUpdate)

    void Show() override;
};

// Comes before a device's own question about tracking. Desktops ask none, so nobody opens it here.
class UIATT : public UIView, public IPopup {
  public:
    SHOWS(Text, txtAsk)
    TAPS(OnContinue)
};
