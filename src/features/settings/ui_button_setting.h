#pragma once
// The gear beside the currencies.
#include "app/hud/ui_button.h"

class UIButtonSetting : public UIButton {
  public:
    UIButtonSetting();
};
