#pragma once
// The crew's hats, and how it runs with them.
#include <string>

#include "app/art/pen.h"
#include "platform/screen/theme.h"

// The middle of its lower edge.
void DrawCap(Painter& painter, Vec2 at, float width);
void DrawTopHat(Painter& painter, Vec2 at, float width);

struct Runner {
    std::string Head, Dish;
    Color Skin;
    Gradient Shirt{Theme::White};
    Color Legs, Apron{0, 0, 0, 0};
    float Hop = 0;
    bool Step = false;  // the other leg is in front
};
// To the right, with a dish; between the feet. `hat` is drawn on the head.
void DrawRunner(Painter& painter, const Runner& runner, Vec2 at, float size,
                void (*hat)(Painter& painter, Vec2 at, float width));
