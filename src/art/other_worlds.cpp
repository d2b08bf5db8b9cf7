// What is seen behind the houses of the Moon, the Farm, the Wizard Tower, the Haunted House and Santa's
// village.
#include <array>
#include <cmath>

#include "art/trimmings.h"
#include "art/view_kinds.h"
#include "platform/screen/theme.h"

namespace {
// Barn, Turret and Cabin all light their windows with Lit, and Arch does too through the Turret it
// draws, so a change of that yellow shows in all four.
constexpr Color White = Theme::White, Cream = Color::Hex(0xFFF6E6), Lit = Color::Hex(0xFFD56B);
constexpr Color Plum = Color::Hex(0x3A2448);

// --- The Moon.

void Earth(Pen& pen, const Sketch& s) {
    // X, Y, W and H are shares of the globe's radius, with X and Y at the middle of the land; Turn
    // is in degrees.
    struct Spot {
        float X, Y, W, H, Turn;
        bool Dark;
    };
    // Nothing clips the lands to the disc, so each must stay within one radius of the centre. The
    // last one is at 0.72 down with half a width of 0.25, and its far end comes to about 0.78.
    constexpr Spot lands[]{{-0.34f, -0.3f, 0.74f, 0.4f, -18, false}, {-0.12f, -0.52f, 0.5f, 0.26f, 12, true},
                           {0.3f, 0.1f, 0.5f, 0.66f, 14, false},     {0.2f, -0.12f, 0.44f, 0.3f, -24, true},
                           {-0.44f, 0.34f, 0.34f, 0.44f, 20, false}, {0.5f, -0.42f, 0.24f, 0.24f, 0, true},
                           {0.05f, 0.72f, 0.5f, 0.14f, 0, false}};
    // Here x and y are the middle of a cloud, not its corner as a Rect usually has it; the loop
    // below takes off half the size. The first cloud runs from -0.75 to 0.15 of the radius, or
    // -67.5 to 13.5 when r is 90.
    constexpr Rect clouds[]{{-0.3f, -0.06f, 0.9f, 0.1f},
                            {0.22f, -0.62f, 0.6f, 0.09f},
                            {0.2f, 0.46f, 0.9f, 0.1f},
                            {-0.2f, 0.6f, 0.5f, 0.08f}};
    // Number takes a place in the sketch's list and a fallback for when it is left out. Places 0
    // and 1 hold the position here, and the scope below moves the origin there, so the rest is
    // drawn around 0, 0.
    const float r = s.Number(2, 90);
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)});
    pen.Glow(0, 0, r * 1.7f, Color::Hex(0x5FB8FF));
    pen.Disc(0, 0, r, {Color::Hex(0x8AD8FF), Color::Hex(0x1D66BE)});
    for (const Spot& land : lands) {
        // Moving the origin to the land before turning makes the oval spin about its own middle
        // instead of swinging around the globe.
        Painter::Scope turned(pen.On, Vec2{land.X, land.Y} * r, {1, 1}, land.Turn);
        pen.Oval(0, 0, land.W * r, land.H * r, Color::Hex(land.Dark ? 0x4E9E4A : 0x7CC85E));
    }
    for (const Rect& cloud : clouds)
        pen.Box((cloud.x - cloud.w / 2) * r, (cloud.y - cloud.h / 2) * r, cloud.w * r, cloud.h * r,
                White.Faded(0.78f), r * 0.06f);
    pen.Oval(-r * 0.36f, -r * 0.56f, r * 0.5f, r * 0.26f, White.Faded(0.28f));
}

void Saturn(Pen& pen, const Sketch& s) {
    constexpr Color ring = Color::Hex(0xFFE2B0);
    const float r = s.Number(2, 44);
    const Color color = s.Paint(0, Color::Hex(0xF0C07A));
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, -16);
    // The ring is drawn in two halves with the planet between them: the upper, darker half first
    // so that the disc hides its middle, and the lower half last so that it passes in front.
    // Angles count in half turns, so 1 to 2 is the upper half.
    DrawBend(pen, {}, {r * 1.8f, r / 2}, 1, 2, 9, Darker(ring, 0.2f));
    pen.Disc(0, 0, r, {Lighter(color, 0.3f), Darker(color, 0.1f)});
    for (float band : {-0.4f, 0.05f, 0.45f}) {
        // Half the width of the disc at this height, from the circle's equation, shortened to 0.86
        // so the band's ends stay inside the edge. For the band at 0.45 the root is 0.893, which
        // gives about 0.77 r.
        const float half = r * 0.86f * std::sqrt(1 - band * band);
        pen.Box(-half, band * r, half * 2, r * 0.12f, Darker(color, 0.16f).Faded(0.5f), 4);
    }
    DrawBend(pen, {}, {r * 1.8f, r / 2}, 0, 1, 9, ring);
}

// Rounded ridges: their height, which of many, and how many.
void Ridge(Pen& pen, const Sketch& s) {
    float y = s.Number(0), high = s.Number(1), count = s.Number(3, 7);
    Color color = s.Paint(0);
    // The seed comes from the sketch, so the same sketch gives the same ridges at each drawing.
    // Every call of any() moves the sequence on: one more call in the loop would reshape all later
    // ridges.
    Seeded any(static_cast<int>(s.Number(2, 3)));
    // Starting at -1 and ending on count itself adds one ridge beyond either side, so the random
    // shifts leave no bare edge: a count of 7 draws 9. The count also divides the canvas width, so
    // it must be above zero.
    for (float i = -1; i <= count; i++) {
        float w = CanvasSize.x / count * (1.1f + any() * 0.9f),
              x = (i + 0.5f) * CanvasSize.x / count + any() * 50, h = high * (0.5f + any() * 0.9f);
        // The oval is centred on the ground line and twice as high as the ridge, so h is what
        // rises above y. The box after the loop covers the lower halves and has to come last.
        pen.Oval(x, y, w, h * 2, {Lighter(color, 0.16f), color});
        pen.Oval(x + w * 0.2f, y + 2, w / 2, h * 1.3f, Darker(color).Faded(0.3f));
        pen.Oval(x, y - h * 0.86f, w * 0.4f, h * 0.22f, Darker(color, 0.26f).Faded(0.7f));
    }
    pen.Box(0, y, CanvasSize.x, 160, color);
}

// A dome over a garden.
void Glass(Pen& pen, const Sketch& s) {
    constexpr Color line = Color::Hex(0xE6F8FF, 0.5f);
    Vec2 foot{s.Number(0), s.Number(1)};
    float w = s.Number(2), h = s.Number(3);
    {
        // The oval is a whole one, twice as high as the dome; the window lets through its upper
        // half. The braces end the window before the ribs and the base are drawn, which reach
        // outside it.
        Painter::Window above(pen.On, {foot.x - w / 2, foot.y - h, w, h});
        pen.Oval(foot.x, foot.y, w, h * 2, s.Paint(0, Color::Hex(0x9FE3FF)).Faded(0.14f));
    }
    // Ribs are upper halves of ellipses that share the dome's height and differ in width, so they
    // all meet at the top. Dividing by 4.6 instead of 5 puts the widest at 0.87 of the half width.
    for (float i = 1; i < 5; i++) DrawBend(pen, foot, {w / 2 * i / 4.6f, h}, 1, 2, 4, line);
    // Hoops at 0.36 and 0.7 of the height. The root gives the dome's half width there, 0.93 and
    // 0.71 of that at the foot, so the ends touch the outline. Their lower halves alone are drawn,
    // as the side nearer the viewer.
    for (float part : {0.36f, 0.7f})
        DrawBend(pen, {foot.x, foot.y - h * part}, {std::sqrt(1 - part * part) * w / 2, h * 0.06f}, 0, 1, 4,
                 line);
    DrawBend(pen, foot, {w / 2, h}, 1, 2, 9, Color::Hex(0xDCE6F2));
    DrawBend(pen, foot, {w / 2, h}, 1.14f, 1.34f, 7, White.Faded(0.8f));
    pen.Box(foot.x - w / 2 - 10, foot.y - 12, w + 20, 18, {Color::Hex(0xE9EEF6), Color::Hex(0xAEB8CA)}, 8);
}

// Glyphs side by side on a ledge: its height and their size.
void Ledge(Pen& pen, const Sketch& s) {
    // The canvas is shared out evenly and each glyph stands in the middle of its share: four words
    // put them at 1/8, 3/8, 5/8 and 7/8 of the width. With no words the step is infinite, but the
    // loop never uses it and the plank is drawn alone.
    float y = s.Number(0), size = s.Number(1, 60), step = CanvasSize.x / static_cast<float>(s.Words.size());
    pen.Box(0, y, CanvasSize.x, s.Number(2, 14), {Lighter(s.Paint(0), 0.14f), s.Paint(0)}, 4);
    // Glyphs are lifted in a cycle of three, by nothing, once and twice the sketch's fourth
    // number, so the row isn't level.
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], (static_cast<float>(i) + 0.5f) * step,
                  y - size * 0.46f - static_cast<float>(i % 3) * s.Number(3), size);
}

// --- The Farm.

void Barn(Pen& pen, const Sketch& s) {
    constexpr Color roof = Color::Hex(0x8A4A3A);
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 300), h = s.Number(3, 150);
    Color color = s.Paint(0, Color::Hex(0xD2483A));
    {
        // Both peaks have their base 0.03 w below the top of the wall, 9 at a width of 300. The
        // window ends 3 below it, which trims the rounded lower corners to a straight eave.
        Painter::Window gable(pen.On, {x - w, y - h - w * 0.45f, w * 2, w * 0.45f + 3});
        pen.Peak(x, y - h - w * 0.35f, w * 1.24f, w * 0.38f, roof, 12);
        pen.Peak(x, y - h - w * 0.27f, w * 0.98f, w * 0.3f, Lighter(color, 0.05f), 8);
    }
    pen.Box(x - w / 2, y - h, w, h + 4, {Lighter(color, 0.1f), color});
    // Starting one board in and stopping before w keeps lines off the wall's edges; a width of 300
    // gets 13 of them, from 22 to 286.
    for (float board = 22; board < w; board += 22)
        pen.Box(x - w / 2 + board, y - h, 3, h, Darker(color, 0.25f).Faded(0.4f));
    float wide = w * 0.36f, high = h * 0.68f;
    pen.Box(x - wide / 2 - 7, y - high - 7, wide + 14, high + 9, Cream, 4);
    pen.Box(x - wide / 2, y - high, wide, high, Darker(color, 0.22f));
    // Each side gets the crossed braces of one door leaf and a window beside the door. At a width
    // of 300 a leaf is 54 wide and its cross 43, so the braces stay within the leaf. The post
    // between the leaves comes after and covers where they meet.
    for (float side : {-1.f, 1.f}) {
        float door = x + side * wide / 4, half = wide * 0.2f;
        pen.Line(door - half, y - high + 6, door + half, y - 6, 6, Cream);
        pen.Line(door + half, y - high + 6, door - half, y - 6, 6, Cream);
        pen.Box(x + side * w * 0.35f - 17, y - h + 26, 34, 40, Cream, 4);
        pen.Box(x + side * w * 0.35f - 12, y - h + 31, 24, 30, Lit);
    }
    pen.Box(x - 3, y - high, 6, high, Cream);
    pen.Disc(x, y - h - w * 0.09f, w * 0.07f, Cream);
    pen.Disc(x, y - h - w * 0.09f, w * 0.05f, Lit);
    for (float side : {-1.f, 1.f})  // the ends of the roof
        pen.Box(x + side * w * 0.56f - w * 0.07f, y - h - 5, w * 0.14f, 13, Cream, 6);
    pen.Box(x - 44, y - h + 14, 88, 66, Cream, 6);
    pen.Box(x - 37, y - h + 21, 74, 59, Color::Hex(0x5A2A22));
    // Nine tufts, 7.5 apart, go from -30 to 30 and rise by 0, 5 and 10 in turn. With a radius of
    // 13 they reach 43 to either side, past the opening's 37 but still on the frame, which ends at
    // 44.
    for (int i = 0; i < 9; i++)
        pen.Disc(x - 30 + static_cast<float>(i) * 7.5f, y - h + 68 - static_cast<float>(i % 3) * 5, 13,
                 Color::Hex(i % 2 ? 0xF6D06A : 0xE3B04A));
    pen.Glyph("🐓", x, y - h - w * 0.38f, 50);
}

// Three rolls of it.
void Hay(Pen& pen, const Sketch& s) {
    // The upper roll is last so that it lies over the two below it. Those two are 74 apart and 72
    // wide, which leaves a gap of 2.
    for (Vec2 roll : {Vec2{-40, 0}, {34, 0}, {-4, -50}}) {
        const float x = s.Number(0) + roll.x, y = s.Number(1) + roll.y;
        // This darker roll is 2 lower than the bright one drawn over it and 2 higher in size, so a
        // rim of 4 shows beneath as shadow.
        pen.Box(x - 36, y - 52, 72, 52, Color::Hex(0xC9962E), 26);
        pen.Box(x - 36, y - 54, 72, 50, {Color::Hex(0xFBDD85), Color::Hex(0xE3B04A)}, 25);
        pen.Disc(x, y - 29, 14, Color::Hex(0xD9A53A));
        pen.Disc(x, y - 29, 7, Color::Hex(0xF6D06A));
    }
}

void Silo(Pen& pen, const Sketch& s) {
    constexpr Color steel = Color::Hex(0xC9D3DB);
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 70), h = s.Number(3, 210);
    // The roof is a full disc as wide as the silo, and the body drawn next hides its lower half.
    // Drawn the other way round, it would hang down over the wall.
    pen.Disc(x, y - h, w / 2, {Color::Hex(0xE9705A), Color::Hex(0xB8443A)});
    pen.Box(x - w / 2, y - h, w, h + 4, {Lighter(steel), steel});
    for (float ring = 34; ring < h; ring += 34)
        pen.Box(x - w / 2, y - ring, w, 4, Darker(steel, 0.22f).Faded(0.6f));
}

// A mill without its sails, which turn.
void Mill(Pen& pen, const Sketch& s) {
    constexpr Color roof = Color::Hex(0xB8583E), wall = Color::Hex(0xFFF3DC);
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 230);
    // Eight courses from the ground up, narrowing from 0.46 h to 0.278 h. They are set 0.09 h
    // apart but are 0.095 h high, so each laps over the one below and no gap opens between them.
    // The last has the roof's colour and carries the cap.
    for (float i = 0; i < 8; i++) {
        float w = h * (0.46f - i * 0.026f);
        pen.Box(x - w / 2, y - h * 0.72f * (i + 1) / 8, w, h * 0.095f,
                i > 6 ? Gradient(roof) : Gradient(Lighter(wall), Darker(wall, 0.05f)), 3);
    }
    {
        Painter::Window cap(pen.On, {x - h * 0.3f, y - h * 0.98f, h * 0.6f, h * 0.28f});
        pen.Peak(x, y - h * 0.96f, h * 0.42f, h * 0.27f, roof, 10);
    }
    pen.Box(x - h * 0.06f, y - h * 0.2f, h * 0.12f, h * 0.2f, Color::Hex(0x7A4A32), h * 0.06f);
    pen.Disc(x, y - h * 0.38f, h * 0.045f, Color::Hex(0x7FB8D0));
}

void FieldRows(Pen& pen, const Sketch& s) {
    float y = s.Number(0), h = s.Number(1);
    pen.Box(0, y, CanvasSize.x, h, s.Paint(0));
    // Furrows fan out from 26 apart at the far edge to 90 apart past the near one, all about x =
    // 540, which gives the field its depth. The lines run 30 beyond the box, so whatever lies in
    // front has to cover their ends.
    for (float i = -16; i <= 16; i++)
        pen.Line(540 + i * 26, y, 540 + i * 90, y + h + 30, 9, s.Paint(1).Faded(0.8f));
}

void Mere(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2);
    pen.Oval(x, y, w + 24, 66, Color::Hex(0xC9B070));
    pen.Oval(x, y, w, 52, {Color::Hex(0xA6E3EE), Color::Hex(0x5FB6CC)});
    // The glints have fixed places and don't follow w. They reach from -115 to 105, so a water
    // much narrower than 240 would have them on its shore.
    for (Rect light : {Rect{-115, -6, 70, 4}, {15, 6, 90, 4}, {-35, 12, 50, 4}})
        pen.Box(x + light.x, y + light.y, light.w, light.h, White.Faded(0.7f), 2);
}

// --- The Wizard Tower.

void Books(Pen& pen, const Sketch& s) {
    constexpr std::array colors{Color::Hex(0xC8504A), Color::Hex(0x3F7FB8), Color::Hex(0xE0A83A),
                                Color::Hex(0x5E9E5A), Color::Hex(0x8A5AC0), Color::Hex(0xD9743C),
                                Color::Hex(0x3F9E98), Color::Hex(0xD8638A), Color::Hex(0xEBD9B0)};
    constexpr std::array things{"🔮", "🕯️", "🧪", "💀", "🏺"};
    constexpr Color wood = Color::Hex(0x6A4030);
    // The height is split into rows of about 62: 200 makes 3 rows of 66.7. Below 31 the count
    // rounds to 0, and then the loop that divides by it doesn't run, leaving an empty case.
    float left = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3), rows = std::round(h / 62);
    Seeded any(static_cast<int>(s.Number(4, 3)));
    pen.Box(left - 9, y - 9, w + 18, h + 14, Darker(wood), 8);
    pen.Box(left, y, w, h, Darker(wood, 0.5f));
    for (float row = 1; row <= rows; row++) {
        float board = y + h / rows * row - 10;
        // The loop has no step of its own, since a book moves x by its width and a thing by 44. A
        // book may start up to 16 before the end and be 24 wide, so it can stick out by 8, just
        // within the case's border of 9.
        for (float x = left + 5; x < left + w - 16;) {
            float wide = 11 + any() * 13, high = h / rows * (0.56f + any() * 0.28f);
            // The factor 0.999 keeps the index below the size even if any() gives 1: nine colours
            // make 8.99, so 8 at most. The 4.99 for the five things does the same.
            Color color = colors[static_cast<size_t>(any() * 0.999f * colors.size())];
            // A thing needs room for its 44, hence the stricter limit of 52. The width, height and
            // colour were already drawn from any() by now, so moving this test above them would
            // change every shelf.
            if (any() < 0.07f && x < left + w - 52) {
                pen.Glyph(things[static_cast<size_t>(any() * 4.99f)], x + 21, board - 18, 38);
                x += 44;
                continue;
            }
            pen.Box(x, board - high, wide, high, {Lighter(color, 0.1f), color}, 3);
            pen.Box(x, board - high * 0.76f, wide, 4, Color::Hex(0xFFE3A0, 0.75f));
            x += wide + 1.5f;
        }
        // The board comes after its books, so their feet stand cleanly on its upper edge.
        pen.Box(left - 4, board, w + 8, 11, {Lighter(wood), wood}, 3);
    }
}

void Turret(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 80), h = s.Number(3, 170);
    Color wall = s.Paint(0), roof = s.Paint(1), gold = Color::Hex(0xFFE9A8);
    pen.Box(x - w / 2, y - h, w, h + 4, {Lighter(wall, 0.16f), wall});
    pen.Box(x + w * 0.14f, y - h, w * 0.36f, h, Darker(wall, 0.4f).Faded(0.16f));
    // Bricks alternate between the left edge and the middle from row to row, 26 apart, to suggest
    // masonry without drawing every stone.
    for (int i = 0; static_cast<float>(i) * 26 < h; i++)
        pen.Box(x - w / 2 + (i % 2 ? 8 : w / 2), y - h + 14 + static_cast<float>(i) * 26, w * 0.26f, 7,
                Darker(wall, 0.22f).Faded(0.5f), 3);
    pen.Box(x - w * 0.58f, y - h - 6, w * 1.16f, 14, Lighter(wall, 0.24f), 5);
    {
        // The roof is drawn twice with the same measures, the second time darker and through a
        // window that begins at x, so its right half lies in shade. Change the shape in both
        // calls, or the shadow no longer fits the roof.
        Painter::Window tip(pen.On, {x - w, y - h - w * 1.5f, w * 2, w * 1.5f - 4});
        pen.Peak(x, y - h - w * 1.36f, w * 1.3f, w * 1.36f, roof, 6);
        Painter::Window shade(pen.On, {x, y - h - w * 2, w, w * 2});
        pen.Peak(x, y - h - w * 1.36f, w * 1.3f, w * 1.36f, Darker(roof), 6);
    }
    pen.Glow(x, y - h * 0.72f + 16, 34, Lit, 0.4f);
    pen.Box(x - 9, y - h * 0.72f, 18, 32, Lit, 9);
    // The pole starts at 1.3 w, below the roof's point at 1.36 w, so that it doesn't float above
    // the rounded tip.
    pen.Line(x, y - h - w * 1.3f, x, y - h - w * 1.6f, 4, gold);
    pen.Disc(x, y - h - w * 1.6f, 5, gold);
}

// A tall window with the night behind it.
void Arch(Pen& pen, const Sketch& s) {
    constexpr Color frame = Color::Hex(0xC9B8E0);
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    // Rounding by half the width makes the arched top but rounds the foot as well, so a second box
    // squares the lower part. The pane below is built the same way; its lower box covers half the
    // height, enough as long as h is no less than w.
    pen.Box(x - w / 2 - 14, y - h - 14, w + 28, h + 18, frame, w / 2 + 14);
    pen.Box(x - w / 2 - 14, y - h * 0.4f, w + 28, h * 0.4f + 8, frame, 6);
    pen.Box(x - w / 2, y - h, w, h, {Color::Hex(0x1A1650), Color::Hex(0x5A4AA8)}, w / 2);
    pen.Box(x - w / 2, y - h / 2, w, h / 2, Color::Hex(0x4A3E96));
    Seeded any(5);
    for (int i = 0; i < 30; i++) {
        float star = x + (any() - 0.5f) * w * 0.8f;
        pen.Disc(star, y - h * 0.85f + any() * h * 0.5f, 2 + any() * 2.4f, Color::Hex(0xFFF6D8));
    }
    pen.Glow(x + w * 0.2f, y - h * 0.76f, 110, Color::Hex(0xFFF3C4), 0.45f);
    pen.Disc(x + w * 0.2f, y - h * 0.76f, 44, Color::Hex(0xFFF6D8));
    {
        // The text is read once and kept for later calls. After the kind come the numbers in the
        // order Turret asks for them, x, y, width and height, and then its colours for wall and
        // roof. The scope places it, so its own position is 0, 0.
        static const Sketch far("Turret 0 0 50 110 3A2E78 2A2060");
        Painter::Scope place(pen.On, {x - w * 0.3f, y - 34});
        Turret(pen, far);
    }
    // Bars come last, so that they cross in front of the stars, the moon and the far turret.
    for (float bar : {-0.17f, 0.17f}) pen.Box(x + bar * w - 3, y - h + w * 0.1f, 6, h - w * 0.1f, frame);
    pen.Box(x - w / 2, y - h * 0.46f, w, 7, frame);
}

// --- The Haunted House.

void BigMoon(Pen& pen, const Sketch& s) {
    // Each spot is across, down and radius, as shares of the moon's radius. With r at 90 the first
    // lies 32.4 to the left and 27 down, and is 18 in radius. Nothing clips them, so keep them
    // within the disc.
    constexpr std::array spots{std::array{-0.36f, -0.2f, 0.2f}, std::array{0.3f, 0.24f, 0.26f},
                               std::array{0.1f, -0.5f, 0.13f}, std::array{-0.2f, 0.45f, 0.14f}};
    float x = s.Number(0), y = s.Number(1), r = s.Number(2, 90);
    Color color = s.Paint(0, Color::Hex(0xFFD98A));
    pen.Glow(x, y, r * 1.9f, color, 0.6f);
    pen.Disc(x, y, r, {Lighter(color, 0.35f), color});
    for (auto [across, down, size] : spots)
        pen.Disc(x + across * r, y + down * r, size * r, Darker(color, 0.12f).Faded(0.5f));
}

void Manor(Pen& pen, const Sketch& s) {
    constexpr Color Window = Color::Hex(0xFFC24A);
    // Draws one part of the house about its own foot: place, width, height, lean in degrees, and
    // the roof's height as a share of the width. The walls go 14 below the foot, so a leaning
    // corner doesn't lift off the ground.
    auto wing = [&](float x, float w, float h, float leans, float roof) {
        Painter::Scope place(pen.On, {x, 0}, {1, 1}, leans);
        pen.Peak(0, -h - w * roof, w * 1.34f, w * roof, Darker(Plum, 0.35f), 5);
        pen.Box(-w / 2, -h, w, h + 14, {Lighter(Plum, 0.12f), Plum});
        // Whole windows that fit, but at least one column: widths of 84 and 74 give one, 130 gives
        // two. There is no such minimum for rows, so a wing lower than 58 would have none.
        int columns = std::max(1, static_cast<int>(w / 44)), rows = static_cast<int>(h / 58);
        for (int i = 0; i < rows * columns; i++) {
            float at = -w / 2 + w * (static_cast<float>(i % columns) + 0.5f) / static_cast<float>(columns),
                  top = -h + 12 + static_cast<float>(i / columns) * 54;
            pen.Glow(at, top + 14, 26, Window, 0.4f);
            Painter::Scope hangs(pen.On, {at, top + 15}, {1, 1}, i % 2 ? 7 : -6);
            pen.Box(-10, -15, 20, 30, Window, 10);
            pen.Box(-1.5f, -15, 3, 30, Plum);
        }
    };
    Sized(pen, s, 2, [&] {
        // The middle wing comes last to stand in front. It reaches from -65 to 65 and so covers
        // the inner edge of the left wing, at -54.
        wing(-96, 84, 120, -5, 0.9f);
        wing(104, 74, 160, 6, 1.15f);
        wing(0, 130, 150, -2, 0.62f);
        pen.Box(-18, -52, 36, 56, Color::Hex(0x1E1028), 18);
        pen.Box(-12, -44, 24, 48, Color::Hex(0xFF8A2E, 0.85f), 12);
    });
}

void BareTree(Pen& pen, const Sketch& s) {
    // From, to and thickness. Branches start where an earlier one ends, or on the trunk itself as
    // the one at -4, -50 does, and get thinner outward from 22 to 5. Moving a fork means moving
    // every branch that starts there.
    constexpr std::tuple<Vec2, Vec2, float> branches[]{
        {{0, 6}, {-6, -90}, 22},       {{-6, -90}, {-50, -160}, 13},  {{-6, -90}, {34, -150}, 14},
        {{-50, -160}, {-96, -176}, 7}, {{-50, -160}, {-44, -214}, 7}, {{34, -150}, {84, -168}, 8},
        {{34, -150}, {30, -206}, 8},   {{-4, -50}, {40, -84}, 9},     {{40, -84}, {72, -82}, 5}};
    Sized(pen, s, 2, [&] {
        for (const auto& [from, to, thick] : branches)
            pen.Line(from.x, from.y, to.x, to.y, thick, s.Paint(0, Color::Hex(0x2A1A34)));
    });
}

// A crooked window; its turn, and who looks out.
void Crook(Pen& pen, const Sketch& s) {
    constexpr Color frame = Color::Hex(0x3A2230), shutter = Color::Hex(0x5A3A48);
    float w = s.Number(2), h = s.Number(3), radius = s.Has("arch") ? w / 2 : 5;
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, s.Number(4));
    for (float side : {-1.f, 1.f}) {
        if (s.Has("bare")) break;  // without shutters
        // The scale of side mirrors the left shutter, so one drawing that goes towards positive x
        // opens outward on both sides.
        Painter::Scope hangs(pen.On, {side * (w / 2 + 6), 0}, {side, 1}, side > 0 ? -9.f : 5.f);
        pen.Box(0, -h, w * 0.42f, h, shutter, 5);
        for (float slat = 0; slat < 5; slat++)
            pen.Box(w * 0.06f, -h + 10 + slat * h * 0.19f, w * 0.3f, h * 0.08f, Color::Hex(0x43283A), 3);
    }
    pen.Glow(0, -h / 2, w * 0.95f, Color::Hex(0xFFC24A), 0.42f);
    pen.Box(-w / 2 - 10, -h - 10, w + 20, h + 20, frame, radius + 10);
    pen.Box(-w / 2, -h, w, h, {Color::Hex(0xFFE48A), Color::Hex(0xF59A3A)}, radius);
    // An arched pane is rounded at its foot too, and this box squares it. Its gradient starts at
    // about the middle colour of the whole pane's, so no seam shows halfway up.
    if (s.Has("arch")) pen.Box(-w / 2, -h / 2, w, h / 2, {Color::Hex(0xFAC065), Color::Hex(0xF59A3A)});
    static const Sketch moon("BigMoon 0 0 36 FFF3C0");
    // Words serve two ends: "arch" and "bare" are switches read above, while "moon" and glyphs are
    // what is seen inside. A glyph is told by its first byte being over 127, outside plain
    // letters; the cast matters because char may be signed, and such a byte would then be
    // negative.
    for (const std::string& word : s.Words) {
        Painter::Scope inside(pen.On, {0, -h * (word == "moon" ? 0.62f : 0.4f)});
        if (word == "moon")
            BigMoon(pen, moon);
        else if (static_cast<unsigned char>(word.front()) > 127)
            pen.Glyph(word, 0, 0, w * 0.7f);
    }
    // The crossbars follow the words, so that whoever looks out stays behind them.
    pen.Line(-2, -h + 2, 4, 0, 7, frame);
    pen.Line(-w / 2, -h * 0.52f, w / 2, -h * 0.44f, 7, frame);
    pen.Box(-w / 2 - 20, 2, w + 40, 14, Lighter(frame, 0.14f), 5);
}

// A cobweb in a corner; its size, less than nothing to the left.
void Web(Pen& pen, const Sketch& s) {
    constexpr Color thread = Color::Hex(0xEDE3F5, 0.6f);
    constexpr float threads = 4;
    const float size = std::abs(s.Number(2, 230));
    // The sign of the size is used here alone, to mirror the web to the left; the lengths use its
    // absolute value. The threads below are therefore worked out for the right-hand side only.
    Painter::Scope corner(pen.On, {s.Number(0), s.Number(1)}, {s.Number(2, 230) < 0 ? -1.f : 1.f, 1});
    // A point on thread i at a distance from the corner. The threads share a quarter turn: thread
    // 2 of 4 is at 45 degrees, so 100 out is 70.7 across and 70.7 down. Halves are allowed and
    // fall between two threads.
    auto at = [](float i, float out) {
        const float angle = i / threads * Pi / 2;
        return Vec2{std::cos(angle) * out, std::sin(angle) * out};
    };
    auto line = [&](Vec2 from, Vec2 to, float thick) { pen.Line(from.x, from.y, to.x, to.y, thick, thread); };
    for (float i = 0; i <= threads; i++) line({}, at(i, size), 3);
    for (float ring = 1; ring < 5; ring++)
        for (float i = 0; i < threads; i++) {
            const float out = size * ring / 4.6f;
            // Midway between two threads the ring is pulled in to 0.86 of its distance, where a
            // straight line would pass at 0.98, so it sags toward the corner. For a size of 230
            // the rings are at 50, 100, 150 and 200.
            const Vec2 sags = at(i + 0.5f, out * 0.86f);
            line(at(i, out), sags, 2.5f);
            line(sags, at(i + 1, out), 2.5f);
        }
}

// Its foot and height. What moves in it is a life of the same name.
void Clock(Pen& pen, const Sketch& s) {
    constexpr Color wood = Color::Hex(0x5A3426);
    const float x = s.Number(0), y = s.Number(1), h = s.Number(2, 330), w = h * 0.34f;
    pen.Box(x - w * 0.62f, y - 18, w * 1.24f, 20, Darker(wood, 0.3f), 5);
    pen.Box(x - w / 2, y - h, w, h, {Lighter(wood, 0.14f), wood}, 14);
    {
        // The top's base would come 0.08 w below the case's upper edge, about 9 for the usual
        // height of 330; the window cuts it at 6 and takes the rounded corners away.
        Painter::Window top(pen.On, {x - w, y - h - w / 2, w * 2, w / 2 + 6});
        pen.Peak(x, y - h - w * 0.38f, w * 1.3f, w * 0.46f, Darker(wood, 0.15f), 6);
    }
    pen.Disc(x, y - h + w * 0.52f, w * 0.4f, Color::Hex(0xF6C244));
    pen.Disc(x, y - h + w * 0.52f, w * 0.34f, Color::Hex(0xFFF6DA));
    pen.Box(x - w * 0.3f, y - h * 0.6f, w * 0.6f, h * 0.48f, Color::Hex(0x2A1620), 8);
}

// Striped paper, from the sky to the floor.
void Stripes(Pen& pen, const Sketch& s) {
    // The width must be above zero, or the loop would never reach the canvas's far side.
    float w = s.Number(0, 60);
    for (int i = 0; static_cast<float>(i) * w < CanvasSize.x; i++)
        pen.Box(static_cast<float>(i) * w, 0, w, 420, s.Paint(i % 2 ? 1 : 0));
}

void Panels(Pen& pen, const Sketch& s) {
    float y = s.Number(0);
    Color wood = s.Paint(0);
    pen.Box(0, y, CanvasSize.x, 120, wood);
    // Panels are 78 wide and 90 apart, leaving posts of 12. The first starts off the canvas, so
    // the row looks as if it went on past the edge.
    for (float x = -20; x < CanvasSize.x; x += 90) {
        pen.Box(x, y + 16, 78, 100, Lighter(wood, 0.09f), 6);
        pen.Box(x + 6, y + 22, 66, 88, Darker(wood, 0.1f), 5);
    }
    pen.Box(0, y - 6, CanvasSize.x, 14, Lighter(wood), 4);
}

// --- Santa's village.

void Gear(Pen& pen, const Sketch& s) {
    float r = s.Number(2, 50);
    Color color = s.Paint(0);
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, s.Number(3));
    // Eight teeth, 45 degrees apart. Each runs from 0.68 r to 1.18 r, so its inner end is under
    // the disc drawn next and 0.18 r sticks out.
    for (int i = 0; i < 8; i++) {
        Painter::Scope tooth(pen.On, {}, {1, 1}, static_cast<float>(i) * 45);
        pen.Box(-r * 0.17f, -r * 1.18f, r * 0.34f, r / 2, color, 5);
    }
    pen.Disc(0, 0, r, {Lighter(color), color});
    pen.Disc(0, 0, r * 0.62f, Darker(color));
    pen.Disc(0, 0, r / 2, Lighter(color, 0.1f));
    pen.Disc(0, 0, r * 0.18f, Darker(color, 0.4f));
}

// A cabin's front with its sign, gears on its roof, and what is made there.
void Workshop(Pen& pen, float x, float y, const std::string& sign) {
    // The centres are 38.6 apart and the radii add up to 37, so the discs just miss each other and
    // the teeth reach into the gap. Move or resize one and the other has to follow.
    static const Sketch large("Gear -62 -156 22 10 F2C04A"), small("Gear -26 -170 15 30 7FB8E0");
    Painter::Scope place(pen.On, {x, y});
    Gear(pen, large);
    Gear(pen, small);
    pen.Box(-66, -112, 132, 40, Color::Hex(0x8A4A2A), 12);
    pen.Box(-62, -108, 124, 32, Color::Hex(0xFFF3DC), 9);
    pen.On.Write(sign, {0, -92}, {.Size = 32, .Ink = Color::Hex(0xB8302A)});
    pen.Box(-50, -64, 100, 66, Color::Hex(0x5A2A22), 10);
    pen.Box(-43, -57, 86, 60, {Color::Hex(0xFFE08A), Color::Hex(0xF59A3A)}, 6);
    pen.Glyph("🎁", -20, -22, 42);
    pen.Glyph("🧸", 22, -24, 44);
}

void Cabin(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 190), h = s.Number(3, 100);
    Color wall = s.Paint(0);
    for (auto [right, up, r, seen] :
         {std::tuple{0.f, 0.f, 13.f, 0.5f}, {12, 24, 17, 0.4f}, {-2, 52, 22, 0.28f}})
        pen.Disc(x + w * 0.26f + right, y - h - w / 2 - up, r, White.Faded(seen));
    // The chimney is drawn before the roof, which then covers its foot.
    pen.Box(x + w * 0.2f, y - h - w * 0.42f, w * 0.12f, w * 0.34f, Color::Hex(0x8A4A42), 3);
    {
        Painter::Window gable(pen.On, {x - w * 0.8f, y - h - w / 2, w * 1.6f, w / 2 + 12});
        pen.Peak(x, y - h - w * 0.44f, w * 1.4f, w / 2, White, 16);
        pen.Peak(x, y - h - w * 0.25f, w * 1.02f, w * 0.36f, wall, 6);
    }
    pen.Box(x - w / 2, y - h, w, h + 6, {Lighter(wall, 0.12f), wall});
    for (float board = 20; board < h; board += 20)
        pen.Box(x - w / 2, y - board, w, 3, Darker(wall, 0.25f).Faded(0.35f));
    for (float side : {-0.42f, 0.42f}) DrawSnow(pen, x + side * w, y - h + 4, w * 0.36f, 0.8f);
    // One window for each 70 of width but never fewer than two: 190 gives 2, 280 gives 4. Starting
    // i at a half puts each in the middle of its share, at 47.5 to either side for 190.
    float count = std::max(2.f, std::floor(w / 70));
    for (float i = 0.5f; i < count; i++) {
        float at = x - w / 2 + w * i / count, middle = y - h * 0.52f;
        pen.Glow(at, middle, 34, Color::Hex(0xFFC65A), 0.7f);
        pen.Box(at - 19, middle - 23, 38, 44, White, 7);
        pen.Box(at - 14, middle - 18, 28, 34, {Color::Hex(0xFFE48A), Color::Hex(0xFFB84A)}, 4);
    }
    pen.Disc(x, y - h - w * 0.1f, w * 0.07f, White);
    pen.Disc(x, y - h - w * 0.1f, w * 0.05f, Lit);
    // The shop's front has a fixed size whatever the cabin's width and is drawn over the wall and
    // windows. Every word gets one at the same spot, so a cabin should carry a single sign.
    for (const std::string& sign : s.Words) Workshop(pen, x, y, sign);
}

void Fir(Pen& pen, const Sketch& s) {
    constexpr Color green = Color::Hex(0x2F7A4E);
    constexpr Vec2 lights[]{{-34, -30}, {22, -38}, {-6, -54}, {-24, -80}, {20, -88}, {2, -112}, {48, -24}};
    constexpr std::array colors{Color::Hex(0xFFD447), Color::Hex(0xF2564D), Color::Hex(0x5CC3F0)};
    Sized(pen, s, 2, [&] {
        pen.Box(-8, -20, 16, 24, Color::Hex(0x6B4630));
        // Layers go from the lowest up, 150, 114 and 78 wide with their feet 46 apart, each lying
        // over the point of the one before.
        for (float i = 0; i < 3; i++) {
            float w = 150 - i * 36, foot = -16 - i * 46;
            // Cuts the layer off at its foot, so the strip of snow, which would go 5 lower, ends
            // in a straight edge.
            Painter::Window layer(pen.On, {-90, foot - 80, 180, 80});
            pen.Peak(0, foot - 70, w, 70, i > 0 ? Lighter(green, i * 0.05f) : Darker(green, 0.08f), 8);
            pen.Box(-w * 0.46f, foot - 7, w * 0.92f, 12, White.Faded(0.95f), 6);
            // The same peak again in white, seen through a window that ends 46 above the foot: of
            // its 70, the top 24 are snow.
            Painter::Window snow(pen.On, {-90, foot - 80, 180, 34});
            pen.Peak(0, foot - 70, w, 70, White, 8);
        }
        // This leaves the lambda, not just a block, so a dark tree goes without its star as well
        // as its lights.
        if (s.Has("dark")) return;
        for (size_t i = 0; i < std::size(lights); i++) {
            pen.Glow(lights[i].x, lights[i].y, 14, colors[i % 3], 0.6f);
            pen.Disc(lights[i].x, lights[i].y, 6, Lighter(colors[i % 3]));
        }
        pen.Glyph("⭐", 0, -186, 44);
    });
}

void Sled(Pen& pen, const Sketch& s) {
    Sized(pen, s, 2, [&] {
        pen.Line(-150, 10, 20, -8, 3, Color::Hex(0x8A4A2A));
        pen.Glyph("🦌", -150, -6, 62);
        pen.Glyph("🦌", -92, -14, 62);
        pen.Glyph("🛷", 38, -10, 78);
        pen.Glyph("🎅🏼", 44, -46, 44);
        pen.Glyph("🎁", 74, -36, 34);
        // A trail of five sparks behind the sled, each 26 further, 7 lower, smaller by 1 and
        // fainter by 0.15, from 0.9 down to 0.3.
        for (float i = 0; i < 5; i++)
            pen.Disc(100 + i * 26, -4 + i * 7, 6 - i, Color::Hex(0xFFF3B0, 0.9f - i * 0.15f));
    });
}

// Glyphs on a board; its width, and their size.
void Shelf(Pen& pen, const Sketch& s) {
    // Here x is the left end of the board, not its middle as in most of the views above.
    const float x = s.Number(0), y = s.Number(1), w = s.Number(2), size = s.Number(3, 52);
    const Color wood = s.Paint(0, Color::Hex(0x8A4A2A));
    pen.Box(x, y, w, 15, Darker(wood), 5);
    pen.Box(x, y - 4, w, 12, Lighter(wood, 0.14f), 4);
    const float each = w / static_cast<float>(s.Words.size());
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], x + (static_cast<float>(i) + 0.5f) * each, y - size / 2 - 4, size);
}

void Belt(Pen& pen, const Sketch& s) {
    const float y = s.Number(0);
    pen.Box(0, y, CanvasSize.x, 80, Color::Hex(0x7A3A2A));
    pen.Box(0, y - 8, CanvasSize.x, 26, Color::Hex(0x3A3A46), 4);
    for (float x = 12; x < CanvasSize.x; x += 40) pen.Disc(x, y + 5, 9, Color::Hex(0x8A8A9A));
    // Goods are 138 apart however many there are, unlike on Ledge and Shelf, which share out their
    // width; the eighth would stand at 1026.
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], 60 + static_cast<float>(i) * 138, y - 36, 58);
}

void Mist(Pen& pen, const Sketch& s) {
    DrawMist(pen, s.Number(0), static_cast<int>(s.Number(1, 6)), Color::Hex(0xD9B8E0), 0.07f);
}
}  // namespace

// Ties the first word of a sketch to the function that draws it. The table is built at the first
// call and the same one is handed out after that. Words needn't match the functions: "Rows" is
// FieldRows and "Bare" is BareTree. Workshop isn't here because it takes other arguments and is
// reached through Cabin.
const ViewKinds& OtherWorlds() {
    static const ViewKinds kinds{
        {"Ridge", Ridge}, {"Glass", Glass},     {"Ledge", Ledge},   {"Barn", Barn},     {"Silo", Silo},
        {"Mill", Mill},   {"Rows", FieldRows},  {"Mere", Mere},     {"Books", Books},   {"Turret", Turret},
        {"Arch", Arch},   {"BigMoon", BigMoon}, {"Manor", Manor},   {"Bare", BareTree}, {"Crook", Crook},
        {"Cabin", Cabin}, {"Stripes", Stripes}, {"Panels", Panels}, {"Fir", Fir},       {"Gear", Gear},
        {"Mist", Mist},   {"Earth", Earth},     {"Saturn", Saturn}, {"Hay", Hay},       {"Web", Web},
        {"Clock", Clock}, {"Sled", Sled},       {"Shelf", Shelf},   {"Belt", Belt}};
    return kinds;
}
