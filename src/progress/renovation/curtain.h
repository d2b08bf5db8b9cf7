#pragma once
// The red curtain before a new restaurant, and all that is drawn on it. Places are those of the canvas.
#include "platform/drawing/painter.h"
#include "tables/player_view.h"

namespace Curtain {
// Open: 0 closed, 1 held back by golden cords, 2 gone; a little more or less while it swings.
void Draw(Painter& painter, float open);
// "Grand opening!". Risen: 0 large in the middle, 1 small on the upper edge.
void DrawTitle(Painter& painter, float size, float risen);
// The old restaurant, pinned to the curtain's lower left. Far: 1 as it fills the screen, 0 where it hangs.
void DrawMemory(Painter& painter, MapPlace map, float far);
// A plane flies between the flags of a country and the one before it; part: how far it has come.
void DrawFlight(Painter& painter, Vec2 from, Vec2 to, int zone, float part, float time);
}  // namespace Curtain
