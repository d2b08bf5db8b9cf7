#pragma once
// A window with a prize that a skill has won. The prize is the player's as soon as the window shows it and
// however it closes; an ad may bring it twice more. When it has closed, the skill goes on.
#include "app/blocks/payout.h"
#include "app/blocks/price_button.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"

class UIPrize : public UIView, public IInTurn {
  public:
    // Tuned from outside: an ad can multiply prizes; or the window closes by itself, where it can.
    static bool OffersAds();
    static bool GoesOn();

  protected:
    void OnHide() override;
    void Begin(int newSpecial);
    void Win(const CurrencyData& prize, bool ad = false);
    void More(int times);  // once, after an ad: so many times as much in all
    virtual Callback<> Closed() = 0;
    virtual const char* LocationOfMore(const CurrencyData&) const { return "Ads_SkillSpecial"; }
    Ref<::Object> source;  // where the prize flies from; none: the middle of the screen

  private:
    void Give(const CurrencyData& prize, const char* location);
    int special = 0;
    std::vector<CurrencyData> won;
    Payout payout;
};
