/*
 * Turns a parsed sketch, a kind with its numbers, colours and words, into a small picture. One
 * table leads from the kind to a painter of still things, the other to painters that also take the
 * time. DrawView tries the first table, then the second at time 0, then draws the kind as a glyph;
 * DrawLife knows the second alone. Scatter comes from generators seeded anew at each call and
 * motion is worked out from the time, so nothing is remembered between frames. Scope, Zoom and
 * Window objects act on the painter until their block ends, so braces and order matter.
 */
#include "app/art/views.h"

#include <cmath>
#include <map>
#include <stdexcept>

#include "app/art/pen.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Trunk = Color::Hex(0x8A5A38), Iron = Color::Hex(0x4A4650);
constexpr Color Gold = Color::Hex(0xFFD447), Roofs = Color::Hex(0xC9694C), Line = Color::Hex(0x5B3A30);

// Something of another size around its place.
void Sized(Pen& pen, const Sketch& sketch, size_t size, auto draw) {
    // Moves the origin to the sketch's first two numbers and scales around it, so that draw can
    // work in plain units around 0, 0. size is the index of the number with the factor, not the
    // factor itself.
    float by = sketch.Number(size, 1);
    Painter::Scope place(pen.On, {sketch.Number(0), sketch.Number(1)});
    Painter::Zoom zoom(pen.On, by);
    draw();
}

// --- The sky.

void Sun(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, Color::Hex(0xFFF3B0));
    float radius = s.Number(2, 40);
    // The halo reaches 2.6 radii, 104 for the default 40, and goes down first so that the disc
    // covers its middle.
    pen.Glow(s.Number(0), s.Number(1), radius * 2.6f, color, 0.7f);
    pen.Disc(s.Number(0), s.Number(1), radius, color);
}

void Moon(Pen& pen, const Sketch& s) {
    constexpr Color spot = Color::Hex(0xEADFB8, 0.7f);
    float x = s.Number(0), y = s.Number(1), radius = s.Number(2, 36);
    pen.Glow(x, y, radius * 2.6f, Color::Hex(0xFFF3C4), 0.45f);
    pen.Disc(x, y, radius, Color::Hex(0xFFF6D8));
    pen.Disc(x - 10, y - 6, 8, spot);
    pen.Disc(x + 12, y + 9, 6, spot);
}

void Stars(Pen& pen, const Sketch& s) {
    // The fixed seed keeps the stars in place from frame to frame. Each takes its draws in the
    // same order, so a larger count adds stars without moving the earlier ones.
    Seeded any(7);
    for (int i = 0; i < static_cast<int>(s.Number(0, 40)); i++) {
        float x = any() * CanvasSize.x, y = any() * 190, radius = 1.5f + any() * 2.5f;
        pen.Disc(x, y, radius, Color::Hex(0xFFF9DE, 0.35f + any() * 0.6f));
    }
}

void Cloud(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, White);
    Painter::Scope pale(pen.On, {}, {1, 1}, 0, 0.85f);
    Sized(pen, s, 2, [&] {
        pen.Box(-70, -6, 140, 34, color, 17);
        pen.Disc(-26, -8, 28, color);
        pen.Disc(16, -14, 36, color);
    });
}

// Fourteen rays, 0.4488 or about 2 pi / 14 apart, close the circle. Odd ones take colour a and the
// full radius, even ones b and 0.72 of it. With radius 52 an odd ray runs from 15.6 to 52 and its
// spark sits at about 60.
void Burst(Pen& pen, float x, float y, float radius, Color a, Color b) {
    for (int i = 0; i < 14; i++) {
        float angle = static_cast<float>(i) * 0.4488f, reach = i % 2 ? 1 : 0.72f;
        Vec2 way{std::cos(angle) * radius, std::sin(angle) * radius}, from = way * 0.3f, to = way * reach;
        pen.Line(x + from.x, y + from.y, x + to.x, y + to.y, 5, i % 2 ? a : b);
        Vec2 spark = way * (reach + 0.16f);
        pen.Disc(x + spark.x, y + spark.y, 4, Color::Hex(0xFFF6DA));
    }
    // Drawn last, so the glow tints the rays too.
    pen.Glow(x, y, radius * 1.5f, a, 0.25f);
}
void Firework(Pen& pen, const Sketch& s) {
    Burst(pen, s.Number(0), s.Number(1), s.Number(2, 52), s.Paint(0, Color::Hex(0xFF8AC8)),
          s.Paint(1, Color::Hex(0xFFE27A)));
}

// --- Land and water.

void Sea(Pen& pen, const Sketch& s) {
    // The second colour falls back to the first: a sketch with one colour gets an even sea.
    pen.Box(0, s.Number(0), CanvasSize.x, 260, {s.Paint(0), s.Paint(1, s.Paint(0))});
    Seeded any(11);
    for (int i = 0; i < 34; i++) {
        float w = 20 + any() * 60, x = any() * CanvasSize.x, y = s.Number(0) + 8 + any() * 110;
        pen.Box(x, y, w, 4, White.Faded(0.35f), 2);
    }
}

// How high, and which of many rows of hills.
void Hills(Pen& pen, const Sketch& s) {
    float y = s.Number(0), h = s.Number(1, 30), count = s.Number(3, 5);
    Color color = s.Paint(0);
    // The third number is the seed, so rows that should differ in outline need different ones.
    Seeded any(static_cast<int>(s.Number(2, 3)));
    // Two hills more than count, one beyond each side, so that the edges are covered too. With
    // count 5 the centres run from -0.1 to 1.1 of the width, before the random shift. count is
    // also a divisor and must be above 0.
    for (float i = -1; i <= count; i++) {
        float w = CanvasSize.x / count * (1.5f + any() * 0.5f),
              x = (i + 0.5f) * CanvasSize.x / count + any() * 60;
        pen.Oval(x, y + h * 0.9f - any() * h * 0.35f, w, h * 2, {Lighter(color, 0.14f), color});
    }
    // Takes the ovals' lower colour and hides their lower halves, which joins them into solid
    // ground.
    pen.Box(0, y + h * 0.9f, CanvasSize.x, 200, color);
}

void Summit(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 520), h = s.Number(3, 230), snow = h * 0.42f;
    Color color = s.Paint(0), shade = Darker(color, 0.1f);
    // Draws the outline down to depth twice: whole in the left colour, then in the right one
    // through a window that begins at x. That leaves a sharp ridge between light and shadow.
    auto half = [&](float depth, Color left, Color right) {
        Painter::Window above(pen.On, {x - w, y - h - 4, 2 * w, depth + 4});
        pen.Peak(x, y - h, w, h, left, 14);
        Painter::Window shadow(pen.On, {x, y - h, w, h});
        pen.Peak(x, y - h, w, h, right, 14);
    };
    // Rock first, then the same outline down to the snow line at 0.42 of the height, 96.6 below
    // the top for the default 230. Snow first would be painted over.
    half(h, color, shade);
    half(snow, White, Color::Hex(0xE3EAF8));
    // Five small peaks in the rock's own colours bite into the snow from below and make its edge
    // jagged. Odd ones, -1 among them since -1 % 2 is -1, reach higher than even ones.
    Painter::Window foot(pen.On, {x - w / 2, y - h, w, snow + 2});
    for (int i = -2; i <= 2; i++) {
        float at = x + (static_cast<float>(i) + 0.5f) * w * 0.092f;
        pen.Peak(at, y - h + snow * (i % 2 ? 0.62f : 0.74f), w * 0.1f, snow * 0.5f, at > x ? shade : color,
                 5);
    }
}

// --- What grows.

void Cypress(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 80);
    Color color = s.Paint(0, Color::Hex(0x3F7A4A));
    pen.Oval(x, y - h / 2, h * 0.26f, h, color);
    pen.Oval(x - h * 0.04f, y - h / 2, h * 0.1f, h * 0.7f, Lighter(color, 0.16f).Faded(0.6f));
    pen.Box(x - 3, y - 6, 6, 12, Color::Hex(0x6B4630));
}

void Tree(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, Color::Hex(0x6FB34C));
    Sized(pen, s, 2, [&] {
        pen.Line(0, 0, 0, -50, 12, Trunk);
        // From back to front: two darker crowns, the main one over both, then the highlight.
        pen.Disc(-24, -62, 30, Darker(color, 0.1f));
        pen.Disc(24, -64, 32, Darker(color, 0.06f));
        pen.Disc(0, -86, 36, color);
        pen.Disc(-10, -94, 14, Lighter(color, 0.25f).Faded(0.6f));
    });
}

void Blossom(Pen& pen, const Sketch& s) {
    constexpr Color bark = Color::Hex(0x6B4233);
    Color color = s.Paint(0, Color::Hex(0xF8B9CC));
    Sized(pen, s, 2, [&] {
        pen.Line(0, 10, -4, -60, 18, bark);
        pen.Line(-4, -50, -56, -92, 11, bark);
        pen.Line(-4, -56, 54, -98, 11, bark);
        Seeded any(static_cast<int>(s.Number(3, 5)));
        for (int i = 0; i < 26; i++) {
            // Scatters blobs over an ellipse of 104 by 48 around a point 112 above the foot. far
            // is used as drawn, without a square root, so they crowd towards the middle.
            float angle = any() * 6.3f, far = any(), radius = 20 + any() * 16;
            pen.Disc(std::cos(angle) * far * 104, -112 + std::sin(angle) * far * 48, radius,
                     Mix(Darker(color, 0.12f), Lighter(color, 0.5f), any()));
        }
    });
}

void Bamboo(Pen& pen, const Sketch& s) {
    float y = s.Number(1), h = s.Number(2, 200);
    // The place doubles as the seed: clumps at different places look different, and moving one
    // changes its stems.
    Seeded any(static_cast<int>(s.Number(0)));
    for (int i = 0; i < static_cast<int>(s.Number(3, 6)); i++) {
        float x = s.Number(0) + static_cast<float>(i) * 22 + any() * 8, high = h * (0.75f + any() * 0.3f);
        Color color = Mix(Color::Hex(0x7DB65A), Color::Hex(0x4E8A44), any());
        pen.Line(x, y, x + 6, y - high, 11, color);
        // Four knots part the stem into fifths. It leans 6 to the right on its way up, hence 1.2 a
        // knot.
        for (int knot = 1; knot < 5; knot++)
            pen.Box(x - 4 + static_cast<float>(knot) * 1.2f, y - high * static_cast<float>(knot) / 5, 13, 4,
                    Lighter(color, 0.35f), 2);
        for (int leaf = 0; leaf < 4; leaf++) {
            // The origin is the leaf's stalk: the oval's centre lies 16 from it and half its
            // length is 17. Even leaves turn from 20 degrees, odd ones from 150, so they point to
            // either side.
            Painter::Scope turned(pen.On, {x + 6, y - high * (0.5f + static_cast<float>(leaf) * 0.13f)},
                                  {1, 1}, (leaf % 2 ? 150.f : 20.f) + any() * 20);
            pen.Oval(16, 0, 34, 9, Lighter(color, 0.1f));
        }
    }
}

// --- What was built. Houses: width and height; wall and roof, then shutters. Flat: no gable; lit: at night;
// arch: round windows; plain: no shutters.

void House(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    Color wall = s.Paint(0), roof = s.Paint(1), shutter = s.Paint(2, Color::Hex(0x5E9C74));
    bool flat = s.Has("flat"), lit = s.Has("lit");
    if (!flat) {
        // Cuts the roof 6 below the wall's top, just where the board under the eaves ends. For w
        // 100 the peak would reach 10 below it.
        Painter::Window gable(pen.On, {x - w * 0.7f, y - h - w / 2, w * 1.4f, w / 2 + 6});
        pen.Peak(x, y - h - w * 0.36f, w * 1.25f, w * 0.46f, roof);
    }
    pen.Box(x - w / 2, y - h, w, h + 6, {Lighter(wall, 0.12f), wall});
    if (flat)
        pen.Box(x - w / 2 - 6, y - h - 9, w + 12, 14, roof, 5);
    else
        pen.Box(x - w * 0.58f, y - h - 4, w * 1.16f, 10, Darker(roof, 0.12f), 5);
    // About one column for 42 of width and one row for each full 46 of height, but at least one of
    // both. A house of 100 by 100 gets round(2.38) = 2 columns and floor(2.17) = 2 rows.
    float columns = std::max(1.f, std::round(w / 42)), rows = std::max(1.f, std::floor(h / 46));
    for (float row = 0; row < rows; row++)
        for (float column = 0; column < columns; column++) {
            float at = x - w / 2 + w * (column + 0.5f) / columns, top = y - h + 14 + row * 44;
            // Counts only when lit: a window is dark where row plus column divides by 3, such as
            // the top left one.
            bool dark = static_cast<int>(column + row) % 3 == 0;
            pen.Box(at - 9, top, 18, 26,
                    Color::Hex(!lit   ? 0x7FB4C4
                               : dark ? 0x8C6A5A
                                      : 0xFFD56B),
                    s.Has("arch") ? 9.f : 4.f);
            if (lit || s.Has("plain")) continue;
            // The window spans -9 to 9 and the shutters -17 to -10 and 10 to 17, which leaves 1 of
            // wall between.
            for (float side : {-17.f, 10.f}) pen.Box(at + side, top, 7, 26, shutter, 2);
        }
}

void Tower(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 130), clock = y - h + 62;
    Color color = s.Paint(0, Color::Hex(0xEBCB9C));
    pen.Box(x - 20, y - h, 40, h + 6, {Lighter(color, 0.15f), color});
    pen.Box(x - 26, y - h - 4, 52, 10, Darker(color), 4);
    {
        // The braces end this window before the door and clock are drawn, which it would otherwise
        // cut away.
        Painter::Window roof(pen.On, {x - 40, y - h - 54, 80, 52});
        pen.Peak(x, y - h - 52, 52, 50, Roofs);
    }
    pen.Box(x - 9, y - h + 14, 18, 30, Color::Hex(0x7A5240), 9);
    pen.Disc(x, clock, 11, Trunk);
    pen.Disc(x, clock, 8, Theme::Panel);
    // The longer hand points up, the shorter to the right: three o'clock.
    pen.Line(x, clock, x, clock - 6, 2, Theme::Ink);
    pen.Line(x, clock, x + 5, clock, 2, Theme::Ink);
}

void Lighthouse(Pen& pen, const Sketch& s) {
    constexpr Color iron = Color::Hex(0x5B4038), light = Color::Hex(0xFFE88A);
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 150), top = y - h * 0.8f;
    pen.Oval(x, y + 6, 150, 34, Color::Hex(0x8C7A66));
    pen.Oval(x - 20, y + 2, 90, 22, Color::Hex(0xA6937C));
    for (int i = 0; i < 5; i++) {
        auto step = static_cast<float>(i);
        // Each band is 0.17 h high but only 0.16 h below the last, so the overlap hides the seams.
        // They widen by 3 a step; at h 150 the lowest ends 1.5 below y.
        pen.Box(x - 22 - step * 1.5f, top + step * h * 0.16f, 44 + step * 3, h * 0.17f,
                i % 2 ? White : Color::Hex(0xE4574B));
    }
    pen.Box(x - 28, top - 8, 56, 10, iron, 4);
    pen.Glow(x, top - 22, 56, light, 0.8f);
    pen.Box(x - 15, top - 36, 30, 30, light, 5);
    pen.Frame(x - 15, top - 36, 30, 30, 4, iron, 5);
    pen.Oval(x, top - 38, 42, 22, Color::Hex(0xC43F36));
}

void Boat(Pen& pen, const Sketch& s) {
    Color sail = s.Paint(0, White), hull = s.Paint(1, Color::Hex(0xD9563F));
    Sized(pen, s, 2, [&] {
        {
            // Ends at -4, the middle of the peak, so only its left half shows: a sail with a
            // straight edge along the mast. The gold one keeps its right half in the same way.
            Painter::Window left(pen.On, {-60, -92, 56, 80});
            pen.Peak(-4, -92, 110, 78, sail);
        }
        {
            Painter::Window right(pen.On, {2, -74, 50, 62});
            pen.Peak(2, -74, 80, 60, Gold);
        }
        pen.Line(-1, -92, -1, -6, 5, Color::Hex(0x7F4526));
        {
            // The hull is a box with round corners; hiding what lies above -12 leaves a flat deck
            // over a round bottom.
            Painter::Window water(pen.On, {-60, -12, 120, 26});
            pen.Box(-52, -40, 104, 52, hull, 26);
        }
        pen.Box(-52, -14, 104, 7, Color::Hex(0xFFF3DC), 3);
        pen.Box(-66, 10, 132, 5, White.Faded(0.6f), 3);
    });
}

void Bridge(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), radius = s.Number(2, 360) * 0.76f;
    Color color = s.Paint(0, Color::Hex(0xD9403A));
    auto at = [&](float turn) {  // on its bow, in half circles
        // Turn 0 is the crown: 1.5 pi has cosine 0 and sine -1, so the point lies 0.38 radius
        // above y, 104 at the default size. At 0.28 to either side the bow is back within 0.02
        // radius of y.
        return Vec2{x + std::cos(Pi * (1.5f + turn)) * radius,
                    y + radius * (0.62f + std::sin(Pi * (1.5f + turn)))};
    };
    auto bow = [&](float thick, Color paint, float up) {
        constexpr int parts = 24;
        for (int i = 0; i < parts; i++) {
            // Each piece ends where the next begins, as both ends come from the same formula with
            // i and i + 1.
            Vec2 from = at(-0.28f + 0.56f * static_cast<float>(i) / parts),
                 to = at(-0.28f + 0.56f * static_cast<float>(i + 1) / parts);
            pen.Line(from.x, from.y - up, to.x, to.y - up, thick, paint);
        }
    };
    // The posts go first so that deck and rail cross in front of them. The outermost stand at
    // 0.256, just inside the bow's ends at 0.28.
    for (int i = -4; i <= 4; i++) {
        Vec2 post = at(static_cast<float>(i) * 0.064f);
        pen.Line(post.x, post.y - 38, post.x, post.y + 4, 9, Darker(color, 0.1f));
        pen.Disc(post.x, post.y - 42, 7, Color::Hex(0xF6C244));
    }
    bow(18, color, 0);
    bow(7, Lighter(color, 0.25f), 5);
    bow(8, color, 34);
    for (float side : {-0.19f, 0.19f}) {
        Vec2 foot = at(side);
        pen.Line(foot.x, foot.y, foot.x, y + 30, 14, Darker(color, 0.25f));
    }
}

void Train(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 560), half = w / 2;
    Color color = s.Paint(0, Color::Hex(0xF7F3E6)), stripe = s.Paint(1, Color::Hex(0x2F9A6A));
    for (int car = 0; car < 2; car++) {
        // Two cars of half the width with 6 between them, so the train is 6 longer than w. At w
        // 560 each window gets (280 - 30) / 5 = 50, of which 40 is glass.
        float left = x + static_cast<float>(car) * (half + 6), window = (half - 30) / 5;
        pen.Box(left, y - 86, half, 84, {Lighter(color, 0.3f), color}, car ? 14.f : 30.f);
        pen.Box(left, y - 34, half, 14, stripe);
        for (float i = 0; i < 5; i++)
            pen.Box(left + 18 + i * window, y - 74, window - 10, 30, Color::Hex(0x8FD0E6), 6);
        pen.Box(left + 10, y - 6, half - 20, 10, Iron, 5);
    }
    pen.Line(x + w * 0.28f, y - 86, x + w * 0.32f, y - 108, 5, Iron);
    pen.Line(x + w * 0.32f, y - 108, x + w * 0.36f, y - 86, 5, Iron);
}

void Stall(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), strip = w / 6;
    Color a = s.Paint(0), b = s.Paint(1, Color::Hex(0xFFF3DC));
    pen.Box(x - w / 2 + 6, y - 70, w - 12, 76, Color::Hex(s.Has("lit") ? 0xFFCF7A : 0xE9C99A));
    pen.Box(x - w / 2 + 6, y - 24, w - 12, 30, Color::Hex(0x8A4B28));
    // Two passes: rounded strips from -86 to -56 give the scalloped lower edge, then square ones
    // from -88 to -72 cover their round upper corners.
    for (auto [top, height, radius] : {std::tuple{-86.f, 30.f, 8.f}, {-88.f, 16.f, 0.f}})
        for (int i = 0; i < 6; i++)
            pen.Box(x - w / 2 + static_cast<float>(i) * strip, y + top, strip, height, i % 2 ? b : a, radius);
}

// --- On lines from side to side, three bows of them.

float Bow(float part, float sag) {
    // A parabola for each whole unit of part, 0 at its ends and sag in the middle. Part 1.5
    // becomes 0.5 and gives the full sag, 0.25 gives 0.75 of it.
    part -= std::floor(part);
    return sag * 4 * part * (1 - part);
}
void BowLine(Pen& pen, float y, float sag) {
    for (int i = 0; i < 30; i++) {
        float from = static_cast<float>(i) / 10, to = static_cast<float>(i + 1) / 10;
        // Ten straight pieces to a bow, each bow 360 wide. The tenth ends at y itself, where the
        // line is fixed.
        pen.Line(from * 360, y + Bow(from, sag), to * 360, y + (i % 10 == 9 ? 0 : Bow(to, sag)), 4, Line);
    }
}

void Lanterns(Pen& pen, const Sketch& s, float time) {
    float y = s.Number(0, 120) - 20, count = s.Number(1, 7), sag = s.Number(2, 34);
    BowLine(pen, y, sag);
    for (float i = 0; i < count; i++) {
        // part runs over the whole canvas, so three bows need part * 3. Of 7 lanterns the first is
        // at 0.071, 0.214 into its bow, and hangs 0.67 of sag down. This meets the line, whose
        // bows are 360 wide, if the canvas is 1080 wide.
        float part = (i + 0.5f) / count;
        // A quick swing of up to 9 degrees times a slow wave of about 18 seconds. The wave is cut
        // off at 0, so a lantern rests for half of it, and the shift by i passes the gust along
        // the line.
        Painter::Scope hangs(
            pen.On, {part * CanvasSize.x, y + Bow(part * 3, sag)}, {1, 1},
            9 * std::sin(time * 1.4f - i) * std::max(0.f, std::sin(time * 0.35f - i * 0.6f)));
        pen.Lantern(0, 24, 1, s.Paint(0, Color::Hex(0xE8483C)));
    }
}

void Bulbs(Pen& pen, const Sketch& s, float time) {
    constexpr std::array colors{Gold, Theme::Orange.Top, Theme::Red.Bottom, Theme::Green.Top,
                                Theme::Blue.Top};
    float y = s.Number(0, 120), sag = s.Number(1, 40);
    BowLine(pen, y, sag);
    for (int i = 0; i < 24; i++) {
        float part = static_cast<float>(i) / 8, x = part * 360, at = y + Bow(part, sag) + 12;
        float light = 0.5f + 0.5f * std::sin(time * 2.2f - static_cast<float>(i) * 0.8f);
        Painter::Scope bulb(pen.On, {x, at});
        {
            // Only the glow breathes, between 0.25 and full opacity: this scope ends before the
            // bulb is drawn.
            Painter::Scope halo(pen.On, {}, {1, 1}, 0, 0.25f + 0.75f * light);
            pen.Glow(0, 0, 30, Color::Hex(0xFFF0B0), 0.8f);
        }
        pen.Oval(0, 0, 17, 21, colors[static_cast<size_t>(i) % colors.size()]);
    }
}

void Wash(Pen& pen, const Sketch& s, float time) {
    float y = s.Number(0, 150);
    pen.Line(150, y - 14, 520, y + 4, 3, Color::Hex(0x8A6A58));
    pen.Line(520, y + 4, 950, y - 20, 3, Color::Hex(0x8A6A58));
    for (size_t i = 0; i < s.Words.size(); i++) {
        auto at = static_cast<float>(i);
        // The origin is the peg on the line, with the glyph 26 below, so it swings from there. The
        // 3 a piece follows the first line, which falls 18 over 370.
        Painter::Scope hangs(pen.On, {200 + at * 66, y - 8 + at * 3}, {1, 1},
                             7 * std::sin(time * 1.8f - at * 0.7f));
        pen.Glyph(s.Words[i], 0, 26, 48);
    }
}

void Bird(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), size = s.Number(2, 1);
    pen.Line(x - 20 * size, y - 8 * size, x, y, 5, White);
    pen.Line(x, y, x + 20 * size, y - 9 * size, 5, White);
}

void Box(Pen& pen, const Sketch& s) {
    pen.Box(s.Number(0), s.Number(1), s.Number(2), s.Number(3), {s.Paint(0), s.Paint(1, s.Paint(0))},
            s.Number(4));
}
void Dome(Pen& pen, const Sketch& s) {
    pen.Disc(s.Number(0), s.Number(1), s.Number(2), {s.Paint(0), s.Paint(1, s.Paint(0))});
}

// A glyph by itself.
void Glyph(Pen& pen, const Sketch& s) {
    // A kind in neither table is shown as its own text, so a misspelt name appears on the canvas.
    pen.Glyph(s.Kind, s.Number(0), s.Number(1), s.Number(2, 60));
}

using Still = void (*)(Pen& pen, const Sketch& sketch);
// The keys only point at their text; literals last as long as the program, a string built at run
// time might not.
const std::map<std::string_view, Still> Views{
    {"Sun", Sun},           {"Moon", Moon},
    {"Stars", Stars},       {"Cloud", Cloud},
    {"Sea", Sea},           {"Hills", Hills},
    {"Summit", Summit},     {"Tree", Tree},
    {"Blossom", Blossom},   {"Bamboo", Bamboo},
    {"Cypress", Cypress},   {"House", House},
    {"Tower", Tower},       {"Lighthouse", Lighthouse},
    {"Boat", Boat},         {"Bridge", Bridge},
    {"Train", Train},       {"Stall", Stall},
    {"Firework", Firework}, {"Bird", Bird},
    {"Box", Box},           {"Dome", Dome},
};

// --- What moves.

// From 0 to 1 and again, in so many seconds.
float Turn(float time, float seconds) {
    // 7 seconds in rounds of 5 give 0.4. seconds must not be 0, and a negative time would give a
    // negative part.
    return std::fmod(time / seconds, 1.f);
}
float Hop(float part) {
    // One arc for each whole unit, highest at the half; without abs every second hop would go
    // downwards.
    return std::abs(std::sin(part * Pi));
}

void Smoke(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < 5; i++) {
        // Five puffs, 1.2 seconds apart in a round of 6, follow each other evenly.
        float part = Turn(time + static_cast<float>(i) * 1.2f, 6);
        // A puff fades in over the first sixth of its way and is gone at the end, so its jump back
        // to the start is not seen.
        Painter::Scope puff(pen.On,
                            {s.Number(0) + part * 60 + 10 * std::sin(part * 9), s.Number(1) - part * 130},
                            {0.5f + part, 0.5f + part}, 0, std::min(part * 6, 1.f) * (1 - part));
        pen.Disc(0, 0, 28, White);
    }
}

// Across the sky or the sea: how long that takes, its height and its size.
void Drift(Pen& pen, const Sketch& s, float time) {
    // Starts a third of the way over, so that a picture at time 0 has it in view. It turns back to
    // the start 120 beyond the edge.
    float x = -120 + Turn(time + s.Number(0, 60) / 3, s.Number(0, 60)) * (CanvasSize.x + 240);
    float y = s.Number(1) + 4 * std::sin(time * 1.1f), size = s.Number(2, 60);
    Painter::Scope way(pen.On, {x, y}, {1, 1}, 2 * std::sin(time * 0.9f));
    if (!s.Has("Boat")) return pen.Glyph(s.Words.at(0), 0, 0, size);
    // Parsed once and kept. It sits at 0, 0 because the scope already moves it; its size is fixed,
    // and the sketch's own counts only for glyphs.
    static const Sketch boat("Boat 0 0 0.45");
    Boat(pen, boat);
}

void Falling(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < static_cast<int>(s.Number(0, 12)); i++) {
        // Each flake has its own seed, so its delay and column are the same in each frame.
        Seeded any(i + 5);
        float part = Turn(time + any() * 50, s.Number(1, 5)), x = any() * CanvasSize.x;
        // Adding x inside the sine keeps the flakes from swaying in step. The last fifth of the
        // way fades out, as the fall may end in mid-air. A sketch with words gets turning petals,
        // one without gets snow.
        Painter::Scope flake(pen.On, {x + 30 * std::sin(part * 7 + x), part * s.Number(2, 250) - 10}, {1, 1},
                             s.Words.empty() ? 0 : part * 300, std::min(1.f, (1 - part) * 5));
        if (s.Words.empty())
            pen.Disc(0, 0, i % 3 ? 4 : 6, White);
        else
            pen.Oval(0, 0, 14, 9, s.Paint(0, Color::Hex(0xFBC6D6)));
    }
}

void Hopping(Pen& pen, const Sketch& s, float time) {
    float part = Turn(time, 46), there = part < 0.5f ? part * 2 : 2 - part * 2;
    // Two seconds of hopping, one of rest, while the way across goes on. Each hop takes half a
    // second, so it is on the ground when the rest begins and ends.
    float moves = std::fmod(time, 3.f) < 2 ? Hop(time * 2) : 0;
    // Mirrored on the way to the right, which suits glyphs that face left.
    Painter::Scope place(pen.On, {130 + there * 820, s.Number(0) - 12 * moves},
                         {part < 0.5f ? -1.f : 1.f, 1});
    pen.Glyph(s.Words.at(0), 0, 0, s.Number(1, 52));
}

void Fireworks(Pen& pen, const Sketch& s, float time) {
    constexpr std::array colors{Color::Hex(0xFF8AC8), Color::Hex(0x7FE0F0), Color::Hex(0xFFE27A)};
    // With the default round of 20, time 0 is 17 seconds into it and the first show starts at 3.
    // Bursts begin 0.6 apart and last 1.6, so the show is over after 2.8.
    float since = std::fmod(time + 17, s.Number(0, 20));
    for (size_t i = 0; i < colors.size(); i++) {
        float part = (since - static_cast<float>(i) * 0.6f) / 1.6f;
        if (part <= 0 || part >= 1) continue;
        Painter::Scope grown(pen.On, {790 + static_cast<float>(i % 2) * 90, 70 + static_cast<float>(i) * 16},
                             {0.3f + part * 0.8f, 0.3f + part * 0.8f}, 0, 1 - part * part);
        Burst(pen, 0, 0, 60, colors[i], White);
    }
}

void Passing(Pen& pen, const Sketch& s, float time) {
    float part = Turn(time, s.Number(0, 25)) * 5;  // a fifth of the time it is there
    if (part >= 1) return;
    // Goes from 40 beyond the right edge to -820, enough to clear a train of 706.
    Painter::Scope way(pen.On, {CanvasSize.x + 40 - part * (CanvasSize.x + 860), 0});
    static const Sketch train("Train 0 190 700 F9F5E8 E4574B");
    Train(pen, train);
}

// Out of a thing of the house; drawn around its foot.
void Rising(Pen& pen, const Sketch& s, float time) {
    // Needs at least two words in the sketch, as the second is the glyph. Jumping does too.
    for (int i = 0; i < 3; i++) {
        float part = Turn(time + static_cast<float>(i) * 1.7f, 5);
        Painter::Scope way(pen.On,
                           {-60 + static_cast<float>(i) * 60 + 12 * std::sin(part * 8), -240 - part * 130},
                           {1, 1}, 0, std::min(1.f, part * 8) * (1 - part));
        pen.Glyph(s.Words.at(1), 0, 0, 40);
    }
}
void Jumping(Pen& pen, const Sketch& s, float time) {
    float part = Turn(time, 11) * 11;  // a second of eleven
    if (part >= 1) return;
    pen.Glyph(s.Words.at(1), -40 + part * 90, -50 - 110 * Hop(part), 52, -60 + part * 120);
    // The splash lasts for the final 0.15 seconds, at 50, where the leap from -40 comes down.
    if (part > 0.85f) pen.Glyph("💦", 50, -56, 44);
}

using Moving = void (*)(Pen& pen, const Sketch& sketch, float time);
const std::map<std::string_view, Moving> Lives{
    {"Smoke", Smoke}, {"Drift", Drift},       {"Fall", Falling},        {"Hop", Hopping},
    {"Rise", Rising}, {"Jump", Jumping},      {"Fireworks", Fireworks}, {"Train", Passing},
    {"Wash", Wash},   {"Lanterns", Lanterns}, {"Bulbs", Bulbs},
};
}  // namespace

void DrawView(Painter& painter, const Sketch& view) {
    Pen pen(painter);
    // Still kinds go first: "Train" is in both tables and stands here, but passes by in DrawLife.
    if (auto known = Views.find(view.Kind); known != Views.end()) return known->second(pen, view);
    if (auto moves = Lives.find(view.Kind); moves != Lives.end()) return moves->second(pen, view, 0);
    Glyph(pen, view);
}

void DrawLife(Painter& painter, const Sketch& life, float time) {
    Pen pen(painter);
    auto known = Lives.find(life.Kind);
    // Nothing to fall back on here: an unknown kind throws.
    if (known == Lives.end()) throw std::invalid_argument("Nothing lives as '" + life.Kind + "'");
    known->second(pen, life, time);
}
