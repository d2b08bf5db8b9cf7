#pragma once
// While a guest of honour is here, a button on the main screen shows what the guest pays, and a ring around
// it how long the guest stays.
#include "app/hud/ui_button.h"
#include "core/enums.h"

class UIButtonVip : public UIButton {
  public:
    explicit UIButtonVip(TypeVip type);
    void Look() override;

  private:
    const TypeVip type;
};

template <TypeVip kind>
class UIButtonVipOf : public UIButtonVip {
  public:
    UIButtonVipOf() : UIButtonVip(kind) {}
};
using UIButtonVipMiner = UIButtonVipOf<TypeVip::Miner>;
using UIButtonVipRexmond = UIButtonVipOf<TypeVip::Rexmond>;
template <TypeVip kind>
using UIButtonVipEvent = UIButtonVipOf<kind>;
