#pragma once
// The account will be deleted: shown when the player has asked for it, and by the title in place of a game as
// long as the player may still change the decision.
#include "app/screens/requests/accounts.h"
#include "app/screens/ui_view.h"

class UIDeleteAccountInfo : public UIView {
  public:
    SHOWS(Text, txtInfo)
    TAPS(CancelDelete, BackToLoading)

    UIDeleteAccountInfo() { IsBack = false; }
};
