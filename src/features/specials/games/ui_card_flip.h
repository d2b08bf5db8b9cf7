/*
 * Declares the window for a draw of one prize from three cards, with the flags that say when the
 * player may draw and when leave.
 */
#pragma once
// Kobo's cards: he shows three prizes, shuffles them and lets the player draw one.
#include "features/specials/games/flip_card.h"
#include "features/specials/games/ui_prize.h"

using UICardItem = UIFlipCard;

class UICardFlip : public UIPrize {
  public:
    SHOWS(Text, decsTxt)
    SHOWS(List<UICardItem>, items)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnAgain)
    TAPS(Claim)
    Request<UICardFlip> Asked;

    void Show() override;
    void Back() override;

  protected:
    void Init() override;
    // Emptying the request lets its callback be handed out just once.
    Callback<> Closed() override { return std::exchange(Asked.Closed, {}); }

  private:
    CurrencyData DrawPrize() const;
    void Deal();
    Routine Shuffle();
    void Open(int card);
    Routine Reveal(int card);
    void WatchAdToOpen();
    void SetText(const char* term);

    // Prize i belongs to card i, but only after Open has mixed them.
    std::vector<CurrencyData> dealt;
    bool mayDraw = false, again = false, over = false;
};
