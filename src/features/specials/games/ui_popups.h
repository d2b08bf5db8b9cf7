#pragma once
// What a skill says before it begins, and the coins that it has collected.
#include "app/blocks/figure.h"
#include "app/blocks/ui_currency.h"
#include "features/specials/games/ui_prize.h"

// Marenka comes forward; when this closes, she sings.
class UIPopupMarenka : public UIView, public IInTurn {
  public:
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, container)
    SHOWS(Text, txtRarity, txtDesc)
    SHOWS(Button, btnContinue)
    TAPS(Continue)
    Request<UIPopupMarenka> Asked;

    void Back() override;

  protected:
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    Routine Reveal();
    RoutineHandle revealing;
};

// Coins, and as many again for an ad.
class UISkillCoins : public UIPrize {
  public:
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, figure)
    SHOWS(Text, txtDesc)
    SHOWS(UICurrency, uiCurrency)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnDouble)
    TAPS(Claim)
    SkillCoins Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    Callback<> Closed() override { return std::exchange(Asked.Closed, {}); }

  private:
    void Double() { More(2); }
};

class UIPopupSkill : public UISkillCoins {};
class UIPopupSpider : public UISkillCoins {};
