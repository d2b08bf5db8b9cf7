#pragma once
// A code that the player was given becomes what it is worth.
#include "app/screens/requests/accounts.h"
#include "app/screens/ui_view.h"

class UIGiftCode : public UIView, public IPopup {
  public:
    SHOWS(Text, txtInfo)
    SHOWS(InputField, input)
    TAPS(Enter)

  protected:
    void Fill() override;
};
