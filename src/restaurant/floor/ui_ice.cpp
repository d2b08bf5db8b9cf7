/*
 * Lays frost over the screen when Glacia's skill starts and thaws it when the skill stops. The two
 * events only set a flag and a start time, from which Draw works out the opacity.
 */
#include "restaurant/floor/ui_ice.h"

#include "core/observer.h"
#include "core/specials.h"
#include "platform/world/time.h"

namespace {
constexpr double length = 2;  // seconds of a change
}  // namespace

void UIIce::OnCreate() {
    RegisterListener<EventID::PlaySkill>({this, &UIIce::OnPlaySkill});
    RegisterListener<EventID::StopSkill>({this, &UIIce::OnStopSkill});
}

void UIIce::OnPlaySkill(int special) {
    if (special == SpecialStaff::Glacia) Enable();
}
void UIIce::OnStopSkill(int special) {
    if (special == SpecialStaff::Glacia) Disable();
}

// Grows past 1 once the change is over, so callers cap it.
float UIIce::Age() const {
    return static_cast<float>((Time::Now() - since) / length);
}

void UIIce::Enable() {
    if (Age() < 1 || frozen) return;
    frozen = true;
    since = Time::Now();
}

void UIIce::Disable() {
    if (!frozen) return;
    frozen = false;
    // Stopped 0.5 s into freezing, the age is 0.25 and so is the ice. The start moves 1.5 s back,
    // the age becomes 0.75, and the ice, now 1 - 0.75, stays at 0.25.
    since = Time::Now() - length * (1 - std::min(Age(), 1.f));  // from where the change stands
}

void UIIce::Draw(Painter& painter) {
    float part = std::min(Age(), 1.f);
    float ice = frozen ? part : 1 - part;
    if (ice <= 0) return;
    Painter::Scope faded(painter, {0, 0}, {1, 1}, 0, ice);
    painter.Fill(
        {0, 0},
        Shape::Box(CanvasSize, 0, Color::Hex(0xCFEFFF, 0.18f)).WithBorder(36, Color::Hex(0xE8F8FF, 0.7f)));
    for (float x : {-1.f, 1.f})
        for (float y : {-1.f, 1.f}) painter.Glyph("❄️", {x * 460, y * 880}, 130);
}
