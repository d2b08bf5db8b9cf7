#pragma once
// What the main screen offers for real money. One button has room for all of it.
#include "app/hud/ui_button.h"
#include "features/shop/packages/package_offer.h"

struct MachineData;

// One offer after the other: that of the day or for beginners, double profit, no more ads, those of events, a
// full piggy bank.
class UIButtonPackage : public UIButton {
  public:
    UIButtonPackage();
    void Look() override;

    static std::vector<OnOffer> Now();
    static bool IsNew(const OnOffer& offer);  // the player has not looked at the offer
    // The icon of an offer that was closed for the first time flies to where it can be found again.
    static void FlyThere(const OnOffer& offer);

  protected:
    void OnCreate() override;

  private:
    static OnOffer Next();
    OnOffer shown = PackageType::Daily;
    bool full = false;  // the piggy bank that it shows
    void OpenFirst();
};
// A box for those who travel, as long as the journey lasts.
class UIButtonOffer : public UIButton {
  public:
    UIButtonOffer();
};

// Two offers come by themselves in the fourth restaurant, each when a certain station has come so far.
class OfferOnTheWay : public Component {
  protected:
    void OnCreate() override;

  private:
    void OnUpgrade(const MachineData& station);
    void OnOpen(int dish);
    Routine OfferNoAds();
    bool profitShown = false;  // in this visit
};

// After an ad: offers the package without ads. False: it isn't its turn.
bool ShowPackageAfterAd();
// Shows an offer when the game is opened, once a day at most.
void CheckPackage(class MainGameScene& scene);
