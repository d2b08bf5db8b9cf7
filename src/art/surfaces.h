#pragma once
// Floors, walls and what closes a house: each kind by its name, in the colours of its sketch. All are drawn
// into areas of a room; keep them with Painter::Cached.
#include "art/sketch.h"
#include "platform/drawing/painter.h"

// Chequer, Planks, Mats or Diamond: two colours, and how large a piece is.
void DrawFloor(Painter& painter, Rect area, const Sketch& floor);
// Bricks, Planks, Tiles, Paper or Stone: the upper and the lower colour.
void DrawWall(Painter& painter, Rect area, const Sketch& wall);
// Stripes, Cloth, Roof or Vines over the whole kitchen: the awning's upper edge. The third colour of vines is
// that of their flowers; without it they bear grapes.
void DrawAwning(Painter& painter, float y, const Sketch& awning);
// Hedge, Pots, Rope, Bamboo, Lattice, Stone, Balusters or Platform, 90 high: what divides a house from its
// street.
void DrawFront(Painter& painter, float x, float w, float foot, const Sketch& front);
// The pavement and, below it, Cobbles, Road, Planks, Gravel or Rails: the colour of each.
void DrawStreet(Painter& painter, Rect area, const Sketch& street);
