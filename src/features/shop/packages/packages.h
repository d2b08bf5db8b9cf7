#pragma once
// Packages for real money: a laid table in a window, a card in the shop. Both are the same offer, and a new
// package needs no code; see package_offer.h.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_view.h"
#include "features/shop/packages/package_offer.h"

void OfferPackages();
void OpenOffer(const OnOffer& type);  // in its window

// The laid table with its price.
class UILaidTable : public Panel {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)  // on a plate: what lies there
    TAPS(Buy)

    void Set(OnOffer type, Callback<> newOver = {});  // `over`: its time has passed
    const PackageOffer& Offer() const { return offer; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;

  private:
    PackageOffer offer;
};

// Goes when one of its tables is sold, and when the time of the first has passed.
class UIPackageWindow : public UIView, public IPopup {
  public:
    SHOWS(Button, btnBeside, btnClose)
    TAPS(CloseBeside, Close)

  protected:
    void Init() override;
    virtual std::vector<UILaidTable*> Tables() const = 0;
    void Put(const std::vector<OnOffer>& types);

  private:
    void OnBought(const std::string& product);
};

class UIPackageItem : public UIPackageWindow {
  public:
    SHOWS(UILaidTable, table)
    Request<UIPackageItem> Asked;

  protected:
    void Fill() override { Put({Asked.Type}); }
    std::vector<UILaidTable*> Tables() const override { return {table.Get()}; }
};

class UIStarterPack2 : public UIPackageWindow {
  public:
    SHOWS(UILaidTable, big, small)

  protected:
    void Fill() override { Put({PackageType::StarterPackBig, PackageType::StarterPackSmall}); }
    std::vector<UILaidTable*> Tables() const override { return {big.Get(), small.Get()}; }
};

// In the shop. A tap shows the table.
class UIPackageCard : public Cell<OnOffer> {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)

    void Set(const OnOffer& newType) override;
    Vec2 Wanted(float width) override { return {width, 440}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}

  private:
    OnOffer type;
    PackageOffer offer;
};
