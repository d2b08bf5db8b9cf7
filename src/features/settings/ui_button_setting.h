#pragma once
// The gear beside the currencies.
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"

class UIButtonSetting : public UIButton {
  public:
    UIButtonSetting();
};

// Diamonds for joining the community wait there.
class UINotiSetting : public UINoti {
  public:
    UINotiSetting();
};
