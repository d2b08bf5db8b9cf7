#pragma once
// The crew's hats, and how it runs with them.
#include <string>

#include "art/pen.h"
#include "platform/screen/theme.h"

// `at` is the middle of its lower edge.
using Hat = void (*)(Painter& painter, Vec2 at, float width);
void DrawCap(Painter& painter, Vec2 at, float width);
void DrawTopHat(Painter& painter, Vec2 at, float width);

// On somebody who works: one image, as heads are turned all the time.
void DrawWorn(Painter& painter, Hat hat, Vec2 at);

struct Runner {
    std::string Head, Dish;
    Gradient Shirt{Theme::White};
    Color Legs, Apron{0, 0, 0, 0};
    float Hop = 0;
    float HatFalls = 0, HatSquashed = 0;  // how far it is above the head; a part of its height
    bool Step = false;                    // the other leg is in front
};
// Runs to the right, with a dish; `at` is between the feet. `hat` is drawn on the head.
void DrawRunner(Painter& painter, const Runner& runner, Vec2 at, float size, Hat hat);
