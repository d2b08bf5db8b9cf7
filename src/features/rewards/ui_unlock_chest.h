#pragma once
// Hands the player the next of the chests that he has won. It stays until he opens it, and comes again with
// the one after it.
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UIUnlockChest : public UIView {
  public:
    SHOWS(Text, txtName)
    SHOWS(Image, imgChest)
    SHOWS(Text, txtItem)
    TAPS(Unlock)

    UIUnlockChest() { IsBack = false; }
    void Show() override;

  private:
    ChestType type = ChestType::None;
};
