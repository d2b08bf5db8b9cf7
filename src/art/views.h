#pragma once
// What lies behind a house, and the one thing there that moves: in canvas units, from back to front. Numbers
// begin with the place, its foot.
#include "art/sketch.h"
#include "platform/drawing/painter.h"

void DrawView(Painter& painter, const Sketch& view);
// Draws what moves in a view as it is after so many seconds.
void DrawLife(Painter& painter, const Sketch& life, float time);
// 0 to 1: how much the tables tremble while it passes.
float TremorOf(const Sketch& life, float time);
// 0 to 1: how high all guests hop, as a clock strikes.
float HopOf(const Sketch& life, float time);
