/*
 * Splits a smashing game between the eggs and their window: an egg keeps its reward, its state and
 * its drawing, while the window counts the hammers and decides whether a hit is valid. An egg only
 * reports its index through OnHit; the window answers with Find, if there is a reward, and then
 * Break.
 */
#pragma once
// Hopsel's eggs: as many as there are hammers can be smashed. What is in one is the player's at once.
#include "app/blocks/payout.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"
#include "platform/screen/widgets.h"

class UIMiniGameItemEgg : public Panel {
  public:
    TAPS(OnClick)
    Callback<int> OnHit;  // its index

    void SetData(std::optional<LootData> newReward);
    bool Broken() const { return broken; }
    Routine Break();
    void Find(const std::vector<LootData>& rewards) { found.Keep(rewards); }  // nobody sees it yet
    const std::optional<LootData>& Reward() const { return reward; }

    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    bool Empty() const override { return false; }
    Vec2 Wanted(float width) override { return {width, width * 1.15f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    std::optional<LootData> reward;
    Payout found;
    // Between broken and cracked the egg is drawn shaking under the hammer; after cracked, as an
    // open shell.
    bool broken = false, cracked = false;
    double hit = -1;
};

class UIMiniGameEasterEgg : public UIView, public IInTurn {
  public:
    SHOWS(Text, currencyTxt)
    SHOWS(List<UIMiniGameItemEgg>, grid)
    SHOWS(Button, btnClaim)
    TAPS(Claim)
    Request<UIMiniGameEasterEgg> Asked;

  protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void Hit(int egg);
    void ShowHammers();
    int hammers = 0;
};
