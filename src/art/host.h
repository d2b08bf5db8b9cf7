#pragma once
// What windows with a scene share: somebody who serves, and the wall behind.
#include <array>
#include <string>

#include "art/limbs.h"
#include "art/pen.h"

// Arms up: hands relative to the feet. One of them hangs when it has no place.
struct Host {
    std::string Head;
    Gradient Shirt{Theme::White};
    std::array<Vec2, 2> Hands{};
    bool Tie = false;
    Color Apron{0, 0, 0, 0};
};
Host HostOf(const std::string& head);  // a cook, a waiter or a guest, by the glyph
void DrawHost(Painter& painter, const Host& host, Vec2 feet, float size);

void DrawRays(Pen& pen, Vec2 middle, float length);
void DrawWorktop(Pen& pen, float top, float bottom);  // a counter, across such a window
void DrawGarland(Pen& pen);                           // of flags, below the upper edge of a window 960 wide
