#pragma once
// One of the special staff: speed, skill, and what each star brings. From here the special is sent to work,
// or invited to help.
#include "app/blocks/figure.h"
#include "app/blocks/price_button.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"

ENUM(StatNormalType, Cooking, Order, Move, Working, Profit)

struct StatLine {
    StatNormalType Type;
    float Value;  // a part of 1
};

class UIStat : public Cell<StatLine> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtValue)

    void Set(const StatLine& line) override;
};

// How good a special is with so many stars.
class UIStatSpecial : public Rows<UIStat> {
  public:
    void Set(int id, int milestone, int star);
};

// What one star brings, bright once it is reached.
struct StarLine {
    int Special, Row;
    bool Lit;

    std::string Says() const;
};

class UIStarInfoSkill : public Cell<StarLine> {
  public:
    void Set(const StarLine& newLine) override { line = newLine; }
    ::Sort Sort() const override { return ::Sort::Row; }
    Vec2 Wanted(float width) override { return {width, 84}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return line.Says(); }

  private:
    StarLine line{};
};

class UIIntroduceSpecial : public UIView {
  public:
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, card)
    SHOWS(Text, txtRarity, txtNameSkill, txtDesc)
    SHOWS(UIStatSpecial, uiStats)
    SHOWS(Rows<UIStarInfoSkill>, dsc)
    SHOWS(Button, btnUse, btnUsed, btnInvite)
    SHOWS(PriceButton, btnInviteAd)
    TAPS(Use, Used, Invite)
    Request<UIIntroduceSpecial> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;

  private:
    void InviteSuccess();
};
