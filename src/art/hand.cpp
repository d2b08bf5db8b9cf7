#include "art/hand.h"

#include "platform/screen/theme.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

namespace {
constexpr float Width = 150, Lean = -24;
constexpr Vec2 Finger{-8, -68};  // its end in the glyph

// How far it is sunk, 0 to 1: it waits above, comes down fast and rises slowly.
float Sunk(float t) {
    if (t < 0.35f) return 0;
    if (t < 0.5f) return Eased(Ease::InQuad, (t - 0.35f) / 0.15f);
    if (t < 0.6f) return 1;
    return 1 - Eased(Ease::OutBack, (t - 0.6f) / 0.4f);
}
}  // namespace

void UIHand::Draw(Painter& painter) {
    float sunk = 1;
    if (how == HandType::Click) {
        auto t = static_cast<float>(std::fmod(Time::Real(), 1.1) / 1.1);
        sunk = Sunk(t);
        if (t > 0.5f) {  // the tap spreads
            float spread = (t - 0.5f) / 0.5f;
            Painter::Scope scope(painter, {}, Vec2{1, 1} * (0.3f + 0.7f * spread), 0, 1 - spread);
            painter.Fill({}, Shape::Arc(150, 12, 1, Theme::White));
        }
    }
    Painter::Scope scope(painter, Vec2{16, 34} * (1 - sunk), Vec2{1, 1} * (1.08f - 0.08f * sunk), Lean);
    painter.Glyph("👆", Vec2{} - Finger, Width);
}
