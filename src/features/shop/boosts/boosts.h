#pragma once
// Boosts of the profit, and coins at once. They are paid with a token of their own, if the player has one, or
// with diamonds; in the shop and beside the chef's hat.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "core/game_event.h"
#include "core/rewards.h"

void OfferBoosts();

ENUM(BoostGood, Coins, BoosterX2, BoosterX5, JackPot)

inline GameEvent<BoostGood> evtBuyBoost;

struct BoostOffer {
    BoostGood Good;
    bool InShop = false;  // else beside the chef's hat
};

class UIBoostItem : public Cell<BoostOffer> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(UICountdown, txtTimeBoost)
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)

    void Set(const BoostOffer& newOffer) override;
    static CurrencyData PileOfCoins();

  protected:
    void OnCreate() override;

  private:
    void OnChangeStat(Stat stat);
    void Buy();
    void Bought();
    BoostOffer offer{};
    double coins = 0;  // that it brings at once
};
