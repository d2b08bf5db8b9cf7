#pragma once
// Where objects stand, in pixels: what visual.cpp, touches and Object::Position share.
#include "platform/world/object.h"

// Leads from the pixels around an object to those around another, or to the canvas.
struct Placing {
    Vec2 At, Across{1, 0}, Down{0, 1};

    // Places what lies around an object, in its parent's pixels.
    static Placing Of(const Object& object);
    // The same in pixels of the world, or of the canvas for what stands on a screen.
    static Placing InAll(const Object& object);

    Vec2 operator()(Vec2 p) const { return At + Across * p.x + Down * p.y; }
    Placing operator*(const Placing& inner) const {
        return {(*this)(inner.At), Across * inner.Across.x + Down * inner.Across.y,
                Across * inner.Down.x + Down * inner.Down.y};
    }
    Vec2 Back(Vec2 p) const;  // the other way round; far away when the object has no extent
};

// A unit of the world, in pixels; its heights go upwards.
constexpr Vec2 UnitPixels{100, -100};

bool IsScreen(const Object& object);  // a canvas at the top of a scene
bool InCanvas(const Object& object);  // measured in pixels
bool OnScreen(const Object& object);
