#pragma once
// What the main screen offers for real money.
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "features/shop/packages/package_offer.h"

// The offers whose time runs, one after the other.
class UIButtonPackage : public UIButton {
  public:
    UIButtonPackage();
    void Look() override;

  private:
    static std::vector<PackageType> Now();
    static PackageType Shown();
};
class UINotiPackage : public UINoti {  // one that he has not looked at
  public:
    UINotiPackage();
};

class UIButtonNoAds : public UIButton {
  public:
    UIButtonNoAds();
};
class UIButtonX2 : public UIButton {
  public:
    UIButtonX2();
};
class UIButtonPiggyBankNormal : public UIButton {  // at least half full
  public:
    UIButtonPiggyBankNormal();
    void Look() override;
};

// Once each time the game is opened.
void ShowPackageAtStart(class MainGameScene& scene);
