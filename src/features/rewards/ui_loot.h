#pragma once
// The reward popup: one request at a time, in the order in which they came. It only shows what the player has
// already; who gives it is app/screens/loot.h.
#include <deque>

#include "app/blocks/took.h"
#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

// One or two rewards are shown larger.
class LootStrip : public RewardStrip {
  public:
    Vec2 Wanted(float width) override;
    void Resize(Vec2 size) override;

  private:
    float Zoom() const;
};

class UILoot : public UIView {
  public:
    SHOWS(Text, txtHint)
    SHOWS(LootStrip, listItems)
    TAPS(Collect)
    Request<UILoot> Asked;

    void Show() override;

  protected:
    void Fill() override;
    void OnHide() override;

  private:
    struct OnItsWay {
        Ref<UIFixItem> Slot;
        double Amount;
    };
    struct Shown : UILootData {
        std::vector<OnItsWay> Held;  // the purse counts it when it flies there
    };
    void Display();
    void Fly(const Shown& shown);
    std::deque<Shown> queue;  // the first one is on display
    Took appeared;            // the one on display
};
