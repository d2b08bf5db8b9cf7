#pragma once
// The way to chests and to what they hold.
#include "app/hud/ui_button.h"

// A wooden chest: free every few hours, else for a key or an ad. Away while there is none to be had.
class UIButtonFreeChest : public UIButton {
  public:
    UIButtonFreeChest();

  protected:
    void OnClick() override;

  private:
    void Open();
};

// The equipment.
class UIButtonCollection : public UIButton {
  public:
    UIButtonCollection();
};
