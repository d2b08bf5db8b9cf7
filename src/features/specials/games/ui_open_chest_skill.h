#pragma once
// The gift box that a skill has left: it shakes, opens, and shows what is in it.
#include "app/blocks/ui_currency.h"
#include "features/specials/games/ui_prize.h"

class ClipPlayer;
class GiftFigure;

class UIOpenChestSkill : public UIPrize {
  public:
    SHOWS(Button, btnOpen)  // the whole screen
    SHOWS(Text, txtHint)
    SHOWS(UICurrency, uiCurrency)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnTriple)
    TAPS(Open, Claim)
    Request<UIOpenChestSkill> Asked;

    void Back() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    Callback<> Closed() override { return std::exchange(Asked.Closed, {}); }

  private:
    void OnEvent(const std::string& name);
    void OnEnd(const std::string& clip);
    void Triple() { More(3); }
    Ref<GiftFigure> figure;
    Ref<ClipPlayer> clips;
    bool ready = false;  // the box takes a tap
    bool open = false;
};
