/*
 * Turns an object's place into pixels and back, by way of its parents. Of gives one object's step,
 * InAll chains these steps up to the scene or to a screen, and Back undoes one. Position and
 * SetPosition first try Upright, which needs no angles, and otherwise go through Placing.
 */
#include "platform/screen/placing.h"

#include "platform/drawing/visual.h"
#include "platform/world/scene_tree.h"

namespace {
Vec2 InPixels(const Object& object) {
    if (IsScreen(object)) return object.Place + CanvasSize / 2;
    return InCanvas(object) ? object.Place : object.Place * UnitPixels;
}
}  // namespace

bool IsScreen(const Object& object) {
    return object.Canvas && (!object.Parent() || object.Parent() == SceneTree::Get().Scene());
}

bool InCanvas(const Object& object) {
    for (const Object* above = object.Parent(); above; above = above->Parent())
        if (above->Canvas) return true;
    return false;
}

bool OnScreen(const Object& object) {
    for (const Object* at = &object; at; at = at->Parent())
        if (at->Canvas && IsScreen(*at)) return true;
    return false;
}

Placing Placing::Of(const Object& object) {
    Placing placing{InPixels(object), {object.Scale.x, 0}, {0, object.Scale.y}};
    if (object.Turn != 0) {
        float angle = object.Turn * Degree;
        Vec2 along{std::cos(angle), std::sin(angle)};
        placing.Across = along * object.Scale.x;
        placing.Down = Vec2{-along.y, along.x} * object.Scale.y;
    }
    return placing;
}

// The parent's placing stands on the left because the object's own is applied first. A screen ends
// the climb: its place already counts from the canvas corner.
Placing Placing::InAll(const Object& object) {
    Placing placing = Of(object);
    if (!object.Parent() || IsScreen(object)) return placing;
    return InAll(*object.Parent()) * placing;
}

// Inverts the two axes by Cramer's rule. With At {10, 0}, Across {2, 0} and Down {0, 4}, the point
// {14, 8} gives {4, 8}, area 8 and so {2, 2}.
Vec2 Placing::Back(Vec2 p) const {
    float area = Across.x * Down.y - Across.y * Down.x;
    if (area == 0) return {1e9f, 1e9f};
    p -= At;
    return Vec2{p.x * Down.y - p.y * Down.x, p.y * Across.x - p.x * Across.y} / area;
}

namespace {
// What stands in the world without being turned, as nearly all do that move: its parent's place and size.
struct Upright {
    Vec2 At, Size{1, 1};
    bool Holds = true;

    explicit Upright(const Object* object) {
        for (; object && Holds; object = object->Parent()) {
            Holds = !object->Canvas && object->Turn == 0;
            At = object->Place + At * object->Scale;
            Size = Size * object->Scale;
        }
    }
};
}  // namespace

Vec2 Object::Position() const {
    if (Upright upright(this); upright.Holds) return upright.At;
    Vec2 at = Placing::InAll(*this).At;
    return OnScreen(*this) ? Camera::ToWorld(at) : at / UnitPixels;
}

void Object::SetPosition(Vec2 world) {
    // A null parent leaves Upright at its identity. The size test keeps the division below from
    // meeting zero.
    if (Upright above(parent); above.Holds && !Canvas && above.Size.x * above.Size.y != 0) {
        Place = (world - above.At) / above.Size;
        return;
    }
    Vec2 at = OnScreen(*this) ? Camera::ToCanvas(world) : world * UnitPixels;
    if (parent && !IsScreen(*this)) at = Placing::InAll(*parent).Back(at);
    if (IsScreen(*this))
        Place = at - CanvasSize / 2;
    else
        Place = InCanvas(*this) ? at : at / UnitPixels;
}
