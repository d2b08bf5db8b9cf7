#pragma once
// What the shop sells for real money.
#include "app/blocks/price_button.h"
#include "app/blocks/turning_pages.h"
#include "app/blocks/ui_currency.h"
#include "app/hud/ui_button.h"
#include "app/screens/ui_view.h"
#include "features/shop/packages/packages.h"
#include "features/shop/shop_section.h"
#include "tables/shop_tables.h"

// Packages, one a page.
class UIPackage : public ShopSection {
  public:
    UIPackage() : ShopSection(ShopStatus::Package) {}
    SHOWS(TurningPages<UIPackageCard>, sc)

    const char* Title() const override { return "Offers"; }
    bool Offers() const override;
    void Fill() override;
};

// What the player has saved with every upgrade.
class UIPiggyBank : public ShopSection {
  public:
    UIPiggyBank() : ShopSection(ShopStatus::PiggyBank) {}
    SHOWS(TurningPages<UIPackageCard>, sc)

    const char* Title() const override { return "Savings"; }
    bool Offers() const override;
    void Fill() override;
};

class UIGemItem : public Cell<GemEntity> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtQuantity)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)  // what they are good for

    void Set(const GemEntity& gem) override;
};

class UIGem : public ShopSection {
  public:
    UIGem() : ShopSection(ShopStatus::Gem) {}
    SHOWS(Rows<UIGemItem>, items)

    const char* Title() const override { return "Diamonds"; }
    const char* Icon() const override { return "💎"; }
    bool Offers() const override { return true; }
    void Fill() override;
};

// One of the gifts of the day for those who have bought ads away.
struct PremiumGift {
    int Id;
};
class UIItemPremiumExclusive : public Cell<PremiumGift> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    SHOWS(Object, objLock, objComplete)

    void Set(const PremiumGift& gift) override;
};

class UIPremiumExclusive : public ShopSection {
  public:
    UIPremiumExclusive() : ShopSection(ShopStatus::PremiumExclusive) {}
    static bool IsLeft();  // one of today
    SHOWS(Text, txtDesc)
    SHOWS(Rows<UIItemPremiumExclusive>, items)
    SHOWS(UICountdown, timeText)
    TAPS(Claim, Get)

    const char* Title() const override { return "Gifts"; }
    const char* Icon() const override { return "🎁"; }
    bool Offers() const override;
    void Fill() override;

  protected:
    void OnCreate() override;
};

// The next of these gifts alone. Its button comes up for a moment now and then.
class UIRewardNoads : public UIView, public IPopup {
  public:
    SHOWS(Text, txtDesc)
    SHOWS(UICurrency, currency)
    SHOWS(Button, btnReceive)
    TAPS(Receive)

  protected:
    void Init() override;
    void Fill() override;
};
class UIButtonAdsPremium : public UIButton {
  public:
    UIButtonAdsPremium();

  protected:
    void OnCreate() override;

  private:
    Routine Cycle();
    float Part() const;
    double ends = 0;  // real time when it goes
};

// Offers the smallest pack to a player who lacks diamonds, and leads to all others.
class UIPopupGem1 : public UIView, public IPopup {
  public:
    SHOWS(Image, imgGem)
    SHOWS(Text, txtGem)
    SHOWS(PriceButton, btnBuy)
    TAPS(GotoShop, ShowInformation)

  protected:
    void Init() override;
    void Fill() override;
};
