#pragma once
// A piggy bank in the shop: its belly is of glass, and it grows with what is in it.
#include "features/shop/packages/package_offer.h"
#include "platform/drawing/painter.h"

class PiggyCard {
  public:
    // More than before: something falls in. Less: it has been opened, and bursts.
    void Set(float newFull);
    void Draw(Painter& painter, const PackageOffer& offer, Vec2 size) const;

  private:
    void DrawBurst(Painter& painter, const LootData& savings, Vec2 feet) const;
    float full = 0, before = 0;       // 0 to 1; before it was opened
    double filled = -9, opened = -9;  // real time
};
