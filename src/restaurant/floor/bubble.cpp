/*
 * Bubbles and kept-clear areas enter two rosters when enabled and leave them when disabled, so the
 * overlap tests see just those present. The tests run in canvas pixels, and another bubble without
 * room is passed over.
 */
#include "restaurant/floor/bubble.h"

#include "platform/screen/placing.h"
#include "platform/world/roster.h"
#include "platform/world/time.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/human.h"

namespace {
Roster<Bubble> bubbles;
Roster<KeptClear> clear;

bool Overlap(const Rect& a, const Rect& b) {
    // The comparisons are strict: rectangles that only share an edge do not overlap.
    return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}
}  // namespace

void KeptClear::OnEnable() {
    clear.Add(this);
}
void KeptClear::OnDisable() {
    clear.Remove(this);
}
Rect KeptClear::OnCanvas() const {
    Vec2 place = CanvasPlace(Host());
    float zoom = Camera::Zoom();
    return {place.x + area.x * zoom, place.y + area.y * zoom, area.w * zoom, area.h * zoom};
}

void Bubble::Enabling() {
    bubbles.Add(this);
}
void Bubble::Disabled() {
    bubbles.Remove(this);
}

void Bubble::Grow() {
    since = Time::Now();
}

float Bubble::Size() const {
    auto age = static_cast<float>(Time::Now() - since);
    // Grows to 1.1 in 0.15 seconds, then shrinks by 2 a second and stays at 1 from 0.2 seconds on;
    // at 0.075 it is 0.55.
    return age < 0.15f ? age / 0.15f * 1.1f : std::max(1.f, 1.1f - (age - 0.15f) * 2);
}

Rect Bubble::Area() const {
    Vec2 room = Room() * Camera::Zoom();
    return Rect::Around(CanvasPlace(Host()) - Vec2{0, room.y / 2}, room);
}

float Bubble::RiseOver(Vec2 at, Vec2 size) {
    const float zoom = Camera::Zoom();
    const Rect area = Rect::Around(Camera::ToCanvas(at), size * zoom);
    float foot = area.y + area.h;
    bubbles.Each([&](const Bubble& other) {
        if (other.Room().x > 0 && Overlap(area, other.Area())) foot = std::min(foot, other.Area().y);
    });
    // With the area from 100 to 140 and the highest overlapped bubble starting at 120, foot is 120
    // and the rise is -20 canvas pixels, then converted to world units.
    return (foot - area.y - area.h) / zoom / UnitPixels.y;
}

bool Bubble::Covers() const {
    Rect area = Area();
    bool covers = false;
    bubbles.Each([&](const Bubble& other) {
        covers |= &other != this && other.Room().x > 0 && Overlap(area, other.Area());
    });
    clear.Each([&](const KeptClear& other) { covers |= Overlap(area, other.OnCanvas()); });
    constexpr Vec2 face{64, 64};
    for (const Human* human : Registry::Humans.Values())
        covers |= Overlap(area, Rect::Around(CanvasPlace(human->Host()) - Vec2{0, 130}, face));
    return covers;
}
