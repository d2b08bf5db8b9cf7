#pragma once
// The buttons that lead to upgrades and to the next restaurant.
#include "app/blocks/took.h"
#include "app/hud/ui_button.h"

class UIButtonUpgrade : public UIButton {
  public:
    UIButtonUpgrade();

  protected:
    void OnCreate() override;

  private:
    void OnRaised() { raised.Now(); }
    Took raised;  // a station was raised: whoever buys levels learns nothing new meanwhile
};

// The way to the next restaurant. Which of the two stands there is tuned from outside: one comes when the
// player can move on, the other earlier, with a bar that shows the progress.
class UIButtonRenovate : public UIButton {
  public:
    UIButtonRenovate();
};
class UIButtonOpenRenovate : public UIButton {
  public:
    UIButtonOpenRenovate();
};
