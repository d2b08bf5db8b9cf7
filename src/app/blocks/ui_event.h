#pragma once
// The base of an event's window: it tells how long the event lasts, and closes when it is over.
#include "app/blocks/countdown.h"
#include "app/screens/ui_view.h"

class UIEvent : public UIView {
  public:
    SHOWS(UICountdown, txtTime)

  protected:
    void SetTime(DateTime ends) {
        txtTime->Run(ends, Callback<>(this, [this] {
                         if (IsShow()) Hide();  // a closed one would take the purse of another window
                     }));
    }
};
