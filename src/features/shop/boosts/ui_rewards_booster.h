#pragma once
// More profit for those who travel: once a day it is offered as soon as the other world is open.
#include "app/blocks/price_button.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/ui_view.h"

class MainGameScene;

class UIRewardsBooster : public UIView, public IPopup {
  public:
    static void CheckRewardsBooster(MainGameScene& scene);

    SHOWS(Image, imgIcon)
    SHOWS(Text, txtDesc)
    SHOWS(PriceButton, btnBuy, btnAds)

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;

  private:
    void Watched();
    void Bought();
};
