#pragma once
// Boosts of the profit, and coins at once. They are paid with a token of their own, if the player has one, or
// with diamonds; in the shop and beside the chef's hat.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "core/game_event.h"
#include "core/rewards.h"

void OfferBoosts();

inline GameEvent<CurrencyType> evtBuyBoost;

// In the shop: coins, or a boost, which is called like its token.
class UIBoostItem : public Cell<CurrencyType> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(UICountdown, txtTimeBoost)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)

    void Set(const CurrencyType& newType) override;
    static CurrencyData PileOfCoins();

  protected:
    void OnCreate() override;
    virtual void Book(Deal& deal) const;  // for diamonds

  private:
    void OnChangeStat(Stat stat);
    void BuySuccessBoost();
    void BuySuccessJackPot();
    void ShowEffect();
    CurrencyType type{};
    double coins = 0;  // that it brings at once
};

// Beside the chef's hat, where the jackpot is sold, too.
class UIOperationItem : public UIBoostItem {
  protected:
    void Book(Deal&) const override {}
};
