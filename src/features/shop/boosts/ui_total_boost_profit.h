#pragma once
// What raises the profit, by how much, and for how long.
#include "app/blocks/countdown.h"
#include "app/blocks/show_time.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/ui_view.h"

ENUM(ProfitType, Boostx2, Boostx5, InviteHelperSpecial, Special, Equipment, DishCreative, BoostAds, X2Profit)

struct ProfitLine {
    ProfitType Type;
    double Value;  // a factor
    DateTime End;  // unset: it stays
};

// A line of the receipt.
class UIProfitItem : public Cell<ProfitLine> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtProfit)
    SHOWS(UICountdown, txtTime)
    void Set(const ProfitLine& line) override;
    Vec2 Wanted(float width) override { return {width, 92}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
};

// A till: its display says how often each dish is paid, its receipt what that is made of.
class UITill : public Widget {
  public:
    void Set(size_t newLines);
    void Begin() { age.Begin(); }  // the sum counts up, the bell rings, and the receipt rolls out
    float Counted() const { return age.Part(0.15f, 0.5f); }
    size_t Printed() const;  // lines of the receipt
    void Draw(Painter& painter) override;

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    void DrawTill(Painter& painter) const;
    void DrawReceipt(Painter& painter) const;
    float Rolled() const;  // lines, with a part of the next one
    size_t lines = 1;
    float high = 0;  // of the window
    ShowTime age;
};

class UITotalBoostProfit : public UIView, public IPopup {
  public:
    SHOWS(UITill, till)
    SHOWS(Text, txtTotal, txtNone)
    SHOWS(Rows<UIProfitItem>, items)

    void Init() override;
    void Fill() override;
    void OnFrame() override;

  protected:
    void OnShow() override;
};
