#pragma once
// Asks yes or no. Show it first, then say what it asks.
#include "app/screens/ui_view.h"

// Which of the two is the dangerous one.
enum class ConfirmType { YesNo, NoYes };

class UIConfirm : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTittle, txtDescription)
    TAPS(OnClickYes, OnClickNo)

    void Set(ConfirmType type, const std::string& title, const std::string& description, Callback<> yes,
             Callback<> no = {});
    void Back() override { OnClickNo(); }

  private:
    void Answer(const Callback<>& chosen);
    Callback<> onYes, onNo;
};
