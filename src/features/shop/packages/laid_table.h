#pragma once
// The picture of a package, 960 wide: somebody serves, and every reward lies on a plate.
#include "features/shop/packages/package_offer.h"
#include "platform/world/object.h"

constexpr Vec2 LaidTableSize{960, 816};
void DrawLaidTable(Painter& painter, const PackageOffer& offer);  // from its upper left corner
// On a table that sells more profit: how much. Null for any other.
Object* BestValueAnimation(Object& table, const PackageOffer& offer);
// Where a plate stands on a table with `count` of them.
Vec2 PlateAt(size_t plate, size_t count);
