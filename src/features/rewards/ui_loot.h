#pragma once
// The reward popup: one request at a time, in the order in which they came. It only shows what the player has
// already; who gives it is app/screens/loot.h.
#include <deque>

#include "app/blocks/took.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UILoot : public UIView {
  public:
    SHOWS(RewardStrip, listItems)
    TAPS(Collect)
    Request<UILoot> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Fill() override;

  private:
    void Display();
    std::deque<UILootData> queue;  // the first one is on display
    Took appeared;                 // the one on display
};
