/*
 * Draws buildings, vehicles and other scenery, each by a plain function that reads its place,
 * sizes and paints from a Sketch and its variants from words such as lit or flat. Buildings lists
 * these functions by name. Smaller y is higher, so parts that stand on the ground are placed at y
 * minus a height. Later strokes cover earlier ones, which makes the order of calls the order of
 * depth, and windows cut off what must not show outside them.
 */
#include "art/view_kinds.h"

#include <array>
#include <cmath>

#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Trunk = Color::Hex(0x8A5A38), Iron = Color::Hex(0x4A4650);
constexpr Color Gold = Color::Hex(0xFFD447), Roofs = Color::Hex(0xC9694C);

// arch: round windows; plain: no shutters. Cottage and large ones have a look of their own.

// Steep roof, white corners and frames.
void Cottage(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    constexpr Color glass = Color::Hex(0x7FB8D0);
    Color wall = s.Paint(0);
    pen.Box(x + w * 0.2f, y - h - w * 0.4f, w * 0.1f, w * 0.3f, Color::Hex(0x8A4A3A), 2);
    {
        Painter::Window gable(pen.On, {x - w * 0.7f, y - h - w / 2, w * 1.4f, w / 2 + 2});
        pen.Peak(x, y - h - w * 0.42f, w * 1.2f, w * 0.46f, s.Paint(1), 3);
        pen.Peak(x, y - h - w * 0.32f, w * 0.98f, w * 0.36f, Lighter(wall, 0.06f), 2);
    }
    pen.Box(x - w / 2, y - h, w, h + 4, {Lighter(wall, 0.1f), wall});
    for (float board = 12; board < w; board += 12)
        pen.Box(x - w / 2 + board, y - h, 2, h, Darker(wall, 0.25f).Faded(0.35f));
    for (float corner : {-w / 2, w / 2 - 6}) pen.Box(x + corner, y - h, 6, h + 4, White);
    // One opening for about 44 of width, at least two. A wall 130 wide gets round(2.95) = 3; with
    // more than two, the one at index openings / 2, here the middle one, is a door.
    int openings = std::max(2, static_cast<int>(std::round(w / 44)));
    for (int i = 0; i < openings; i++) {
        float at = x - w / 2 + w * (static_cast<float>(i) + 0.5f) / static_cast<float>(openings);
        bool door = openings > 2 && i == openings / 2;
        float wide = door ? 17 : 19, high = h * (door ? 0.72f : 0.44f),
              top = door ? y - high + 4 : y - h * 0.72f;
        pen.Box(at - wide / 2 - 3, top - 3, wide + 6, high + 5, White, 2);
        pen.Box(at - wide / 2, top, wide, high, door ? Color::Hex(0x3F7A6A) : glass);
        if (door) continue;
        pen.Box(at - 1.5f, top, 3, high, White);
        pen.Box(at - wide / 2, top + high / 2 - 1.5f, wide, 3, White);
    }
    pen.Disc(x, y - h - w * 0.2f + 8, 8, White);
    pen.Disc(x, y - h - w * 0.2f + 8, 5, glass);
}

// Few large arched windows with balconies.
void Mansion(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    Color wall = s.Paint(0);
    pen.Box(x - w / 2, y - h, w, h + 6, {Lighter(wall, 0.14f), wall});
    pen.Box(x - w / 2 - 6, y - h - 9, w + 12, 14, s.Paint(1), 5);
    pen.Box(x - w / 2, y - h + 5, w, 5, Darker(wall, 0.25f).Faded(0.35f));
    // One column and row for about 66 units, never none: 200 by 100 gives round(3.03) = 3 columns
    // and round(1.52) = 2 rows.
    float columns = std::max(1.f, std::round(w / 66)), rows = std::max(1.f, std::round(h / 66));
    for (float row = 0; row < rows; row++)
        for (float column = 0; column < columns; column++) {
            float at = x - w / 2 + w * (column + 0.5f) / columns, middle = y - h + h / rows * (row + 0.6f);
            // A radius of half the width turns the top into an arch. The ledge drawn last, from
            // middle + 18 to middle + 25, hides the foot, which ends at middle + 24.
            pen.Box(at - 17, middle - 22, 34, 46, s.Paint(2, White), 17);
            pen.Box(at - 12, middle - 17, 24, 41, Color::Hex(0x6A5A7A), 12);
            pen.Box(at - 12, middle - 17, 12, 41, White.Faded(0.14f), 6);
            pen.Box(at - 21, middle + 18, 42, 7, Lighter(wall, 0.55f), 3);
        }
}

void House(Pen& pen, const Sketch& s) {
    if (s.Has("cottage")) return Cottage(pen, s);
    if (s.Has("large")) return Mansion(pen, s);
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    Color wall = s.Paint(0), roof = s.Paint(1), shutter = s.Paint(2, Color::Hex(0x5E9C74));
    bool flat = s.Has("flat"), lit = s.Has("lit");
    if (!flat) {
        // The roof would reach 0.1 of the width below the wall's top. The window cuts it at y - h
        // + 6, which is also the lower edge of the eaves box drawn after the wall.
        Painter::Window gable(pen.On, {x - w * 0.7f, y - h - w / 2, w * 1.4f, w / 2 + 6});
        pen.Peak(x, y - h - w * 0.36f, w * 1.25f, w * 0.46f, roof);
    }
    pen.Box(x - w / 2, y - h, w, h + 6, {Lighter(wall, 0.12f), wall});
    if (flat)
        pen.Box(x - w / 2 - 6, y - h - 9, w + 12, 14, roof, 5);
    else
        pen.Box(x - w * 0.58f, y - h - 4, w * 1.16f, 10, Darker(roof, 0.12f), 5);
    // Rounding down keeps the lowest row on the wall: its foot lies 44 * rows - 4 below the top,
    // so for h = 100 two rows end at 84.
    float columns = std::max(1.f, std::round(w / 42)), rows = std::max(1.f, std::floor(h / 46));
    for (float row = 0; row < rows; row++)
        for (float column = 0; column < columns; column++) {
            float at = x - w / 2 + w * (column + 0.5f) / columns, top = y - h + 14 + row * 44;
            // Counts along the diagonals, so dark windows never stand side by side: in the first
            // row columns 0, 3 and 6, in the second 2 and 5.
            bool dark = static_cast<int>(column + row) % 3 == 0;
            pen.Box(at - 9, top, 18, 26,
                    Color::Hex(!lit   ? 0x7FB4C4
                               : dark ? 0x8C6A5A
                                      : 0xFFD56B),
                    s.Has("arch") ? 9.f : 4.f);
            if (lit || s.Has("plain")) continue;
            for (float side : {-17.f, 10.f}) pen.Box(at + side, top, 7, 26, shutter, 2);
        }
}

void Tower(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 130), clock = y - h + 62;
    Color color = s.Paint(0, Color::Hex(0xEBCB9C));
    pen.Box(x - 20, y - h, 40, h + 6, {Lighter(color, 0.15f), color});
    pen.Box(x - 26, y - h - 4, 52, 10, Darker(color), 4);
    {
        Painter::Window roof(pen.On, {x - 40, y - h - 54, 80, 52});
        pen.Peak(x, y - h - 52, 52, 50, Roofs);
    }
    pen.Box(x - 9, y - h + 14, 18, 30, Color::Hex(0x7A5240), 9);
    pen.Disc(x, clock, 11, Trunk);
    pen.Disc(x, clock, 8, Theme::Panel);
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
        // Bands start 0.16 h apart but are 0.17 h high, so they overlap and leave no gap: for h =
        // 150 they start 24 apart and are 25.5 high. Each is 3 wider than the one above, from 44
        // to 56.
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
            // The peak is centred at -4 and the window ends there, so only its left half shows;
            // the gold sail is cut the same way to its right half.
            Painter::Window left(pen.On, {-60, -92, 56, 80});
            pen.Peak(-4, -92, 110, 78, sail);
        }
        {
            Painter::Window right(pen.On, {2, -74, 50, 62});
            pen.Peak(2, -74, 80, 60, Gold);
        }
        pen.Line(-1, -92, -1, -6, 5, Color::Hex(0x7F4526));
        {
            // The hull is a box 52 high with a radius of 26. The window hides all above -12, so
            // that only its round lower part is left.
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
    // Turn 0 is the top of the bow: the sine is -1 there, which gives y - 0.38 * radius. Positive
    // turns go right. At 0.28, where the bow ends, the sine is about -0.64, so the ends lie close
    // to y.
    auto at = [&](float turn) {  // on its bow, in half circles
        return Vec2{x + std::cos(Pi * (1.5f + turn)) * radius,
                    y + radius * (0.62f + std::sin(Pi * (1.5f + turn)))};
    };
    auto bow = [&](float thick, Color paint, float up) {
        constexpr int parts = 24;
        for (int i = 0; i < parts; i++) {
            Vec2 from = at(-0.28f + 0.56f * static_cast<float>(i) / parts),
                 to = at(-0.28f + 0.56f * static_cast<float>(i + 1) / parts);
            pen.Line(from.x, from.y - up, to.x, to.y - up, thick, paint);
        }
    };
    // Nine posts from turn -0.256 to 0.256, just inside the bow's ends at 0.28. They come first,
    // so that the deck covers their feet and the rail, 34 higher, crosses over them.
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
    // x is the left end here, not the middle. The second car starts 6 after the first, so the
    // train is w + 6 long.
    for (int car = 0; car < 2; car++) {
        // Five windows share the car less 30: for w = 560, half is 280 and each gets 50, of which
        // 10 stay free. The last pane ends 22 before the car does.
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
    // The strips are drawn twice: first rounded and 30 high, then square and 16 high over their
    // upper part. This leaves only the lower corners round.
    for (auto [top, height, radius] : {std::tuple{-86.f, 30.f, 8.f}, {-88.f, 16.f, 0.f}})
        for (int i = 0; i < 6; i++)
            pen.Box(x - w / 2 + static_cast<float>(i) * strip, y + top, strip, height, i % 2 ? b : a, radius);
}

// A tower and what it carries: a dome, or with rings a bell under ever smaller ones. Numbers: width, height,
// the tower's part of it, rings. Colours: wall, dome, tip.
void Rings(Pen& pen, const Sketch& s, float top) {
    // Spire calls this only with a count above 0, which the divisions by count rely on; top is
    // where the tower ends.
    float x = s.Number(0), w = s.Number(2), h = s.Number(3), count = s.Number(5);
    Color color = s.Paint(0), dark = Darker(color, 0.1f), light = Lighter(color, 0.3f);
    for (int i = 0; i < 3; i++) {
        auto step = static_cast<float>(i);
        pen.Box(x - w * (0.56f - step * 0.07f), top - h * 0.05f * (step + 1), w * (1.12f - step * 0.14f),
                h * 0.055f, i % 2 ? light : dark, 4);
    }
    float bell = top - h * 0.14f;
    {
        // The box for the bell is 0.6 h high, but only its upper 0.25 h lies in the window, so its
        // lower rounding never shows.
        Painter::Window above(pen.On, {x - w, bell - h * 0.3f, w * 2, h * 0.3f});
        pen.Box(x - w * 0.36f, bell - h * 0.25f, w * 0.72f, h * 0.6f, {Lighter(color, 0.35f), color},
                w * 0.34f);
        pen.Box(x + w * 0.08f, bell - h * 0.25f, w * 0.28f, h * 0.6f, Darker(color, 0.35f).Faded(0.18f),
                w * 0.14f);
    }
    pen.Box(x - w * 0.17f, bell - h * 0.29f, w * 0.34f, h * 0.06f, dark, 3);
    for (int i = 0; i < static_cast<int>(count); i++) {
        auto ring = static_cast<float>(i);
        // Rings narrow evenly: with w = 100 and 5 rings they are 36, 30, 24, 18 and 12 wide.
        // Together they fill 0.26 h whatever their number, each 1 higher than its share to close
        // the joints.
        float wide = w * 0.3f * (1 - ring / count) + 6;
        pen.Box(x - wide / 2, bell - h * 0.3f - h * 0.26f * (ring + 1) / count, wide, h * 0.26f / count + 1,
                i % 2 ? light : dark, 4);
    }
    pen.Line(x, bell - h * 0.55f, x, bell - h * 0.68f, 5, light);
    pen.Disc(x, bell - h * 0.68f, 5, Color::Hex(0xFFF6C8));
}

void Spire(Pen& pen, const Sketch& s) {
    // part is the tower's share of the height: with h = 200 and 0.25 the tower is 50 high and top
    // lies 50 above the ground. A part of 0 leaves the dome on the ground, with no wall.
    float x = s.Number(0), w = s.Number(2), h = s.Number(3), part = s.Number(4, 0.25f), tower = h * part;
    float top = s.Number(1) - tower, radius = w * 0.43f;
    Color wall = s.Paint(0), dome = s.Paint(1, wall), tip = s.Paint(2, Color::Hex(0xF0B838));
    Color opening = s.Has("lit") ? Color::Hex(0xFFD56B) : Darker(wall, 0.42f);
    if (part > 0) {
        pen.Box(x - radius, top, 2 * radius, tower + 6, {Lighter(wall, 0.22f), wall}, 3);
        pen.Box(x + w * 0.13f, top, w * 0.3f, tower + 6, Darker(wall, 0.4f).Faded(0.14f));
    }
    // A tall tower gets two ledges and one opening between them, from 0.6 to 0.8 of its height. A
    // lower one gets three narrow openings side by side, but none when it carries rings.
    if (part > 0.45f) {
        for (float ledge : {0.42f, 0.98f}) {
            pen.Box(x - w * 0.6f, top + tower * (1 - ledge), w * 1.2f, 8, Darker(wall), 4);
            pen.Box(x - w * 0.56f, top + tower * (1 - ledge) - 7, w * 1.12f, 8, Lighter(wall, 0.35f), 3);
        }
        pen.Box(x - w * 0.14f, top + tower * 0.2f, w * 0.28f, tower * 0.2f, opening, w * 0.14f);
    } else if (part > 0 && s.Number(5) == 0) {
        for (float i = -1; i <= 1; i++)
            pen.Box(x + i * w * 0.25f - w * 0.07f, top + tower * 0.2f, w * 0.14f, tower * 0.62f, opening,
                    w * 0.07f);
    }
    if (s.Number(5) > 0) return Rings(pen, s, top);
    {
        // The window ends at top and cuts the foot of the dome's ovals; the ledge drawn after it
        // covers the cut edge.
        Painter::Window above(pen.On, {x - w, top - radius * 1.5f, w * 2, radius * 1.5f});
        pen.Oval(x, top - radius * 0.12f, radius * 2, radius * 2.12f, {Lighter(dome, 0.28f), dome});
        pen.Oval(x + radius * 0.4f, top - radius * 0.1f, radius * 0.84f, radius * 1.8f,
                 Darker(dome, 0.35f).Faded(0.13f));
        pen.Oval(x - radius * 0.44f, top - radius * 0.3f, radius * 0.28f, radius * 0.92f, White.Faded(0.35f));
    }
    pen.Box(x - radius * 1.1f, top - 4, radius * 2.2f, 8, Lighter(wall, 0.3f), 4);
    float needle = top - radius * 1.14f;
    pen.Line(x, needle + 4, x, needle - h * 0.1f, 5, Darker(tip, 0.08f));
    pen.Disc(x, needle - h * 0.1f, 6, tip);
    if (s.Has("cross")) pen.Line(x - 9, needle - h * 0.06f, x + 9, needle - h * 0.06f, 5, Darker(tip, 0.08f));
}

// A step pyramid with stairs and a small house on top.
void Steps(Pen& pen, const Sketch& s) {
    constexpr int steps = 6;
    // The six steps take 0.8 of the height and the house with its roof the other 0.2: for h = 150
    // each step is 20 high and the house stands at 120.
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 340), h = s.Number(3, 150),
          step = h * 0.8f / steps;
    float top = y - step * steps, stairs = w * 0.15f, house = w * 0.2f;
    Color color = s.Paint(0);
    for (int i = 0; i < steps; i++) {
        float wide = w * (1 - static_cast<float>(i) * 0.125f), edge = y - step * static_cast<float>(i + 1);
        pen.Box(x - wide / 2, edge, wide, step + 2, {Lighter(color, 0.12f), Darker(color, 0.06f)}, 4);
        pen.Box(x, edge, wide / 2, step + 2, Darker(color, 0.3f).Faded(0.16f), 4);
        pen.Box(x - wide / 2 - 3, edge - 2, wide + 6, 7, Lighter(color, 0.34f), 3);
    }
    pen.Box(x - stairs / 2, top, stairs, step * steps, Lighter(color, 0.22f));
    for (int i = 0; i < steps * 3; i++)
        pen.Box(x - stairs / 2, top + static_cast<float>(i) * step / 3, stairs, 2.5f,
                Darker(color, 0.26f).Faded(0.55f));
    for (float side : {-stairs / 2, stairs / 2})
        pen.Box(x + side - 4, top, 8, step * steps, Darker(color, 0.12f), 3);
    pen.Box(x - house / 2, top - h * 0.17f, house, h * 0.17f + 2, {Lighter(color), color}, 3);
    pen.Box(x - house / 2 - 6, top - h * 0.2f, house + 12, 9, Darker(color, 0.14f), 4);
    pen.Box(x - 9, top - h * 0.12f, 18, h * 0.12f, Darker(color, 0.62f), 4);
}

// How many, and how high; the stone and two colours of painted bands. Several carry a beam.
void Columns(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), count = s.Number(2, 1), h = s.Number(3, 150);
    float step = h * 0.46f, w = h * 0.27f, high = h - 26;
    Color stone = s.Paint(0, Color::Hex(0xF0CC92));
    const std::array bands{s.Paint(1, Color::Hex(0x2F8FB5)), s.Paint(2, Color::Hex(0xD9563F))};
    for (float i = 0; i < count; i++) {
        float at = x + (i - (count - 1) / 2) * step;
        pen.Box(at - w * 0.66f, y - 9, w * 1.32f, 12, Darker(stone, 0.14f), 4);
        pen.Box(at - w / 2, y - high, w, high, {Lighter(stone, 0.18f), stone}, 5);
        pen.Box(at + w * 0.16f, y - high, w * 0.34f, high, Darker(stone, 0.42f).Faded(0.16f), 4);
        size_t band = 0;
        for (float up : {0.24f, 0.32f, 0.7f}) pen.Box(at - w / 2, y - high * up - 5, w, 7, bands[band++ % 2]);
        pen.Box(at - w * 0.62f, y - high - 2, w * 1.24f, 9, bands[0], 4);
        pen.Box(at - w * 0.76f, y - high - 14, w * 1.52f, 16, Lighter(stone, 0.12f), 8);
    }
    // A single column carries nothing; the beam for more reaches half a step past the outer ones.
    if (count < 2) return;
    float beam = step * count;
    pen.Box(x - beam / 2, y - h - 6, beam, 22, {Lighter(stone, 0.22f), stone}, 3);
    pen.Box(x - beam / 2 - 8, y - h - 14, beam + 16, 12, Darker(stone, 0.1f), 4);
    // The discs are 26 apart and stop at least 6 before the beam's end: a beam of 138 gets five,
    // at 20 to 124.
    for (int i = 0; 20 + i * 26 < static_cast<int>(beam) - 6; i++)
        pen.Disc(x - beam / 2 + 20 + static_cast<float>(i) * 26, y - h + 6, 5,
                 bands[static_cast<size_t>(i) % 2]);
}

// Lit from within.
void Tent(Pen& pen, const Sketch& s) {
    constexpr Color light = Color::Hex(0xFFB85A);
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), high = w * 0.72f;
    Color cloth = s.Paint(0, light);
    pen.Glow(x, y - w * 0.3f, w * 0.9f, light, 0.5f);
    // Stays in force to the end of the function, so it also cuts the entrance, which reaches 0.06
    // w below y.
    Painter::Window above(pen.On, {x - w, y - high - 4, w * 2, high + 4});
    pen.Peak(x, y - high, w * 1.1f, high, Lighter(cloth, 0.12f));
    {
        // Shows only what is right of x: the same peak again, darker, shades that half.
        Painter::Window shade(pen.On, {x, y - high, w, high});
        pen.Peak(x, y - high, w * 1.1f, high, Darker(cloth, 0.24f));
    }
    pen.Peak(x, y - w * 0.44f, w * 0.36f, w * 0.5f, Darker(cloth, 0.45f), 3);
}

// A long boat with raised ends and wares. Numbers: size, and how high its bow is. Colours: hull, roof, and
// the flowers on that.
void Barge(Pen& pen, const Sketch& s) {
    float bow = s.Number(3, 34);
    Color hull = s.Paint(0), roof = s.Paint(1);
    Sized(pen, s, 2, [&] {
        pen.Oval(0, 4, 260, 16, White.Faded(0.3f));
        for (auto [side, up] : {std::pair{-1.f, bow}, {1.f, 20.f}}) {
            pen.Line(side * 96, -12, side * 134, -12 - up, 15, Darker(hull, 0.25f));
            pen.Line(side * 96, -16, side * 134, -16 - up, 9, hull);
        }
        size_t count = s.Words.size();
        // Wares spread over 170 around the middle: three stand at -85, 0 and 85. A single one
        // stands at 0, and the divisor 1 keeps its step from dividing by zero.
        for (size_t i = 0; i < count; i++)
            pen.Glyph(s.Words[i],
                      (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * 170 /
                          static_cast<float>(count > 1 ? count - 1 : 1),
                      i % 2 ? -41 : -36, 44);
        if (s.Colors.size() > 1) {
            for (float post : {-72.f, 0.f, 72.f}) pen.Box(post - 3, -92, 6, 72, Trunk);
            for (int i = 0; i < 9; i++)
                pen.Box(-90 + static_cast<float>(i) * 20, -112 + static_cast<float>(std::abs(i - 4)) * 1.6f,
                        20, 28, i % 2 ? Color::Hex(0xFFF3DC) : roof, 7);
            pen.Box(-92, -114, 184, 14, roof, 7);
        }
        // The test for a third colour also keeps the remainder below from dividing by zero.
        for (int i = 0; i < 13 && s.Colors.size() > 2; i++) {
            // From half a turn to a whole one the sine is negative, so the flowers rise from -64
            // at the left over the top at -138 to 64 at the right.
            float angle = Pi * (1 + static_cast<float>(i) / 12);
            pen.Disc(std::cos(angle) * 64, -108 + std::sin(angle) * 30, 9,
                     s.Paint(2 + static_cast<size_t>(i) % (s.Colors.size() - 2)));
        }
        {
            Painter::Window water(pen.On, {-124, -24, 248, 30});
            pen.Box(-118, -50, 236, 54, {Lighter(hull, 0.12f), hull}, 27);
        }
        pen.Box(-116, -25, 232, 8, Lighter(hull, 0.45f), 4);
        for (float nail = -70; nail <= 70; nail += 35) pen.Disc(nail, -9, 4.5f, Lighter(hull, 0.5f));
        // Leaves only this lambda; ribbons are for bows higher than 60.
        if (bow <= 60) return;
        float ribbon = 0;
        for (Color color : {Theme::Red.Bottom, Gold, Theme::Blue.Top}) {
            float up = 12 + bow * (0.66f + ribbon * 0.1f);
            pen.Line(-124 - ribbon * 3.4f, -up, -130 - ribbon * 3, 20 - up, 5, color);
            ribbon++;
        }
    });
}
}  // namespace

const ViewKinds& Buildings() {
    // Made at the first call and kept, so the returned reference stays valid. Cottage, Mansion and
    // Rings have no name here, as House and Spire choose them.
    static const ViewKinds kinds{{"House", House},     {"Tower", Tower},   {"Lighthouse", Lighthouse},
                                 {"Boat", Boat},       {"Bridge", Bridge}, {"Train", Train},
                                 {"Stall", Stall},     {"Spire", Spire},   {"Steps", Steps},
                                 {"Columns", Columns}, {"Tent", Tent},     {"Barge", Barge}};
    return kinds;
}
