#pragma once
// What the shops of events are made of: a stall where somebody stands, and the goods below it.
#include <array>

#include "app/blocks/price_button.h"
#include "art/figures.h"

struct StallLook {
    Paint Accent;
    Color Top, Bottom;  // of the wall
    PersonLook Keeper;
    std::array<const char*, 4> Things;  // on the counter, from the left
};

class UIStall : public Widget {
  public:
    void Set(const StallLook& newLook) { look = &newLook; }
    Vec2 Wanted(float width) override { return {width, 300}; }
    void Draw(Painter& painter) override;

  private:
    const StallLook* look = nullptr;
};

struct StallGood {
    ::Deal Deal;                   // with a single reward
    std::function<void()> Change;  // notes that it is sold
    Callback<> Sold;
    bool Out = false;  // there is no more
};

class UIStallGood : public Cell<StallGood> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    SHOWS(PriceButton, btnBuy)
    SHOWS(Object, objTick)
    TAPS(OnClick)

    void Set(const StallGood& newGood) override;

  private:
    void Bought();
    const LootData& What() const { return good.Deal.Rewards.front(); }
    StallGood good;
};
