#pragma once
// What stands and hangs in a house, each drawn around the place where it touches the floor.
#include "art/sketch.h"
#include "platform/drawing/painter.h"

// A kind that is not known is a glyph, and its number its width.
void DrawThing(Painter& painter, const Sketch& thing);
void DrawStanding(Painter& painter, const Sketch& thing);  // the same, kept as an image
float WidthOf(const Sketch& thing);                        // that it takes on the floor

// The kitchen's counter. Colours: its top and front.
void DrawCounter(Painter& painter, Rect area, const Sketch& colors = {});
// A door's threshold in its middle: the opening, before which people walk, and the awning under which they
// do.
void DrawDoorway(Painter& painter);
void DrawDoorFront(Painter& painter, Color stripes, Color between);
void DrawOpenSign(Painter& painter, const std::string& sign);  // its centre
// The board with a house's name; its centre. Colours: the board and its border, the letters and their
// outline. Bulbs: lights around it; neon: it glows.
void DrawNameBoard(Painter& painter, const std::string& name, const Sketch& sign);
