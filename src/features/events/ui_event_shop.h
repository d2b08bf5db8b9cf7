#pragma once
// Where more of an event's points come from, and more shovels.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/season.h"

struct SeasonOffer {
    EventShop Of;
    const EventShopEntity* Row;
};

class UIEventOffer : public Cell<SeasonOffer> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    SHOWS(UICountdown, txtTime)  // until the next ad
    SHOWS(PriceButton, btnBuy, btnWatch)
    TAPS(Watch, OnClick)

    void Set(const SeasonOffer& newOffer) override;

  private:
    CurrencyData Points() const;
    void UpdateUI();
    void Fly(PriceButton& from);
    void Watched();
    SeasonOffer row{};
};

class UIEventShop : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Rows<UIEventOffer>, listExchanges)
    Request<UIEventShop> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Fill() override;

  private:
    EventShop Shop() const;
};
