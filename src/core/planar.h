#pragma once
// Directions and arcs in the plane. Angles are degrees, counter-clockwise from the right. For distances
// compare Vec2::LengthSquared with a squared radius.
#include <algorithm>
#include <cmath>

#include "platform/geometry.h"

namespace Planar {
inline Vec2 Direction(float degrees) {
    return {std::cos(degrees * Degree), std::sin(degrees * Degree)};
}
// From -180 to 180; 0 for no offset.
inline float AngleTo(Vec2 offset) {
    return std::atan2(offset.y, offset.x) / Degree;
}
// The larger component becomes 1 or -1, the other keeps its ratio to it. Offsets within 0.1 only grow tenfold
// on their smaller side; a component of 0 counts as negative.
inline Vec2 MaxNormalized(Vec2 offset) {
    float x = std::abs(offset.x), y = std::abs(offset.y), most = std::max(x, y);
    float factor = most > 0.1f ? 1 / most : 10;
    Vec2 sign{offset.x > 0 ? 1.f : -1.f, offset.y > 0 ? 1.f : -1.f};
    return sign * (x > y ? Vec2{1, y * factor} : Vec2{x * factor, 1});
}

// How far an arc has risen at t: nothing at 0 and from 1 on, `height` in the middle.
inline float Arc(float height, float t) {
    t = std::min(t, 1.f);
    return 4 * height * t * (1 - t);
}
inline Vec2 Between(Vec2 start, Vec2 end, float t) {
    return start + (end - start) * std::clamp(t, 0.f, 1.f);
}
// A point of the way from start to end on an arc that rises, or one that bulges to the right.
inline Vec2 ParabolaX(Vec2 start, Vec2 end, float height, float t) {
    return Between(start, end, t) + Vec2{0, Arc(height, t)};
}
inline Vec2 ParabolaY(Vec2 start, Vec2 end, float height, float t) {
    return Between(start, end, t) + Vec2{Arc(height, t), 0};
}
}  // namespace Planar
