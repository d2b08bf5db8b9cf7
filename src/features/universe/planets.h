#pragma once
// The way between home and another world, as it is seen during a journey: each world is a small planet.
#include "app/screens/requests/universes.h"
#include "platform/drawing/painter.h"

namespace Planets {
constexpr float Seconds = 2.8f;  // how long the way takes
void Load();                     // throws when their file is missing or damaged
void DrawWay(Painter& painter, const JourneyRequest& journey, float time);
std::string GoalOf(const JourneyRequest& journey);  // translated

// White clouds from both sides; open: 0 covers all, 1 none.
void DrawClouds(Painter& painter, float open);
}  // namespace Planets
