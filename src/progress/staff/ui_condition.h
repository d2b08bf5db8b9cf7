#pragma once
// Why two of the staff can't be merged any further yet, and the way to change that.
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"

class UICondition : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgCondition)
    SHOWS(Text, txtCondition)
    TAPS(UpgradeBtn)

    Request<UICondition> Asked;

  protected:
    void Fill() override;
};
