#pragma once
// The buttons that lead to upgrades and to the next restaurant.
#include "app/hud/ui_button.h"

class UIButtonUpgrade : public UIButton {
  public:
    UIButtonUpgrade();
};

class UIButtonOpenRenovate : public UIButton {
  public:
    UIButtonOpenRenovate();
};
