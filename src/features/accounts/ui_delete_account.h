#pragma once
// The way to deleting an account: first what it means, then a word that nobody types by accident.
#include "app/screens/requests/accounts.h"
#include "app/screens/ui_view.h"

class UIDeleteAccount : public UIView, public IPopup {
  public:
    SHOWS(Text, txtInfo)
    TAPS(DeleteAccount)
};

class UIDeleteAccountConfirm : public UIView, public IPopup {
  public:
    SHOWS(Text, txtInfo)
    SHOWS(InputField, textInput)
    TAPS(ConfirmDelete)

  protected:
    void Fill() override;

  private:
    bool CheckInput() const;
};
