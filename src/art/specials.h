#pragma once
// The special staff, each with a face, clothes and something in the hand, on cards and at work alike. In
// pixels around the middle of the feet.
#include "platform/drawing/painter.h"

struct Movement;
struct Pose;

constexpr int SpecialLooks = 24;
void DrawSpecial(Painter& painter, int id, const Pose& pose, const Movement& now);
// The shadow of a special whom the player does not have.
void DrawSpecialShadow(Painter& painter, int id, float alpha = 0.42f);
