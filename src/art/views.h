#pragma once
// What lies behind a house, and the one thing there that moves: in canvas units, from back to front. Numbers
// begin with the place, its foot.
#include "art/sketch.h"
#include "platform/drawing/painter.h"

void DrawView(Painter& painter, const Sketch& view);
// Where it is at this moment, in seconds.
void DrawLife(Painter& painter, const Sketch& life, float time);
// 0 to 1: how much the tables tremble while it passes.
float TremorOf(const Sketch& life, float time);
// 0 to 1: how high all guests hop, as a clock strikes.
float HopOf(const Sketch& life, float time);
