/*
 * Draws seats, table legs and edges, stations and gates out of simple shapes, chosen by the name
 * of their kind. A public call goes through Known, which looks the name up in one of five tables
 * and runs the function found there with the caller's pen, size and color. Shapes are painted back
 * to front, so the order of calls inside a function decides what covers what; often a darker box
 * comes first and stays visible below as an edge. Y grows downwards, and x = 0 is the middle of
 * the piece.
 */
#include "art/world_furniture.h"

#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "art/trimmings.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Gold = Color::Hex(0xFFD447), Bone = Color::Hex(0xF3EAD8);
constexpr Color HayTop = Color::Hex(0xFBDD85), HayLow = Color::Hex(0xE8B94E), HayDark = Color::Hex(0xB8842E);

// The keys are views, so a std::string finds its entry without being copied. They must point at
// text that outlives the table, as literals do.
template <class Draw>
using Kinds = std::map<std::string_view, Draw>;
// The result only says whether the kind has an entry, not how the drawing went. The match is
// exact: "egg" does not find "Egg".
template <class Draw, class... Args>
bool Known(const Kinds<Draw>& kinds, const std::string& kind, Args&&... args) {
    auto known = kinds.find(kind);
    if (known == kinds.end()) return false;
    known->second(args...);
    return true;
}

// --- Seats.

void Egg(Pen& pen, Color color) {
    pen.Box(-49, -108, 98, 94, Color::Hex(0xAEB9CE), 47);
    pen.Box(-49, -108, 98, 86, {White, Color::Hex(0xDDE4EF)}, 47);
    pen.Box(-37, -96, 74, 66, {Lighter(color, 0.1f), color}, 34);
}
void Bale(Pen& pen, Color color) {
    pen.Box(-50, -90, 100, 76, HayDark, 14);
    pen.Box(-50, -90, 100, 68, {HayTop, HayLow}, 14);
    // The cords start one unit above the bale's top, so they seem to go round it.
    for (float cord : {-30.f, 22.f}) pen.Box(cord, -91, 8, 70, color, 3);
}
void Toadstool(Pen& pen, Color color) {
    pen.Box(-54, -102, 108, 82, Darker(color, 0.25f), 52);
    pen.Box(-54, -106, 108, 78, {Lighter(color), color}, 52);
    // The first entry names its type, and the plain braces after it convert to that type.
    for (auto [x, y, r] : {std::tuple{-34.f, -70.f, 9.f}, {-14, -94, 8}, {16, -92, 10}, {38, -66, 9}})
        pen.Disc(x, y, r, Color::Hex(0xFFF8EC));
}
void Gravestone(Pen& pen, Color color) {
    constexpr Color carved = Color::Hex(0x6A6480);
    // Tilts all that is drawn after it in this function: by 4 for a color with more red than blue,
    // by -5 for the others, equal values included.
    Painter::Scope leans(pen.On, {0, -4}, {1, 1}, color.r > color.b ? 4.f : -5.f);
    pen.Box(-45, -108, 90, 100, Color::Hex(0x56506A), 42);
    pen.Box(-45, -108, 90, 92, {Color::Hex(0xB7B3C6), Color::Hex(0x8C879E)}, 42);
    pen.Box(-5, -100, 10, 26, carved, 3);
    pen.Box(-14, -94, 28, 9, carved, 3);
    pen.Box(-46, -34, 92, 20, color.Faded(0.9f), 9);
}
void Sleigh(Pen& pen, Color color) {
    pen.Box(-50, -98, 100, 86, Darker(color, 0.3f), 26);
    pen.Box(-50, -98, 100, 76, {Lighter(color, 0.1f), color}, 26);
    // x runs -42, -25, -8, 9, 26, 43: six puffs of radius 13 at steps of 17, so neighbours overlap
    // and leave no gap.
    for (float x = -42; x < 50; x += 17) pen.Disc(x, -96, 13, White);
}

// --- Tables, below and at the edge of their tops.

void Hovering(Pen& pen, Color) {
    pen.Oval(0, 82, 150, 22, Color::Hex(0x5FE0FF, 0.4f));
    pen.Oval(0, 80, 96, 12, Color::Hex(0xE0FBFF, 0.8f));
    // The bars shrink towards the middle as they go down: they start at -26, -18, -10 and are 52,
    // 36, 20 wide, each fainter than the one above.
    for (float i = 0; i < 3; i++)
        pen.Box(-26 + i * 8, 44 + i * 8, 52 - i * 16, 7, Color::Hex(0x8FEFFF, 0.8f - i * 0.2f), 4);
}
void Slanted(Pen& pen, Color wood) {
    // Here and further down, side is the sign of x: a pair is written once, for the right, and
    // mirrored to the left.
    for (float side : {-1.f, 1.f}) pen.Line(side * 40, 34, side * 56, 82, 13, wood);
    pen.Box(-58, 54, 116, 9, Lighter(wood, 0.1f), 4);
}
void Stem(Pen& pen, Color) {
    pen.Box(-22, 30, 44, 52, {Color::Hex(0xFFF3DC), Color::Hex(0xE3CDA8)}, 14);
    pen.Oval(0, 80, 78, 16, Color::Hex(0x5E9E5A));
}
void Bones(Pen& pen, Color) {
    for (float side : {-1.f, 1.f}) {
        pen.Line(side * 34, 40, side * 42, 78, 11, Bone);
        for (float knob : {-6.f, 6.f}) pen.Disc(side * 42 + knob, 82, 8, Bone);
    }
}
void Canes(Pen& pen, Color) {
    DrawCane(pen, {0, 40}, {0, 76}, 20);
    pen.Box(-44, 74, 88, 15, {White, Color::Hex(0xCFE0EE)}, 8);
}

void Light(Pen& pen) {
    pen.Box(-94, 36, 188, 6, Color::Hex(0x7FF0FF), 3);
}
void Stars(Pen& pen) {
    for (float x = -80; x <= 80; x += 40) pen.Glyph("⭐", x, 44, 17);
}
void Wax(Pen& pen) {
    // Each pair is the middle of a drip and its length. All begin at 34, so only their lower ends
    // differ.
    for (auto [x, drop] : {std::pair{-88.f, 20.f}, {-60, 30}, {-34, 16}, {62, 28}, {86, 18}})
        pen.Box(x - 8, 34, 16, drop, Color::Hex(0xE9DDF2), 8);
}
void Icing(Pen& pen) {
    DrawSnow(pen, 0, 34, 184, 0.7f);
}

// --- Stations: a worktop from -38 to 18, a body down to 116.

void Capsule(Pen& pen, float w, Color color) {
    constexpr Color steel = Color::Hex(0x7F8BA3);
    // Above a width of 200 the ends grow to make room for portholes. For w = 240 the colored panel
    // spans -78 to 78 and the portholes sit at -97 and 97.
    const float end = w > 200 ? 42 : 30;
    for (float side : {-1.f, 1.f}) {
        pen.Line(side * w * 0.3f, 100, side * w * 0.4f, 126, 11, steel);
        pen.Box(side * w * 0.4f - 16, 122, 32, 9, Color::Hex(0x5F6A84), 5);
    }
    pen.Box(-w / 2 + 4, -4, w - 8, 118, Color::Hex(0x8E9AB4), 50);
    pen.Box(-w / 2 + 4, -4, w - 8, 110, {White, Color::Hex(0xD3DBE8)}, 50);
    pen.Box(-w / 2 + end, -4, w - 2 * end, 110, {color, Darker(color, 0.14f)});
    for (float side : {-1.f, 1.f}) {
        // The seam lies just inside the panel's edge: for w = 240 it covers 72 to 78 on the right.
        pen.Box(side * (w / 2 - end - 3) - 3, -4, 6, 110, Darker(color, 0.32f).Faded(0.5f));
        // A porthole reaches 37 in from the side, more than the 30 of a narrow end, so narrow
        // capsules go without.
        if (w <= 200) continue;
        const float hole = side * (w / 2 - 23);
        pen.Disc(hole, 62, 14, Color::Hex(0x8E9AB4));
        pen.Disc(hole, 62, 10, {Color::Hex(0xBDF3FF), Color::Hex(0x3F9AD0)});
        pen.Disc(hole - 3, 58, 3, White);
    }
    pen.Box(-w / 2, -30, w, 54, steel, 24);
    pen.Box(-w / 2, -38, w, 54, {Color::Hex(0xF4F8FF), Color::Hex(0xCBD5E6)}, 24);
    pen.Box(-w / 2 + 12, -30, w - 24, 34, {Color::Hex(0x7A5340), Color::Hex(0x5C3C30)}, 15);  // soil
    // Crumbs alternate between two rows, which is why the counter is an integer. For w = 240 there
    // are twelve, the last at x = 91.
    for (int i = 0; static_cast<float>(i) * 17 < w - 40; i++)
        pen.Disc(-w / 2 + 24 + static_cast<float>(i) * 17, i % 2 ? -7.f : -16.f, 3, Color::Hex(0xA87A5A));
    pen.Box(-w / 2 + 18, 7, w - 36, 4, Color::Hex(0x7FF0FF), 2);
}

void Cart(Pen& pen, float w, Color color) {
    constexpr Color wheel = Color::Hex(0x6B4226), spokes = Color::Hex(0xC98A4E);
    pen.Box(-w / 2 + 6, 4, w - 12, 100, Darker(color, 0.4f), 10);
    // Planks are 30 high at steps of 33, so the dark box behind them shows through as gaps of 3.
    for (float plank = 0; plank < 3; plank++)
        pen.Box(-w / 2 + 6, 4 + plank * 33, w - 12, 30, {Lighter(color, 0.08f), Darker(color, 0.12f)}, 6);
    for (float side : {-1.f, 1.f}) {
        float x = side * (w / 2 - 18);
        pen.Disc(x, 106, 26, wheel);
        pen.Disc(x, 106, 19, spokes);
        // Each line runs through the hub from rim to rim, so four of them, 45 degrees apart, make
        // eight spokes.
        for (float turn = 0; turn < 4; turn++) {
            Vec2 spoke{std::cos(turn * Pi / 4) * 17, std::sin(turn * Pi / 4) * 17};
            pen.Line(x - spoke.x, 106 - spoke.y, x + spoke.x, 106 + spoke.y, 4, wheel);
        }
    }
    pen.Box(-w / 2, -30, w, 52, HayDark, 16);
    pen.Box(-w / 2, -38, w, 52, {HayTop, HayLow}, 16);
    // The seed is a constant, so that the straws keep their places from one drawing to the next.
    Seeded any(7);
    for (float x = -w / 2 + 8; x < w / 2 - 6; x += 7)
        pen.Line(x, 10, x + any() * 10 - 5, 20 + any() * 12, 4, Color::Hex(0xE3B850));
}

void Cauldron(Pen& pen, float w, Color color) {
    constexpr Color iron = Color::Hex(0x241E38);
    for (float side : {-1.f, 1.f}) pen.Line(side * w * 0.28f, 104, side * w * 0.34f, 128, 15, iron);
    // Drawn before the pot, which then hides whatever of the flames reaches up behind it.
    for (float fire : {-0.16f, 0.f, 0.16f}) pen.Glyph("🔥", fire * w, 122, fire == 0 ? 40 : 32);
    pen.Box(-w / 2 + 3, -14, w - 6, 130, iron, 64);
    pen.Box(-w / 2 + 3, -14, w - 6, 124, {Color::Hex(0x5A5078), Color::Hex(0x352C50)}, 62);
    pen.Box(-w / 2 + 20, 30, 12, 50, Color::Hex(0x8A7EB0, 0.5f), 6);
    for (float side : {-1.f, 1.f})
        DrawBend(pen, {side * (w / 2 - 2), 52}, {13, 17}, 0, 2, 6, Color::Hex(0x8A7EB0));
    pen.Box(-w / 2 - 3, -32, w + 6, 54, iron, 27);
    pen.Box(-w / 2 - 3, -38, w + 6, 54, {Color::Hex(0x7A6EA0), Color::Hex(0x4A4068)}, 27);
    pen.Box(-w / 2 + 9, -31, w - 18, 38, {Lighter(color, 0.3f), Lighter(color, 0.08f)}, 19);
    // Pairs of a place, as a share of the width, and a length. The drips start at -4, inside the
    // brew, and have the color of its lower end, so they merge with it and run over the rim.
    for (auto [x, drop] : {std::pair{-0.4f, 30.f}, {-0.3f, 44}, {0.33f, 36}, {0.42f, 50}})
        pen.Box(x * w - 8, -4, 17, drop, Lighter(color, 0.08f), 8);
    Seeded any(9);
    for (int i = 0; i < 8; i++) {
        // Place and size come from one sequence of numbers: another call of any() in between would
        // move the bubbles that follow.
        const float x = -w / 2 + 24 + any() * (w - 48), y = -24 + any() * 24;
        pen.Disc(x, y, 3 + any() * 6, Lighter(color, 0.55f).Faded(0.75f));
    }
}

// Furniture with teeth, and an eye on each side of its label.
void Mimic(Pen& pen, float w, Color color) {
    // Bigger eyes also sit further in from the side: for w = 240 they have radius 16 at 92 from
    // the middle, for w = 160 radius 12 at 61.
    const float eye = w > 200 ? 16 : 12, aside = w / 2 - (w > 200 ? 28 : 19);
    for (float side : {-1.f, 1.f}) {
        pen.Box(side * (w / 2 - 30) - 16, 106, 32, 20, Darker(color, 0.5f), 9);
        for (float claw : {-9.f, 0.f, 9.f}) pen.Disc(side * (w / 2 - 30) + claw, 125, 5, Bone);
    }
    pen.Box(-w / 2 + 6, 4, w - 12, 112, Darker(color, 0.5f), 16);
    pen.Box(-w / 2 + 6, 4, w - 12, 104, {Darker(color, 0.08f), Darker(color, 0.28f)}, 16);
    pen.Box(-w / 2 + 8, 8, w - 16, 18, Color::Hex(0x2A1220), 7);
    // A whole number of teeth, each about 21 wide, fills the width less 10 on each side. For w =
    // 240 that is round(11.4) = 11 teeth of 20, with middles from -100 to 100.
    float teeth = std::round(w / 21), each = (w - 20) / teeth;
    for (float i = 0.5f; i < teeth; i++) {
        // Turns the tooth upside down: its own y from 0 to 17 lands on 34 up to 17. The window
        // comes second because its rectangle is meant in these turned coordinates, and both end
        // with each tooth.
        Painter::Scope down(pen.On, {-w / 2 + 10 + i * each, 34}, {1, -1});
        Painter::Window tip(pen.On, {-10, 0, 20, 17});
        pen.Peak(0, 0, 19, 18, Color::Hex(0xFFF8E4), 3);
    }
    for (float side : {-1.f, 1.f}) {
        pen.Disc(side * aside, 70, eye + 3, Darker(color, 0.5f));
        pen.Disc(side * aside, 70, eye, {Color::Hex(0xFFF6A0), Color::Hex(0xF6C83A)});
        pen.Box(side * aside - 2.5f, 70 - eye * 0.7f, 5, eye * 1.4f, Color::Hex(0x2A1220), 3);
    }
    pen.Box(-w / 2, -30, w, 52, Color::Hex(0x3A2A3E), 15);
    pen.Box(-w / 2, -38, w, 52, {Color::Hex(0xA89AB0), Color::Hex(0x7E7088)}, 15);
    DrawCandle(pen, w / 2 - 12, -30, 0.7f);
}

void Gift(Pen& pen, float w, Color color) {
    const float aside = w / 2 - (w > 200 ? 36 : 26);
    pen.Box(-w / 2 + 6, 4, w - 12, 122, Darker(color, 0.4f), 16);
    pen.Box(-w / 2 + 6, 4, w - 12, 113, {Lighter(color, 0.12f), Darker(color, 0.1f)}, 16);
    // Rows of nine: 26 dots make two full rows and one of eight, at y = 32, 64 and 96. Dividing by
    // 8 puts the first and ninth of a row 20 from the sides.
    for (int i = 0; i < 26; i++)
        pen.Disc(-w / 2 + 20 + static_cast<float>(i % 9) * (w - 40) / 8, 32 + static_cast<float>(i / 9) * 32,
                 4, White.Faded(0.45f));
    for (float side : {-1.f, 1.f}) {
        pen.Box(side * aside - 9, 4, 18, 113, White);
        pen.Box(side * aside - 5, 4, 10, 113, Gold);
    }
    pen.Box(-w / 2, -30, w, 50, Color::Hex(0x9FBAD2), 18);
    pen.Box(-w / 2, -38, w, 50, {White, Color::Hex(0xE3EFF8)}, 18);
    DrawSnow(pen, 0, 4, w, 0.8f);
}

// --- The way in.

void Beam(Pen& pen) {
    constexpr Color wood = Color::Hex(0xA8653A), dark = Color::Hex(0x7F4526);
    for (float side : {-1.f, 1.f}) {
        pen.Box(side * 110 - 13, -226, 26, 230, {wood, dark}, 8);
        // The braces end at -222, inside the lintel that is painted over them afterwards, so their
        // upper ends do not show.
        pen.Line(side * 98, -170, side * 44, -222, 12, dark);
        pen.Box(side * 110 - 22, -16, 44, 22, Color::Hex(0x8C8A80), 8);
        pen.Glyph("🔔", side * 66, -172, 44);
    }
    pen.Box(-150, -260, 300, 66, dark, 16);
    pen.Box(-150, -264, 300, 60, {Color::Hex(0xD99A5E), Color::Hex(0xB9743E)}, 16);
    pen.Glyph("🐮", -108, -234, 50);
    pen.Glyph("🌻", 108, -234, 50);
}

void Portal(Pen& pen) {
    constexpr Color stone = Color::Hex(0x8C7CC4), pale = Color::Hex(0xA99AD8);
    constexpr std::array lights{Color::Hex(0x2A1A6A), Color::Hex(0x5A3AC0), Color::Hex(0x9A5CE8),
                                Color::Hex(0xE08AF0), Color::Hex(0xFFD6F6)};
    pen.Box(-124, -232, 248, 236, Color::Hex(0x4A3E78), 120);
    pen.Box(-124, -110, 248, 114, Color::Hex(0x4A3E78), 12);
    // Nine stones on the upper half circle, from the left end over the top to the right. Stone 4
    // stands upright at the top; the turn goes from -90 to 90 degrees to keep each one facing
    // outwards.
    for (int i = 0; i < 9; i++) {
        float angle = Pi * (1 + static_cast<float>(i) / 8);
        Painter::Scope place(pen.On, {std::cos(angle) * 107, -112 + std::sin(angle) * 106}, {1, 1},
                             static_cast<float>(i) * 22.5f - 90);
        pen.Box(-19, -16, 38, 32, i % 2 ? pale : stone, 8);
    }
    // The arch ends in a stone of the darker color on both sides, so the pillars start with the
    // pale one to keep the alternation.
    for (float side : {-1.f, 1.f})
        for (int i = 0; i < 3; i++)
            pen.Box(side * 106 - 19, -108 + static_cast<float>(i) * 37, 38, 33, i % 2 ? stone : pale, 8);
    // Each light is narrower than the last, starts 17 lower and ends 5 higher, so it lies within
    // the one before. The widths shrink by 0.19 a step: a seventh light would get a negative size.
    for (size_t i = 0; i < lights.size(); i++) {
        float size = 1 - static_cast<float>(i) * 0.19f, down = static_cast<float>(i);
        pen.Box(-84 * size, -202 + down * 17, 168 * size, 198 - down * 22, lights[i], 84 * size);
    }
    for (float i = 0; i < 3; i++)
        DrawBend(pen, {0, -104}, {58 - i * 17, 70 - i * 20}, 0.2f + i * 0.7f, 1.3f + i * 0.7f, 5,
                 White.Faded(0.7f));
    for (Vec2 at : {Vec2{-50, -150}, {44, -60}, {30, -168}, {-40, -50}}) pen.Glyph("✨", at.x, at.y, 34);
}

void Crypt(Pen& pen) {
    constexpr Color iron = Color::Hex(0x1E1428);
    {
        // The box runs far below the ground and is cut off at y = 4, which leaves a round top and
        // a straight foot. The window ends with this block, so the glow after it may spill over
        // the doorway.
        Painter::Window inside(pen.On, {-100, -220, 200, 224});
        pen.Box(-94, -210, 188, 380, {Color::Hex(0x2A1440), Color::Hex(0xE0703A)}, 90);
    }
    pen.Glow(0, -90, 110, Color::Hex(0xFF9A3D));
    for (float side : {-1.f, 1.f}) {
        {
            // The tilt ends with this block; otherwise the gate's leaf below would lean with its
            // pillar.
            Painter::Scope pillar(pen.On, {side * 112, 0}, {1, 1}, side * 3);
            pen.Box(-25, -198, 50, 202, Color::Hex(0x4A4460), 6);
            pen.Box(-25, -198, 50, 196, {Color::Hex(0x9C96B0), Color::Hex(0x6E6884)}, 6);
            pen.Box(-32, -208, 64, 18, Color::Hex(0xB7B3C6), 6);
            for (float joint : {-150.f, -98.f, -46.f}) pen.Box(-25, joint, 50, 4, Color::Hex(0x565070));
            pen.Glyph("🎃", 0, -238, 72);
        }
        // Mirrored so that x grows from the pillar towards the middle on both sides. The rails end
        // at 50, that is at -42 and 42, and the gate stands open between them.
        Painter::Scope leaf(pen.On, {side * 92, 0}, {-side, 1});
        for (float bar = 0; bar < 4; bar++) {
            const float x = 6 + bar * 13;
            // The bars get shorter towards the opening: their tops are at -150, -141, -132 and
            // -123.
            pen.Line(x, -2, x, -150 + bar * 9, 6, iron);
            pen.Disc(x, -152 + bar * 9, 6, iron);
        }
        pen.Line(0, -40, 50, -40, 6, iron);
        pen.Line(0, -112, 50, -108, 6, iron);
    }
    DrawBend(pen, {0, -196}, {104, 64}, 1.04f, 1.96f, 10, iron);
    pen.Glyph("🦇", 0, -282, 76);
}

void Candy(Pen& pen) {
    {
        Painter::Window wall(pen.On, {-100, -206, 200, 210});
        pen.Box(-88, -200, 176, 380, {Color::Hex(0xC98A4E), Color::Hex(0x9A5E2E)}, 86);
        // Thirteen dots follow the upper half circle, both ends included. The next loop carries
        // them down the sides.
        for (float i = 0; i <= 12; i++) {
            const float angle = Pi * (1 + i / 12);
            pen.Disc(std::cos(angle) * 80, -112 + std::sin(angle) * 80, 6, White);
        }
        for (float side : {-1.f, 1.f})
            for (float i = 0; i < 4; i++) pen.Disc(side * 80, -90 + i * 25, 6, White);
        // Painted after the dots and 70 wide to each side, so the doorway stays inside their ring
        // at 80.
        pen.Box(-70, -184, 140, 360, {Color::Hex(0xFFF0B8), Color::Hex(0xF08A3C)}, 70);
        pen.Oval(0, 6, 150, 36, White.Faded(0.9f));
    }
    for (float side : {-1.f, 1.f}) {
        Vec2 from{side * 108, 0};
        // Draws from where the last piece ended and remembers the new end, so the calls must
        // follow the cane from foot to tip.
        auto on = [&](Vec2 to) { DrawCane(pen, std::exchange(from, to), to, 25); };
        on({side * 108, -176});
        // Starts at 1 because angle 0 is the top of the pole, already reached: 62 + 46 = 108. Six
        // short pieces bend the hook inwards, to about x = 25 at 2.5 radians.
        for (float i = 1; i <= 6; i++) {
            float angle = i / 6 * 2.5f;
            on({side * (62 + std::cos(angle) * 46), -176 - std::sin(angle) * 46});
        }
        DrawSnow(pen, side * 64, -226, 62, 0.9f);
        pen.Oval(side * 108, 2, 80, 20, White);
    }
    DrawBulbs(pen, -92, 92, -192, 16, 6);
    for (float side : {-1.f, 1.f}) pen.Glyph("🔔", side * 88, -240, 58, side * 14);
}

const Kinds<void (*)(Pen&, Color)> Seats{
    {"Egg", Egg}, {"Bale", Bale}, {"Toadstool", Toadstool}, {"Gravestone", Gravestone}, {"Sleigh", Sleigh}};
// Entries of one table share a signature, so legs with colors of their own leave the parameter
// unnamed.
const Kinds<void (*)(Pen&, Color)> Legs{
    {"Hover", Hovering}, {"Wood", Slanted}, {"Stem", Stem}, {"Bone", Bones}, {"Cane", Canes}};
// "Wood" has legs but no edge here, so such a table gets no trimming.
const Kinds<void (*)(Pen&)> Edges{{"Hover", Light}, {"Stem", Stars}, {"Bone", Wax}, {"Cane", Icing}};
const Kinds<void (*)(Pen&, float, Color)> Stations{
    {"Capsule", Capsule}, {"Cart", Cart}, {"Cauldron", Cauldron}, {"Mimic", Mimic}, {"Gift", Gift}};
const Kinds<void (*)(Pen&)> Gates{{"Beam", Beam}, {"Portal", Portal}, {"Crypt", Crypt}, {"Candy", Candy}};
}  // namespace

bool DrawWorldSeat(Pen& pen, const std::string& kind, Color color) {
    return Known(Seats, kind, pen, color);
}
bool DrawWorldLegs(Pen& pen, const std::string& kind, Color wood) {
    return Known(Legs, kind, pen, wood);
}
bool DrawWorldStation(Pen& pen, const std::string& kind, float width, Color front) {
    return Known(Stations, kind, pen, width, front);
}

// The answer of Known is dropped: a table without an edge is a normal case.
void DrawTableEdge(Pen& pen, const std::string& kind) {
    Known(Edges, kind, pen);
}

bool DrawGate(Painter& painter, const std::string& kind) {
    Pen pen(painter);
    return Known(Gates, kind, pen);
}
