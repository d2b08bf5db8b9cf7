#pragma once
// Asks yes or no.
#include "app/screens/requests/general.h"
#include "app/screens/ui_view.h"

class UIConfirm : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTittle, txtDescription)
    SHOWS(Button, buttonNo, buttonYes)
    TAPS(OnClickYes, OnClickNo)
    Request<UIConfirm> Asked;

    // The question comes first: neither the purse nor the gear beside it opens anything over it.
    void Show() override;
    void Back() override;  // answers neither

  protected:
    void Fill() override;
    void OnHide() override;

  private:
    void Answer(Callback<> Request<UIConfirm>::*chosen);
};
