#pragma once
// Hands the player the next of the chests that were won. It stays until it is opened, and comes again with
// the one after it.
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UIUnlockChest : public UIView {
  public:
    SHOWS(Text, txtName)
    SHOWS(Image, imgChest)
    SHOWS(Text, txtItem)
    TAPS(Unlock)

    UIUnlockChest() { IsBack = false; }
    static void CheckReward(MainGameScene& scene) { scene.Show<UIUnlockChest>(); }
    void Show() override;

  private:
    ChestType type = ChestType::None;
};
