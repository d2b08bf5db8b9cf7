#pragma once
// What the camera shows, and where in the world a point of the picture lies.
#include "platform/drawing/visual.h"

namespace foundation {
inline Vec2 GUIPositionToWorldPosition(Vec2 position) {
    return Camera::ToWorld(position);
}
inline Vec2 GUIDeltaToWorldDelta(Vec2 delta) {
    return Camera::ToWorld(delta) - Camera::ToWorld({});
}
inline bool IsPointVisible(Vec2 world) {
    return Camera::Sees(world);
}
// A visible part of it is enough.
inline bool IsObjectVisible(const Object& object) {
    const Rect area = CanvasArea(object);
    return area.x < CanvasSize.x && area.y < CanvasSize.y && area.x + area.w > 0 && area.y + area.h > 0;
}
inline Rect OrthographicVisibleRect() {
    return Rect::Around(Camera::Position, Vec2{CanvasSize.x / CanvasSize.y, 1} * (2 * Camera::HalfHeight));
}
}  // namespace foundation
