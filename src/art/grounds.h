#pragma once
// The ground of houses that stand in the open, in pixels of their room: its figure lies under the tables.
#include "art/sketch.h"
#include "platform/drawing/painter.h"

bool DrawGround(Painter& painter, Rect area, const Sketch& ground);  // false: it is an ordinary floor
void DrawBlanket(Painter& painter, Vec2 centre, Color color);        // for a picnic
void DrawIsland(Painter& painter, Rect area,
                const Sketch& floor);  // a kitchen on it; the third colour: its edge
