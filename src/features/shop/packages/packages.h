#pragma once
// Packages for real money: a laid table in a window, a card in the shop. Both are the same offer, and a new
// package needs no code; see package_offer.h.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/blocks/show_time.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_view.h"
#include "features/shop/packages/package_offer.h"
#include "features/shop/packages/piggy.h"

void OfferPackages();

// The laid table with its price.
class UILaidTable : public Panel {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)  // on a plate: what lies there

    float Full = 1;                                   // its size once it is open
    void Set(OnOffer type, Callback<> newOver = {});  // `over`: its time has passed
    void Open();                                      // swells, as all windows do; then the rewards come
    const PackageOffer& Offer() const { return offer; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;

  protected:
    void OnFrame() override;

  private:
    ShowTime age;
    PackageOffer offer;
    Ref<::Object> stamp;  // how much more profit it brings
};

// Which of several offers is shown, and the way to the others.
class UINavigation : public Widget {
  public:
    Callback<int> OnTurn;  // so many pages on
    void Set(const std::vector<OnOffer>& newPages, int newPage);
    void Draw(Painter& painter) override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;

  private:
    bool Has(int by) const { return page + by >= 0 && page + by < static_cast<int>(pages.size()); }
    std::vector<OnOffer> pages;
    int page = 0;
};

// One table, or two that belong together. The window closes when one of them is sold, and when the time of
// the first has passed.
class UIPackageItem : public UIView, public IPopup {
  public:
    SHOWS(UILaidTable, table, second)
    SHOWS(UINavigation, navigation)
    SHOWS(Button, btnBeside, btnClose)
    TAPS(CloseBeside, Close)
    Request<UIPackageItem> Asked;

    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;

  private:
    void Put(UILaidTable& where, const OnOffer& type);
    void Turn(int by);
    Routine TurnLater();
    void OnPurchaseRewardSuccess(const std::string& product);
    void OnNextDay();
    std::vector<OnOffer> pages;
    RoutineHandle turning;
};

class UIStarterPack : public Named<UIPackageItem, PackageType::StarterPack> {};
class UIStarterPack2 : public Named<UIPackageItem, PackageType::StarterPackBig> {};
class UIDailyPackage : public Named<UIPackageItem, PackageType::Daily> {};
class UIRemoveAllAdsPackage : public Named<UIPackageItem, PackageType::RemoveAllAds> {};
class UIX2Profit : public Named<UIPackageItem, PackageType::X2Profit> {};
class UIOfferLotto : public Named<UIPackageItem, PackageType::Lotto> {};
class UIOfferBlackFriday : public Named<UIPackageItem, PackageType::SmallBlackFriday> {};
class UIThanksGivingBundle : public Named<UIPackageItem, PackageType::ThanksGiving> {};

// Each journey has a piggy bank of its own.
class UIPiggyBank_Universe : public Named<UIPackageItem, PackageType::PiggyBank_Universe> {
  public:
    static bool IsMeant(const Request<Common>& request) {
        return request.Is(PackageType::PiggyBank_Universe) ||
               request.Is(PackageType::PiggyBank_UniverseSpecial);
    }
};

// A window for a kind of offer, as there are several specials and boxes: the request says which one.
template <class Self, class Kind>
class NamedKind : public UIPackageItem {
  public:
    using Common = UIPackageItem;
    static Request<Common> Asks(const Request<Self>& request) { return {request.Type}; }
    static bool IsMeant(const Request<Common>& request) { return std::holds_alternative<Kind>(request.Type); }
};
class UICharacterHelper : public NamedKind<UICharacterHelper, StaffOffer> {};
class UIOfferUniverse : public NamedKind<UIOfferUniverse, OfferType> {};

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
    PiggyCard piggy;
};
