#pragma once
// Celebrates that merging has brought a kind of staff to a new level.
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "restaurant/people/ui_human.h"

class UIUnlockHuman : public UIView, public IPopup {
  public:
    SHOWS(Text, title)
    SHOWS(UIHuman, uiHuman)
    SHOWS(Text, objOrder, objCooking)
    SHOWS(Text, txtFaster)

    Request<UIUnlockHuman> Asked;

  protected:
    void Fill() override;
    void OnShow() override;

  private:
    Routine HideSoon();
    RoutineHandle hiding;
};
