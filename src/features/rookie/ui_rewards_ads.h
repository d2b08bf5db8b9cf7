#pragma once
// Gifts for the ads that a player watches on a day.
#include "app/blocks/countdown.h"
#include "app/blocks/gift_pass.h"
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/newcomers.h"
#include "app/screens/ui_view.h"

class UIRewardsAds : public UIView, public IPopup {
  public:
    SHOWS(UICountdown, txtDay)  // until all begins anew
    SHOWS(UIGiftPass, rewards)
    SHOWS(Text, txtHint)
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
class UINotiRewardsAds : public UINoti {
  public:
    UINotiRewardsAds();
};
