#pragma once
// The upgrades of the map that are still to be had. Bought ones leave the list for good.
#include "app/blocks/took.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"
#include "progress/ui_piggy_upgrades.h"
#include "tables/upgrade_rows.h"

struct UpgradeData {
    int Upgrade;  // its position in the map's list
    int Title;    // drawn anew each time the map is entered
};

class UIUpgradeItem : public Cell<UpgradeData> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(Button, btnBuy, btnAd)
    TAPS(Buy, UpgradeWithAd)

    void Set(const UpgradeData& row) override;
    void DrawOver(Painter& painter) override;
    // Offers the same upgrade for diamonds, or for an ad.
    void SetGem(const UpgradeData& row, double diamonds);
    bool Sells(int which) const { return upgrade == which; }
    void SetPrice();  // the button tells whether the player can pay
    void ShowHand();

  private:
    void Describe(const UpgradeData& row);

    int upgrade = -1;
    bool saves = false;  // the upgrade saves time; it does not bring money
    CurrencyType type = CurrencyType::Coin;
    double price = 0;
};

// The next upgrade once more, for diamonds.
class UIUpgradeGem : public UIUpgradeItem {
  public:
    void Show(const UpgradeData& next);  // offered while its price in coins is out of reach
};

class UIUpgrades : public UIView, public IPopup {
  public:
    SHOWS(UIPiggyUpgrades, piggy)
    SHOWS(Text, txtNone)
    SHOWS(UIUpgradeGem, itemGem)
    SHOWS(Rows<UIUpgradeItem>, listUpgrades)
    TAPS(RaiseStation, OpenMap)

    void Show() override;
    // Gives the upgrade to the player. False: it was bought before.
    bool BuySuccess(int upgrade);

    Took Latest;

  protected:
    void Fill() override;
    void Init() override;
    void OnHide() override;

  private:
    void Teach();
    void UpdateGem();
    void OfferPiggyBank();
    void DropBought();
    Routine Leave(int upgrade);
    void OnChangeCurrency();
    std::vector<UpgradeData> data;
};

inline GameEvent<> evtUpgradeItemSuccess;  // an upgrade of the map was bought
inline GameEvent<> evtCloseUpgrades;       // the list was closed
