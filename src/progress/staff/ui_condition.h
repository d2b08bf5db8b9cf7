#pragma once
// Why two of the staff can't be merged any further yet, and the way to change that.
#include "app/screens/ui_view.h"
#include "restaurant/floor/records.h"

class UICondition : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgCondition)
    SHOWS(Text, txtCondition)
    TAPS(UpgradeBtn)

    void Show(std::any refused) override;  // ConditionMergeHumanData

  private:
    int station = -1;  // its dish; -1: the next restaurant
};
