#pragma once
// Where the profit comes from, and how long.
#include "app/blocks/countdown.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/ui_view.h"

ENUM(ProfitType, Boostx2, Boostx5, InviteHelperSpecial, Special, Equipment, DishCreative, BoostAds, X2Profit)

struct ProfitLine {
    ProfitType Type;
    double Value;  // a factor
    DateTime End;  // unset: it stays
};

class UIProfitItem : public Cell<ProfitLine> {
  public:
    SHOWS(Text, txtTitle, txtProfit)
    SHOWS(UICountdown, txtTime)
    void Set(const ProfitLine& line) override;
};

class UITotalBoostProfit : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTotal)
    SHOWS(Rows<UIProfitItem>, items)

    void Init() override;
    void Fill() override;

  private:
    void OnChangeStat(Stat stat);
};
