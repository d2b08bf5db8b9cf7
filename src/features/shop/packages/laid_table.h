#pragma once
// The picture of a package, 960 wide: somebody serves, and every reward lies on a plate.
#include "app/blocks/show_time.h"
#include "features/shop/packages/package_offer.h"
#include "platform/world/object.h"

constexpr Vec2 LaidTableSize{960, 816};
// From its upper left corner. `age`: since it was laid, as the rewards pop onto their plates.
void DrawLaidTable(Painter& painter, const PackageOffer& offer, const ShowTime& age);
// On a table that sells more profit: how much. Null for any other.
Object* BestValueAnimation(Object& table, const PackageOffer& offer);
// Where a plate stands on a table with `count` of them.
Vec2 PlateAt(size_t plate, size_t count);
