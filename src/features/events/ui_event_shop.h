#pragma once
// Where more of an event's points come from, and more shovels.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/blocks/turning_pages.h"
#include "app/blocks/ui_event.h"
#include "app/blocks/ui_item.h"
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
    SHOWS(UICountdown, txtTime)  // until the next ad
    SHOWS(Text, txtAmount)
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

// For money, a few times.
class UIPackageEventItem : public Cell<PackageType> {
  public:
    SHOWS(RewardStrip, rewards)
    SHOWS(PriceButton, btnBuy)
    SHOWS(Object, objTick)

    void Set(const PackageType& type) override;
};

class UIEventShop : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Rows<UIEventOffer>, listExchanges)
    SHOWS(TurningPages<UIPackageEventItem>, bundles)
    Request<UIEventShop> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;

  private:
    void Refresh();
    void ShowPurse(bool value);
    EventShop Shop() const;
    ClosingTime closing;
};
class UIValentineShop : public Named<UIEventShop, SeasonGame{EventType::Valentine}> {};
class UIHollyJollyShop : public Named<UIEventShop, SeasonGame{EventType::Noel_New}> {};
class UIEasterShopCarrot : public Named<UIEventShop, SeasonGame{EventType::Easter}> {};
class UIHelloSummerShopWatermelon : public Named<UIEventShop, SeasonGame{EventType::HelloSummer}> {};
class UIMiniGameEasterShop : public Named<UIEventShop, SeasonGame{EventType::Easter, true}> {};
class UIMiniGameHelloSummerShop : public Named<UIEventShop, SeasonGame{EventType::HelloSummer, true}> {};
