#pragma once
// Pictures of whole restaurants. The one that runs is shown as it is, with its guests; of all others the game
// knows how they look with everything in its place. Sprite files name them: "house 0 3".
#include "platform/drawing/painter.h"
#include "tables/player_view.h"

namespace Photo {
// The restaurant that runs, from now on, also when it is gone.
void Take();
// The whole canvas.
void Draw(Painter& painter, MapPlace map);
// On paper with its name below, as large as it hangs on a wall; its centre.
void DrawPrint(Painter& painter, MapPlace map);
constexpr float PrintScale = 224 / 1080.f;  // of its picture

void Offer();  // to the sprite files; once, when the program starts
}  // namespace Photo
