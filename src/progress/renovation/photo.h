#pragma once
// Pictures of whole restaurants. The one that runs is shown as it is, with its guests; of all others the game
// knows how they look with everything in its place. Sprite files name them: "house 0 3".
#include "platform/drawing/painter.h"
#include "tables/player_view.h"

namespace Photo {
// Keeps a picture of the restaurant that runs, for the time when it is gone.
void Take();
// Fills the whole canvas.
void Draw(Painter& painter, MapPlace map);
// A print on paper with the name below, as large as it hangs on a wall, around its centre.
void DrawPrint(Painter& painter, MapPlace map);
constexpr float PrintScale = 224 / 1080.f;  // of its picture

void Offer();  // to the sprite files; once, when the program starts
}  // namespace Photo
