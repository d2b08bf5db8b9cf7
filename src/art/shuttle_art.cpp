/*
 * Draws the landing pad and a shuttle that stands, flies or is just touching down. DrawShuttle
 * works from back to front: shadow and dust stay on the pad, then a Scope lifts and squashes what
 * follows. The hull is cached, while flames, pilot, lamp and label depend on the look and are
 * painted anew.
 */
#include "art/shuttle_art.h"

#include <cmath>
#include <tuple>

#include "art/pen.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Steel = Color::Hex(0x7F8BA3), Dark = Color::Hex(0x5F6A84);

void Flames(Pen& pen) {
    for (auto [x, w, h] : {std::tuple{0.f, 34.f, 62.f}, {-34.f, 22.f, 40.f}, {34.f, 22.f, 40.f}}) {
        pen.Oval(x, 4, w, h, Color::Hex(0xFFB03A, 0.85f));
        pen.Oval(x, -2, w / 2, h * 0.6f, Color::Hex(0xFFF6C0));
    }
}

void Hull(Pen& pen, Color stripe) {
    for (float side : {-1.f, 1.f}) {
        pen.Line(side * 40, -40, side * 66, -12, 11, Steel);
        pen.Box(side * 66 - 17, -15, 34, 10, Dark, 5);
        // Opened after the strut and the foot, so the engine alone is tilted.
        Painter::Scope engine(pen.On, {side * 70, -58}, {1, 1}, side * 16);
        pen.Box(-20, -30, 40, 56, Darker(stripe, 0.1f), 15);
    }
    pen.Box(-66, -150, 132, 126, Color::Hex(0x9AA6BE), 60);
    pen.Box(-66, -150, 132, 118, {White, Color::Hex(0xD7DFEC)}, 60);
    pen.Box(-66, -78, 132, 26, {Lighter(stripe, 0.1f), stripe});
    pen.Box(-20, -64, 40, 40, Dark, 13);
    pen.Box(-14, -58, 28, 34, Color::Hex(0xFFE9A0), 9);
    pen.Disc(0, -106, 31, Color::Hex(0x8E9AB4));
    pen.Disc(0, -106, 25, {Color::Hex(0xCFF6FF), Color::Hex(0x4FA6DC)});
    pen.Line(-16, -114, -8, -122, 6, White.Faded(0.9f));
    pen.Line(0, -150, 0, -172, 5, Steel);
}
}  // namespace

void DrawLandingPad(Painter& painter) {
    painter.Cached("landing pad", 0, {-120, -50, 240, 90}, [&] {
        Pen pen(painter);
        pen.Oval(0, -4, 226, 64, Color::Hex(0x5A6482));
        pen.Oval(0, -9, 214, 56, Color::Hex(0x8792B0));
        pen.Oval(0, -9, 176, 42, Color::Hex(0x6A7594));
        for (int i = 0; i < 12; i++) {
            // Twelve lamps, 30 degrees apart, on an ellipse reaching 97 sideways and 24 up and
            // down, as flattened as the pad itself.
            float angle = static_cast<float>(i) * Pi / 6;
            pen.Oval(std::cos(angle) * 97, -9 + std::sin(angle) * 24, 13, 8,
                     i % 2 ? Color::Hex(0xFFD447) : White);
        }
    });
}

void DrawShuttle(Painter& painter, const ShuttleLook& look) {
    Pen pen(painter);
    if (look.High > 0) pen.Oval(0, -9, 120, 26, Theme::Ink.Faded(0.25f));
    // It spreads and thins out: 190 wide at strength 0.5 when Landed is 0, 235 wide at 0.25 when
    // it is 0.5, and nothing at 1.
    if (look.Landed < 1)  // dust
        painter.Fill({0, -9}, Shape::Ellipse({190 + 90 * look.Landed, 56 + 26 * look.Landed},
                                             White.Faded(0.5f * (1 - look.Landed))));
    // The sine is 0 at both ends and greatest halfway through landing, where the height shrinks to
    // 0.86 and the width grows to 1.07. Scaling starts from the pad, so the shuttle sinks onto its
    // feet.
    const float pressed = 0.14f * std::sin(look.Landed * Pi);
    Painter::Scope up(painter, {0, -look.High}, {1 + pressed / 2, 1 - pressed});
    if (look.High > 0) Flames(pen);
    painter.Cached("shuttle" + std::to_string(look.Stripe.r), 0, {-110, -185, 220, 195},
                   [&] { Hull(pen, look.Stripe); });
    if (look.High > 0) pen.Glyph("🐵", 0, -104, 42);
    if (look.Lamp) pen.Glow(0, -174, 22, Color::Hex(0xFF6A5C), 0.5f);
    pen.Disc(0, -174, 7, Color::Hex(look.Lamp ? 0xFF6A5C : 0x9A3A34));
    painter.Fill({0, -18}, Theme::SmallShadow(Shape::Box({88, 40}, 20, Color::Hex(0x2A2F5C))));
    painter.Write(look.Label, {0, -18}, {.Size = 30, .Ink = White});
}
