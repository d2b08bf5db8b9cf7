#pragma once
// What a guest of honour would give, and for what: a video.
#include "app/blocks/price_button.h"
#include "app/blocks/ui_currency.h"
#include "app/screens/requests/guests.h"
#include "app/screens/ui_view.h"

class UIRewards : public UIView, public IPopup {
  public:
    SHOWS(Text, titleTxt)
    SHOWS(Image, avatar)
    SHOWS(Text, contentTxt)
    SHOWS(UICurrency, currency, point)
    SHOWS(PriceButton, btnTake)
    SHOWS(Button, btnNoAds)
    TAPS(NoAds)
    Request<UIRewards> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;
};
