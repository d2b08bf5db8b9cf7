#pragma once
// While a guest of honour is here, a button on the main screen stands for him, with the time that he stays.
#include "app/hud/ui_button.h"
#include "core/enums.h"

class UIButtonVip : public UIButton {
  public:
    explicit UIButtonVip(TypeVip type);
};

template <TypeVip type>
class UIButtonVipOf : public UIButtonVip {
  public:
    UIButtonVipOf() : UIButtonVip(type) {}
};
