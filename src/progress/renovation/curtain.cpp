/*
 * Draws the curtain and what lies on it as pure functions of their arguments: the caller moves the
 * numbers from frame to frame and nothing is remembered here but cached pictures. The folds are
 * painted once at full width, then squeezed strip by strip to the width that WidthAt gives for
 * each height. The right half is the left one mirrored. Title, print and plane are drawn by calls
 * of their own, so the caller decides what lies on top.
 */
#include "progress/renovation/curtain.h"

#include "art/pen.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/restaurant_parts.h"

namespace {
constexpr Color Light = Color::Hex(0xEA4D4B), Dark = Color::Hex(0xC22E38), Deep = Color::Hex(0x6E1020),
                Gold = Color::Hex(0xFFD447);
// Two halves make 1124, wider than a canvas of 1080, so the closed curtain overlaps in the middle.
constexpr float Half = 562, Cord = 1010;  // how wide each half is; how high it is tied up

// Not clamped: a part below 0 or above 1 runs on past the ends, which lets the curtain swing a
// little too far.
float Between(float from, float to, float part) {
    return from + (to - from) * part;
}

// How wide one half is at a height.
float WidthAt(float y, float open) {
    // The tied shape: about 184 wide at the top, a waist near 74 at the cord, and 132 from 700
    // below it. The sine makes the edge wavy.
    float tied = y < Cord ? 74 + 110 * std::pow(1 - y / Cord, 1.25f) + 8 * std::sin(y / 90)
                          : 74 + 58 * std::pow(std::min(1.f, (y - Cord) / 700), 0.6f);
    // Up to 1 the straight edge bends into the tied shape: at the top, open 0.5 gives (562 + 184)
    // / 2 = 373. Beyond 1 the tied shape itself shrinks, at 1.5 to half, at 2 to nothing.
    return open <= 1 ? Between(Half, tied, open) : tied * (2 - open);
}

// All folds of one half, from the left edge on.
void DrawFolds(Painter& painter) {
    Pen pen(painter);
    constexpr int folds = 6;
    constexpr float wide = Half / folds, edge = 12;
    for (int i = 0; i < folds; i++) {
        Color color = i % 2 ? Dark : Light;
        float x = wide * static_cast<float>(i);
        // One unit wider than the fold, so that no seam shows between neighbours.
        pen.Box(x, 0, wide + 1, CanvasSize.y, color);
        pen.Box(x + wide * 0.82f, 0, wide * 0.18f + 1, CanvasSize.y, Mix(color, Deep, 0.12f));
    }
    pen.Box(Half - edge, 0, edge, CanvasSize.y, Mix(Dark, Deep, 0.3f));
}

// Draws one half in strips, each as wide as the curtain is there.
void DrawSide(Painter& painter, float open) {
    constexpr float strip = 15;
    for (float y = 0; y < CanvasSize.y; y += strip) {
        Painter::Window window(painter, {-10, y, Half + 80, strip + 2});  // without a gap
        // Only the width is scaled: where the curtain is 281 wide, the picture of 562 is drawn at
        // half width.
        Painter::Scope narrow(painter, {}, {WidthAt(y, open) / Half, 1});
        painter.Cached("curtain", 0, {0, 0, Half, CanvasSize.y}, [&] { DrawFolds(painter); });
    }
    // The cord fades in over the last quarter of opening: nothing at 0.75, half at 0.875, full at
    // 1.
    float tied = std::clamp(open * 4 - 3, 0.f, 1.f);
    if (tied <= 0 || open > 1.9f) return;
    float end = WidthAt(Cord, open);
    Painter::Scope cord(painter, {0, Cord}, {1, 1}, 0, tied);
    Pen pen(painter);
    constexpr Color low = Color::Hex(0xE0A01C);
    pen.Box(-20, -17, end + 34, 34, {Color::Hex(0xFFE27A), low}, 17);
    for (float x : {-9.f, 0.f, 9.f})
        pen.Line(end + 12 + x * 0.6f, 20, end + 12 + x, 64, 7, Color::Hex(0xF0B832));
    pen.Disc(end + 12, 0, 19, Color::Hex(0xB5780A));
    pen.Disc(end + 12, 0, 16, {Color::Hex(0xFFE27A), low});
}

void DrawValance(Painter& painter) {
    Pen pen(painter);
    pen.Box(0, 0, CanvasSize.x, 62, {Light, Dark});
    for (int i = 0; i < 9; i++) {
        float x = 60 + 120 * static_cast<float>(i);
        pen.Oval(x, 66, 128, 92, i % 2 ? Color::Hex(0xD63B42) : Light);
    }
    // A second loop, since the beads must lie over all the ovals; in the first one the next oval
    // would cover some of them. The angles run from 0.35 to 2.75, along the lower edge.
    for (int i = 0; i < 9; i++)
        for (int bead = 0; bead < 7; bead++) {
            float angle = 0.35f + 0.4f * static_cast<float>(bead);
            pen.Disc(60 + 120 * static_cast<float>(i) + std::cos(angle) * 62, 66 + std::sin(angle) * 45, 6,
                     Gold);
        }
}
}  // namespace

void Curtain::Draw(Painter& painter, float open) {
    if (open >= 2) return;
    DrawSide(painter, open);
    {
        // Mirrored at the right edge of the canvas, so DrawSide needs to know the left half only.
        Painter::Scope right(painter, {CanvasSize.x, 0}, {-1, 1});
        DrawSide(painter, open);
    }
    // The valance stays until the halves are tied, then rises: 65 at 1.5, 130 at 2, which is more
    // than its height of 125.
    Painter::Scope up(painter, {0, -130 * std::max(0.f, open - 1)});
    painter.Cached("valance", 0, {0, 0, CanvasSize.x, 125}, [&] { DrawValance(painter); });
}

void Curtain::DrawTitle(Painter& painter, float size, float risen) {
    constexpr float large = 2;
    // Halfway up, at 0.5, the title has 1.5 times its final size and stands at 376.
    size *= Between(large, 1, risen);
    if (size <= 0) return;
    Painter::Scope place(painter, {CanvasSize.x / 2, Between(700, 52, risen)}, {size, size});
    painter.Write(
        Terms::Translate("Grand opening!"), {},
        {.Size = 58, .Ink = Color::Hex(0xFFF0B8), .Outline = 6, .OutlineColor = Color::Hex(0x7A1420)});
}

void Curtain::DrawMemory(Painter& painter, MapPlace map, float far) {
    constexpr Vec2 corner{176, 1500};
    // The picture's middle lies 20 above that of the print. Enlarged as well, those 20 are about
    // 96 on the canvas, and shifting by them centres the picture on the screen.
    const Vec2 middle = CanvasSize / 2 + Vec2{0, 20 / Photo::PrintScale};
    // A power makes the zoom look even: each equal step of far multiplies the size by the same
    // factor. Far 0.5 gives about 2.2, far 1 about 4.8.
    float size = std::pow(1 / Photo::PrintScale, far);
    Painter::Scope place(painter, corner + (middle - corner) * far, {size, size}, -8 * (1 - far));
    Photo::DrawPrint(painter, map);
    if (far <= 0) painter.Glyph("📌", {14, -170}, 70);
}

void Curtain::DrawFlight(Painter& painter, Vec2 from, Vec2 to, int zone, float part, float time) {
    Pen pen(painter);
    painter.Cached("journey", 0, {0, 500, CanvasSize.x, 760}, [&] {
        painter.Fill({540, 880}, Theme::WindowShadow(Shape::Box({964, 640}, 56, Color::Hex(0xE0A01C))));
        painter.Fill({540, 880}, Shape::Box({940, 616}, 46, Color::Hex(0x6FC4F2), Color::Hex(0xDDF4FC)));
    });
    Painter::Window window(painter, {70, 572, 940, 616});
    constexpr std::pair<Vec2, float> clouds[] = {
        {{180, 640}, 120}, {{560, 1120}, 150}, {{900, 700}, 130}, {{330, 1010}, 90}};
    for (auto [at, size] : clouds) {
        float x = std::fmod(at.x + 1100 - time * size * 0.25f, 1100.f);
        painter.Glyph("☁️", {x, at.y}, size);
    }
    for (auto [at, country] : {std::pair{from, zone - 1}, {to, zone}})
        Theme::WriteFitted(painter, ZoneName(country), at + Vec2{0, 132}, Theme::OnPaint(Theme::Blue, 46),
                           300);
    // An arc 190 high at its middle. It comes down again to the height of its start, so both
    // places are expected at one height.
    auto way = [&](float at) { return Vec2{Between(from.x, to.x, at), from.y - 190 * std::sin(at * Pi)}; };
    constexpr int dots = 18;
    for (int i = 2; i < dots - 1; i++) {
        float at = static_cast<float>(i) / dots;
        Vec2 dot = way(at);
        pen.Disc(dot.x, dot.y, 7, at < part ? Theme::Orange.Bottom : Theme::White);
    }
    // The direction comes from two points close around the plane. The arc is defined a little
    // beyond its ends too, so this also works at part 0 and 1.
    Vec2 plane = way(part), ahead = way(part + 0.02f) - way(part - 0.02f);
    // The glyph looks up and to the right.
    Painter::Scope scope(painter, plane, {1, 1}, std::atan2(ahead.y, ahead.x) / Degree + 45);
    painter.Glyph("✈️", {}, 132);
}
