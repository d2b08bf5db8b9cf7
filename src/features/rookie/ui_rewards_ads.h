#pragma once
// Gifts for the ads that a player watches on a day.
#include "app/blocks/countdown.h"
#include "app/blocks/gift_pass.h"
#include "app/hud/ui_button.h"
#include "app/screens/ui_view.h"

// The gifts of a day. The first ones come soon.
class UIItemAds : public UIGiftPass {
    float FullAt(int point) const override;
};

// A number of videos; the gift for that many lies on it.
class UIItemAds2 : public Cell<int> {
  public:
    void Set(const int& newPoint) override { point = newPoint; }
    Vec2 Wanted(float width) override { return {width, 150}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return std::to_string(point); }

  private:
    int point = 0;
};

class UIRewardsAds : public UIView, public IPopup {
  public:
    SHOWS(UICountdown, txtDay)  // until all begins anew
    SHOWS(UIItemAds, rewards)
    SHOWS(Text, txtHint)
    SHOWS(Rows<UIItemAds2>, itemAds2)  // in one of its variants
    SHOWS(Button, btnClaim)
    TAPS(Claim)

    void Show() override;

  protected:
    void Init() override;
    void Fill() override;
};

class UIButtonRewardsAds : public UIButton {
  public:
    UIButtonRewardsAds();
};
