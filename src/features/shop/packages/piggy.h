#pragma once
// A piggy bank in the shop: its belly is of glass, and it grows with what is in it.
#include "features/shop/packages/package_offer.h"

// The whole card but its price.
void DrawPiggyCard(Painter& painter, const PackageOffer& offer, Vec2 size);
