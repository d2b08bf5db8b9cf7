#pragma once
// The shop: one tall window whose sections sit one below the other, with a tab for each. Whoever opens it
// says which one is meant.
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_view.h"
#include "features/shop/money.h"
#include "features/shop/sections.h"

class UIShop : public UIView, public IPopup {
  public:
    SHOWS(Tabs, tabs)
    SHOWS(ScrollView, sc)
    SHOWS(UIPackage, packages)
    SHOWS(UIResource, resources)
    SHOWS(UIGem, gems)
    SHOWS(UIRecruitmentSeason, season)
    SHOWS(UIChests, chests)
    SHOWS(UIPiggyBank, piggy)
    SHOWS(UIBoosts, boosts)
    SHOWS(UIPremiumExclusive, premium)
    Request<UIShop> Asked;

    void SetStatus(ShopStatus status);

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    std::vector<ShopSection*> All() const;
    std::vector<ShopSection*> Sections() const;  // that offered something when it opened
    static float TopOf(const ScrollView& view, const ShopSection& section);
    int Seen() const;  // the tab of the section in sight
    void OnScroll();
    void OnTab(int tab);
    void OnBuyPackage(PackageType type);
    void Refresh();
    Routine Snap(ShopStatus status);
    RoutineHandle snapping;
    bool following = false;  // the tabs follow the list, not the list a tab
};

class UIButtonShop : public UIButton {
  public:
    UIButtonShop();
    void Look() override;
};
class UINotiShop : public UINoti {  // there is a key to use, or something free
  public:
    UINotiShop();
};
class UINotiShopEventUniverse : public UINoti {  // on a journey tickets are free now and then
  public:
    UINotiShopEventUniverse();
};

// Tells which special the season chests bring now, and for how long.
class UIButtonRecruitmentSeason : public UIButton {
  public:
    UIButtonRecruitmentSeason();
    void Look() override;
};
