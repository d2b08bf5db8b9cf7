/*
 * Paints somebody who serves, and scenery: rays, a counter and a garland. HostOf picks clothes and
 * hands by the head's glyph, and DrawHost lays body, apron, arms and head over each other in that
 * order. The scenery keeps no state and takes its sizes from the caller or from fixed pixels.
 */
#include "art/host.h"

#include <cmath>

#include "platform/screen/theme.h"

void DrawHost(Painter& painter, const Host& host, Vec2 feet, float size) {
    Painter::Scope place(painter, feet, {size, size});
    Pen pen(painter);
    pen.Box(-41, -98, 82, 110, host.Shirt, 26);
    if (host.Tie) pen.Box(-15, -96, 30, 56, Theme::White, 10);
    if (host.Apron.a > 0) {
        pen.Box(-27, -62, 54, 60, host.Apron, 12);
        pen.Box(-38, -66, 76, 10, host.Apron, 5);
    }
    for (int i = 0; i < 2; i++) {
        const float side = i == 0 ? -1 : 1;
        if (side > 0 && host.Head.ends_with("🍳")) continue;  // the face comes with a hand that holds a pan
        const Vec2 hand = host.Hands[static_cast<size_t>(i)];
        // Only a hand above the feet counts as raised. The default {0, 0} does not, so that arm
        // hangs at the side.
        const bool up = hand.y < 0;
        const Vec2 wrist = up ? hand : Vec2{side * 50, -42};
        pen.Line(side * (up ? 36 : 42), -80, wrist.x, wrist.y, 21, host.Shirt.Bottom);
        pen.Disc(wrist.x + side * 2, wrist.y + (up ? -8 : 8), 12, SkinOf(host.Head));
    }
    painter.Glyph(host.Head, {0, -126}, 118);
}

Host HostOf(const std::string& head) {
    if (head.ends_with("🍳"))
        return {.Head = head, .Shirt = {Theme::White, Color::Hex(0xDFE6EA)}, .Hands = {Vec2{-88, -96}}};
    if (head.starts_with("🤵"))
        return {.Head = head,
                .Shirt = {Color::Hex(0x3A3A46), Color::Hex(0x2B2B35)},
                .Hands = {Vec2{}, Vec2{82, -112}},
                .Tie = true,
                .Apron = Theme::Orange.Bottom};
    return {.Head = head,
            .Shirt = {Theme::Orange.Top, Theme::Orange.Bottom},
            .Hands = {Vec2{-66, -120}, Vec2{66, -120}},
            .Apron = Theme::Panel};
}

void DrawRays(Pen& pen, Vec2 middle, float length) {
    for (int i = 0; i < 18; i++) {
        // Eighteen rays 20 degrees apart fill the circle, from 5 degrees on. They begin 60 from
        // the middle, so a length below that would turn them inwards.
        const float turn = (static_cast<float>(i) * 20 + 5) * Pi / 180;
        const Vec2 way{std::cos(turn), std::sin(turn)};
        pen.Line(middle.x + way.x * 60, middle.y + way.y * 60, middle.x + way.x * length,
                 middle.y + way.y * length, 62, Theme::White.Faded(0.1f));
    }
}

void DrawWorktop(Pen& pen, float top, float bottom) {
    constexpr Color wood = Color::Hex(0xC97F48);
    pen.Box(8, top + 20, 944, bottom - top - 20, {wood, Color::Hex(0xA8602F)}, 48);
    // Squares off the upper corners, which the box before has rounded by 48; only the lower ones
    // stay round.
    pen.Box(8, top + 20, 944, 60, wood);
    for (float x = 120; x < 900; x += 120)
        pen.Box(x, top + 58, 5, bottom - top - 58, Color::Hex(0x7F4526, 0.5f));
    pen.Box(-20, top + 6, 1000, 46, Color::Hex(0x9C6A3C), 18);
    pen.Box(-20, top, 1000, 44, {Color::Hex(0xFFEBC9), Color::Hex(0xF2CF98)}, 18);
}

void DrawGarland(Pen& pen) {
    constexpr std::array flags{Color::Hex(0xFF7A6E), Color::Hex(0xFFD447), Theme::White,
                               Color::Hex(0x7ED04B)};
    // 0.785 is about a quarter of Pi, so the line is back at its height at every fourth flag and
    // hangs 34 lower midway: hang(0) = 0, hang(2) = 34, hang(4) is about 0.
    auto hang = [](float i) { return std::abs(std::sin(i * 0.785f)) * 34; };
    for (float i = 0; i < 16; i++)
        pen.Line(20 + i * 62, 40 + hang(i), 82 + i * 62, 40 + hang(i + 1), 5, Theme::Ink.Faded(0.5f));
    for (int i = 0; i < 16; i++) {
        const auto at = static_cast<float>(i);
        pen.Box(6 + at * 62, 46 + hang(at), 34, 44, flags[static_cast<size_t>(i % 4)], 8);
    }
}
