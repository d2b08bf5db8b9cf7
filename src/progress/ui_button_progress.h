#pragma once
// The buttons that lead to upgrades and to the next restaurant.
#include "app/hud/ui_button.h"

class UIButtonUpgrade : public UIButton {
  public:
    UIButtonUpgrade();
};

// The way to the next restaurant. Which of the two stands there is tuned from outside: one comes when the
// player can move on, the other earlier, with a bar that shows how far he is.
class UIButtonRenovate : public UIButton {
  public:
    UIButtonRenovate();
};
class UIButtonOpenRenovate : public UIButton {
  public:
    UIButtonOpenRenovate();
};
