#include "restaurant/people/lean_human.h"

#include "platform/screen/placing.h"
#include "platform/world/roster.h"
#include "restaurant/people/human.h"

namespace {
Roster<DropTarget> targets;
}

void DropTarget::OnEnable() {
    targets.Add(this);
}
void DropTarget::OnDisable() {
    targets.Remove(this);
}

DropTarget* DropTarget::At(Vec2 position, const Object& dropped) {
    DropTarget* found = nullptr;
    float nearest = 1e9f;
    targets.Each([&](DropTarget& target) {
        const Object& host = target.Host();
        Vec2 offset = host.Position() - position;
        // As near as one figure covers any part of the other: whoever holds a head lets the feet hang lower.
        Vec2 reach{std::max(host.Size.x / 200, 1.f), std::max(host.Size.y / 200, 1.8f)};
        if (&host == &dropped || std::abs(offset.x) > reach.x || std::abs(offset.y) > reach.y) return;
        if (offset.LengthSquared() < nearest) nearest = offset.LengthSquared(), found = &target;
    });
    return found;
}

void LeanHuman::EnableDrop(bool on) {
    auto* target = Host().Get<DropTarget>();
    if (on && !target) Host().Add<DropTarget>();
    if (!on && target) Host().Remove(target);
}

bool LeanHuman::Contains(Vec2 at) const {
    return select && human.Cl.Enabled() && Rect::Around({0, -95}, {120, 200}).Contains(at);
}

void LeanHuman::OnPress(Vec2 at) {
    if (drag) PostPress::OnPress(at);  // else the finger may be about to move the picture
    OnSelect();
}

void LeanHuman::OnDrag(Vec2 by) {
    if (drag) Host().SetPosition(Host().Position() + by / UnitPixels / Camera::Zoom());
}

void LeanHuman::OnTap() {
    bool before = std::exchange(select, false);
    if (Touchable* below = Touch::At(Touch::Where())) below->OnTap();  // who may pass it on in turn
    select = before;
}

void LeanHuman::OnRelease(Vec2 at) {
    PostPress::OnRelease(at);
    if (!dropable) return;
    if (DropTarget* target = DropTarget::At(Host().Position(), Host()))
        OnDrop(target->Host());
    else
        OnDropFailure();
}
