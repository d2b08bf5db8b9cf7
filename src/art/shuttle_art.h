#pragma once
// What brings guests to the Moon; around the middle of its pad.
#include <string>

#include "platform/drawing/painter.h"

struct ShuttleLook {
    Color Stripe;
    float High = 0;    // above its pad
    float Landed = 1;  // 0: touches it just now
    bool Lamp = true;
    std::string Label{};
};
void DrawLandingPad(Painter& painter);
void DrawShuttle(Painter& painter, const ShuttleLook& look);
