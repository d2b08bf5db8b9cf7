#pragma once
// What several pictures of the other worlds share.
#include "art/pen.h"

// A part of an oval, from one angle to another in half turns.
void DrawBend(Pen& pen, Vec2 centre, Vec2 radius, float from, float to, float thick, Color color);
void DrawSnow(Pen& pen, float x, float y, float w, float size = 1);  // hangs over an edge
void DrawCane(Pen& pen, Vec2 from, Vec2 to, float thick = 16);
void DrawBulbs(Pen& pen, float from, float to, float y, float sag, int count);  // coloured, on a line
void DrawCandle(Pen& pen, float x, float y, float size = 1);
void DrawMist(Pen& pen, float y, int seed, Color color, float strength);
