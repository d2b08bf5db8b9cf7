#pragma once
// Where more of an event's points come from, and more shovels.
#include <array>

#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/blocks/show_time.h"
#include "app/blocks/ui_event.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/season.h"

struct SeasonOffer {
    const Season* At;
    EventShop Of;
    const EventShopEntity* Row;
};

class UIEventOffer : public Cell<SeasonOffer> {
  public:
    SHOWS(UICountdown, txtTime)  // until the next ad
    SHOWS(Text, txtAmount)
    SHOWS(PriceButton, btnBuy, btnWatch)
    TAPS(WatchAds, OnClick)

    void Set(const SeasonOffer& newOffer) override;
    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;

  private:
    bool Later() const;  // the next ad has to wait
    CurrencyData Points() const;
    void SetButtonAds();
    void Fly(PriceButton& from);
    void Watched();
    SeasonOffer row{};
};

// For money, a few times: a heap of the event's coin on a plate, and what comes with it.
class UIPackageEventItem : public Cell<PackageType> {
  public:
    SHOWS(PriceButton, btnBuy)

    void Set(const PackageType& type) override;
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    int Size = 0;  // few, many, a mountain
    Paint Accent;

  private:
    std::vector<LootData> rewards;
    bool left = false;
};

// An event's bundles side by side on one table. They take turns in standing out.
class UIPackageEvent : public Panel {
  public:
    SHOWS(UIPackageEventItem, few, many, most)
    void Set(const std::vector<PackageType>& bundles, const Paint& accent);
    void Begin() { age.Begin(); }  // heaps pop onto their plates, the smallest first

  protected:
    void OnFrame() override;

  private:
    ShowTime age;
    std::array<float, 3> sizes{1, 1, 1};
};

// The event's special serves behind the table.
class UIEventTable : public Widget {
  public:
    void Set(const Season& newSeason) { season = &newSeason; }
    void Draw(Painter& painter) override;

  private:
    void DrawTable(Painter& painter) const;
    const Season* season = nullptr;
};

class UIEventShop : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UIEventTable, table)
    SHOWS(UIPackageEvent, bundles)
    SHOWS(Rows<UIEventOffer>, listExchanges)
    Request<UIEventShop> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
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
