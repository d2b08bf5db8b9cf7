#pragma once
// Nana Pim's game of pairs: two cards at a time, against the clock. A diamond counts when it is turned first.
#include "app/blocks/ui_currency.h"
#include "features/specials/games/flip_card.h"
#include "features/specials/games/ui_prize.h"

using UICardWoman = UIFlipCard;

struct DataMiniGame {
    int Id;               // of a dish; -1: a diamond
    bool isOpen = false;  // for good
};

class UIMiniGame : public UIView, public IInTurn {
  public:
    SHOWS(Text, txtTime)
    SHOWS(List<UICardWoman>, items)
    SHOWS(Text, txtHint)
    Request<UIMiniGame> Asked;

    void Back() override {}

  protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

  private:
    Routine Countdown();
    void Open(int card);
    Routine TurnBack(int first, int second);
    void Finish();
    Routine ShowAll();

    std::vector<DataMiniGame> cards;
    int late = -1;  // the first card of a pair
    int couples = 0;
    double diamonds = 0;
    bool locked = false;
    RoutineHandle countdown;
};

// What the pairs have won.
class UIMiniGameReward : public UIPrize {
  public:
    SHOWS(Text, txtDesc)
    SHOWS(UICurrency, currency, diamond)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnTriple)
    TAPS(Claim)
    Request<UIMiniGameReward> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    Callback<> Closed() override { return std::exchange(Asked.Closed, {}); }
    const char* LocationOfMore(const CurrencyData& prize) const override;

  private:
    void Triple() { More(3); }
};
