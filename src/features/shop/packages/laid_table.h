#pragma once
// The picture of a package, 960 wide: somebody serves, and every reward lies on a plate.
#include "features/shop/packages/package_offer.h"

constexpr Vec2 LaidTableSize{960, 816};
// From its upper left corner, so many seconds after it came.
void DrawLaidTable(Painter& painter, const PackageOffer& offer, double since);
// Where the plates stand, for so many of them.
Vec2 PlateAt(size_t plate, size_t count);
