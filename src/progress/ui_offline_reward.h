#pragma once
// What the restaurant earned while the player was away. It is his when this opens; an ad brings as much
// again.
#include "app/blocks/payout.h"
#include "app/blocks/price_button.h"
#include "app/blocks/ui_currency.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "core/rewards.h"

class MainGameScene;

class UIOfflineReward : public UIView {
  public:
    static void CheckOffline(MainGameScene& scene);  // opens it when there is something
    static Request<UIOfflineReward> Earned();        // since he left; no coins when that was not long ago

    SHOWS(Text, txtTitle)
    SHOWS(Image, icon)
    SHOWS(Text, txtTime)
    SHOWS(UICurrency, uiCurrency)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnDouble)
    TAPS(Claim, Increase, NoAds)

    Request<UIOfflineReward> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnFrame() override;

  private:
    void Watched();
    CurrencyData currency;
    Payout payout;
};
