/*
 * Paints floors and the strips that replace a street, picked by name. DrawGround looks up the
 * sketch's kind in Grounds, limits drawing to the area, lays a blend of the first two colours and
 * calls the painter it found, which adds details back to front. Scattered details come from a
 * Seeded that starts from a constant at each call, so they keep their places from frame to frame.
 * The blanket and the island are drawn without that table.
 */
#include "art/grounds.h"

#include <array>
#include <cmath>
#include <map>

#include "art/surfaces.h"
#include "art/trimmings.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White;
// In coordinates of the canvas, not of the area: what is placed by it stays there when the area
// moves.
constexpr Vec2 Figure{430, 1250};  // its middle

// All sizes scale with w. For w = 100 the floor lies 3.5 below the hole's middle, which leaves 9
// of the far wall dark but only 2 of the near one.
void Crater(Pen& pen, float x, float y, float w, Color color) {
    pen.Oval(x, y + w * 0.035f, w * 1.12f, w * 0.42f, Lighter(color, 0.3f));
    pen.Oval(x, y, w, w * 0.35f, Darker(color, 0.3f));
    pen.Oval(x, y + w * 0.035f, w * 0.86f, w * 0.24f, Darker(color, 0.12f));
    pen.Oval(x + w * 0.05f, y + w * 0.07f, w * 0.6f, w * 0.12f, Lighter(color, 0.06f));
}

void Dust(Pen& pen, Rect area, Color a, Color b) {
    constexpr std::tuple<float, float, float> craters[]{
        {860.f, 800.f, 96.f},    {828.f, 1240.f, 64.f},  {560.f, 1545.f, 80.f},  {-20.f, 1480.f, 80.f},
        {1110.f, 1800.f, 130.f}, {30.f, 505.f, 120.f},   {1085.f, 600.f, 130.f}, {-10.f, 770.f, 90.f},
        {560.f, 805.f, 66.f},    {240.f, 838.f, 84.f},   {30.f, 1225.f, 110.f},  {545.f, 1240.f, 74.f},
        {240.f, 1250.f, 60.f},   {260.f, 1555.f, 110.f}, {860.f, 1680.f, 190.f}, {560.f, 1700.f, 120.f},
        {120.f, 1700.f, 200.f}};
    Color middle = Mix(a, b, 0.45f);
    // These four make one wide crater. At its top the dark oval shows from 930 to 960, at its
    // bottom the pale one from 1556 to 1570, so the middle looks sunken. The small craters come
    // later, as some lie inside it.
    pen.Oval(Figure.x, 1250, 1080, 640, Lighter(middle, 0.34f));
    pen.Oval(Figure.x, 1240, 1060, 620, Darker(middle, 0.3f));
    pen.Oval(Figure.x, 1258, 1046, 596, Darker(middle, 0.1f));
    pen.Oval(Figure.x, 1290, 980, 520, Darker(middle, 0.05f));
    for (auto [x, y, w] : craters) Crater(pen, x, y, w, Mix(a, b, 0.5f));
    Seeded any(19);
    for (int i = 0; i < 40; i++) {
        float x = area.x + any() * area.w, y = area.y + 40 + any() * (area.h - 60), size = 5 + any() * 9;
        pen.Oval(x, y + size * 0.4f, size * 2.2f, size, Darker(b, 0.3f).Faded(0.35f));
        pen.Oval(x, y, size * 1.8f, size * 1.3f, Lighter(b, 0.25f));
    }
}

void Moss(Pen& pen, Rect area, Color a, Color b) {
    Dust(pen, area, a, b);
    constexpr Vec2 tufts[]{{-20, 1250}, {830, 1250}, {-24, 980},  {846, 880}, {262, 1250},
                           {540, 1252}, {300, 1560}, {560, 1570}, {40, 1560}, {240, 884}};
    constexpr std::array glyphs{"🌱", "🌿", "🌷"};
    // Every third tuft, from the first on, gets the three different glyphs, the others three
    // sprouts.
    for (size_t i = 0; i < std::size(tufts); i++) {
        pen.Oval(tufts[i].x, tufts[i].y + 10, 96, 30, Darker(a, 0.25f).Faded(0.5f));
        for (size_t j = 0; j < glyphs.size(); j++)
            pen.Glyph(i % 3 ? "🌱" : glyphs[j], tufts[i].x + (static_cast<float>(j) - 1) * 30, tufts[i].y - 12,
                      40);
    }
}

void Grass(Pen& pen, Rect area, Color b, std::array<Color, 3> flowers) {
    for (float y = 96; y < area.h; y += 192) pen.Box(area.x, area.y + y, area.w, 96, b.Faded(0.55f));
    // The flowers go on with the same sequence after the blades, so another count of blades also
    // moves the flowers.
    Seeded any(23);
    for (int i = 0; i < 110; i++) {
        float x = area.x + any() * area.w, y = area.y + 20 + any() * (area.h - 30);
        for (float blade : {-6.f, 0.f, 6.f})
            pen.Line(x + blade / 2, y, x + blade * 1.3f, y - 13 + std::abs(blade), 3.5f,
                     Darker(b).Faded(0.6f));
    }
    for (size_t i = 0; i < 64; i++) {
        float x = area.x + any() * area.w, y = area.y + 30 + any() * (area.h - 40);
        for (Vec2 petal : {Vec2{0, -5}, {5, 0}, {0, 5}, {-5, 0}})
            pen.Disc(x + petal.x, y + petal.y, 4.4f, flowers[i % 3]);
        pen.Disc(x, y, 3.4f, Color::Hex(0xFFC21F));
    }
}
void Meadow(Pen& pen, Rect area, Color, Color b) {
    Grass(pen, area, b, {White, Color::Hex(0xFFD447), Color::Hex(0xFF9AC0)});
}

// A grave with a cobweb over it.
void Grave(Pen& pen, Rect area, Color, Color b) {
    constexpr Color thread = Color::Hex(0xD9C8EC, 0.4f);
    constexpr int threads = 14;
    Grass(pen, area, b, {Color::Hex(0xF08A3C), Color::Hex(0xC9622E), Color::Hex(0xE0A83A)});
    // A point on the web's ellipse: i counts spokes, and halves fall between them. With i = 3.5 of
    // 14 the angle is a quarter turn, straight below the middle.
    auto at = [](float i, float out) {
        float angle = i / threads * 2 * Pi;
        return Figure + Vec2{std::cos(angle) * 540 * out, std::sin(angle) * 306 * out};
    };
    auto line = [&](Vec2 from, Vec2 to) { pen.Line(from.x, from.y, to.x, to.y, 4, thread); };
    for (float i = 0; i < threads; i++) {
        line(Figure, at(i, 1.06f));
        // Halfway between two spokes a ring is pulled in to 0.9 of its distance, so that it sags.
        // At the last spoke, i + 1 is a full turn and closes the ring.
        for (float ring = 1; ring < 7; ring++) {
            Vec2 sags = at(i + 0.5f, ring / 6.2f * 0.9f);
            line(at(i, ring / 6.2f), sags);
            line(sags, at(i + 1, ring / 6.2f));
        }
    }
    pen.Glyph("🕷️", 838, 1142, 64, 24);
}

void Slabs(Pen& pen, Rect area, Color a, Color b) {
    constexpr float h = 72;
    Seeded any(9);
    // Each row starts 40 to 100 left of the area, so that joints of neighbouring rows seldom line
    // up. The inner loop steps by the width just drawn, and the window cuts what runs over the
    // right side.
    for (float y = area.y; y < area.y + area.h; y += h)
        for (float x = area.x - 40 - any() * 60; x < area.x + area.w;) {
            float w = 120 + any() * 110;
            pen.Box(x + 2, y + 2, w - 4, h - 4, Mix(a, b, 0.45f + any() * 0.55f), 9);
            x += w;
        }
}

// A ring of stars and moons.
void Runes(Pen& pen, Rect area, Color a, Color b) {
    constexpr Color gold = Color::Hex(0xFFE9A8, 0.42f);
    Slabs(pen, area, a, b);
    for (float out : {1.f, 0.86f}) DrawBend(pen, {540, 1250}, {560 * out, 235 * out}, 0, 2, 4, gold);
    // One sign every 30 degrees, between the two rings. The moons come at i = 0, 3, 6 and 9:
    // right, bottom, left and top.
    for (int i = 0; i < 12; i++) {
        float angle = static_cast<float>(i) * Pi / 6, x = 540 + std::cos(angle) * 520,
              y = 1250 + std::sin(angle) * 218;
        pen.Disc(x, y, 15, b);
        pen.Glyph(i % 3 ? "⭐" : "🌙", x, y, i % 3 ? 26 : 36);
    }
}

// Snow around a frozen pond.
void Snow(Pen& pen, Rect area, Color, Color b) {
    Seeded any(17);
    for (int i = 0; i < 24; i++) {
        float x = area.x + any() * area.w, y = area.y + any() * area.h, w = 240 + any() * 260;
        pen.Oval(x, y, w, 54, White.Faded(0.5f));
        pen.Oval(x + 20, y + 22, w * 0.8f, 26, Darker(b, 0.07f).Faded(0.16f));
    }
    // The ice hides the blue oval but for a thin edge, 11 at the bottom from 1570 to 1581; the
    // white one reaches 1590 and makes the bank.
    pen.Oval(Figure.x, 1262, 1130, 656, White.Faded(0.9f));
    pen.Oval(Figure.x, 1270, 1100, 622, Color::Hex(0x8FBFE0));
    pen.Oval(Figure.x, 1262, 1096, 616, {Color::Hex(0xCDE8F8), Color::Hex(0xB4D8F0)});
    for (auto [out, from, to] : {std::tuple{470.f, 0.1f, 0.42f}, {500, 1.12f, 1.4f}, {330, 0.55f, 0.95f}})
        DrawBend(pen, Figure, {out, out * 0.53f}, from, to, 5, White.Faded(0.75f));
    // Here x and y are the middle of a scratch's upper edge, not its corner: the scope moves
    // there, so the scratch turns about that point.
    for (Rect scratch :
         {Rect{560, 1236, 150, 8}, {250, 1262, 90, 8}, {820, 1330, 110, 8}, {540, 1520, 120, 8}}) {
        Painter::Scope place(pen.On, {scratch.x, scratch.y}, {1, 1}, -14);
        pen.Box(-scratch.w / 2, 0, scratch.w, scratch.h, White.Faded(0.7f), 4);
    }
    // Even prints shift 9 to the left and odd ones 9 to the right, so the first trail has them at
    // 251, 313 and 339, in pairs.
    auto steps = [&](Vec2 from, int count, Vec2 each) {  // somebody went by
        for (int i = 0; i < count; i++)
            pen.Oval(from.x + static_cast<float>(i) * each.x + (i % 2 ? 9.f : -9.f),
                     from.y + static_cast<float>(i) * each.y, 13, 8, Color::Hex(0xA9C6DE, 0.8f));
    };
    steps({260, 846}, 12, {44, 0});
    steps({1050, 1330}, 8, {-4, 26});
    steps({600, 1592}, 8, {38, -2});
    for (int i = 0; i < 60; i++) {
        const float x = area.x + any() * area.w, y = area.y + any() * area.h;
        pen.Disc(x, y, 2.4f + any() * 2, White);
    }
}

void Straw(Pen& pen, Rect area, Color, Color b) {
    Seeded any(29);
    for (float y = area.y; y < area.y + area.h; y += 70) {
        // The first number decides whether a stalk is there at all, which leaves out about a
        // third. The others are 8 to 16 high and lean up to 3 to either side.
        for (float x = area.x; x < area.x + area.w; x += 9)
            if (any() > 0.35f) pen.Line(x, y + 46, x + any() * 6 - 3, y + 30 + any() * 8, 3, b.Faded(0.7f));
        pen.Box(area.x, y + 48, area.w, 4, b.Faded(0.35f));
    }
}

// A toy railway around the tables.
void Railway(Pen& pen, Rect area, Color, Color b) {
    constexpr Vec2 middle{424, 1252}, out{478, 300};
    for (int row = 0; row * 80 < static_cast<int>(area.h); row++)
        for (int column = row % 2; column * 120 < static_cast<int>(area.w); column += 2)
            pen.Box(area.x + static_cast<float>(column) * 120, area.y + static_cast<float>(row) * 80, 120, 80,
                    b);
    // 84 steps of Pi / 42 make one full turn. A sleeper is about 33 long at the sides and 21 at
    // top and bottom; the rails are drawn later, so they lie on it.
    for (int i = 0; i < 84; i++) {
        float angle = static_cast<float>(i) / 42 * Pi;
        Vec2 way{std::cos(angle) * out.x, std::sin(angle) * out.y}, from = middle + way * 1.035f,
                                                                    to = middle + way * 0.965f;
        pen.Line(from.x, from.y, to.x, to.y, 9, Color::Hex(0xB07C42, 0.8f));
    }
    for (float rail : {1.02f, 0.98f}) DrawBend(pen, middle, out * rail, 0, 2, 6, Color::Hex(0x8A96A8));
}

// Broken here and there, and dark below.
void Boards(Pen& pen, Rect area, Color a, Color b) {
    // Here x and y give a hole's middle. Its box begins at -24, half the height of 48 that all of
    // these share, so another height needs another offset.
    constexpr Rect holes[]{{300, 870, 150, 48},
                           {560, 1248, 170, 48},
                           {840, 1246, 130, 48},
                           {30, 1250, 140, 48},
                           {250, 1530, 150, 48}};
    Sketch planks("Planks 64");
    planks.Colors = {a, b};
    DrawFloor(pen.On, area, planks);
    for (const Rect& hole : holes) {
        Painter::Scope place(pen.On, {hole.x, hole.y}, {1, 1}, hole.w > 145 ? 2 : -2);
        pen.Box(-hole.w / 2, -24, hole.w, hole.h, Color::Hex(0x1E0E1A), 10);
        // A broken end at either side: for a hole 150 wide it spans 33 to 78 from the middle
        // before its turn, just past the hole's end at 75.
        for (float side : {-1.f, 1.f}) {
            Painter::Scope rest(pen.On, {side * hole.w * 0.37f, side * 12}, {1, 1}, side * 5.5f);
            pen.Box(-hole.w * 0.15f, -9, hole.w * 0.3f, 18, Lighter(a, 0.08f), 4);
        }
    }
}

// Steel with rivets.
void Plates(Pen& pen, Rect area, Color a, Color b) {
    for (int row = 0; row * 72 < static_cast<int>(area.h); row++)
        for (int column = 0; column * 103 < static_cast<int>(area.w); column++) {
            float x = area.x + static_cast<float>(column) * 103, y = area.y + static_cast<float>(row) * 72;
            pen.Box(x + 3, y + 3, 97, 66, (row + column) % 2 ? a : b, 12);
            pen.Disc(x + 13, y + 13, 3, Darker(b, 0.3f));
            pen.Disc(x + 90, y + 59, 3, Darker(b, 0.3f));
        }
}

// --- In place of a street.

void Track(Pen& pen, Rect area, Color, Color b) {
    for (int i = 0; static_cast<float>(i) * 30 < area.w; i++)
        pen.Disc(area.x + static_cast<float>(i) * 30, area.y + 2, 15,
                 Color::Hex(i % 2 ? 0x9CCB5E : 0x8CBF52));
    for (float rut : {70.f, 128.f}) {
        pen.Box(area.x, area.y + rut, area.w, 20, Darker(b, 0.14f).Faded(0.7f));
        for (float x = 0; x < area.w; x += 26)
            pen.Box(area.x + x, area.y + rut, 9, 20, Color::Hex(0xA67C40, 0.6f));
    }
    // As tall as the area though it begins 206 lower, so it reaches the end of the strip at any
    // height, and the window cuts the rest.
    pen.Box(area.x, area.y + 206, area.w, area.h, Color::Hex(0x8CBF52));
}

void Clouds(Pen& pen, Rect area, Color, Color) {
    constexpr std::array whites{Color::Hex(0xC9B6F2), Color::Hex(0xDCCEFA), Color::Hex(0xF1E9FF)};
    // Each row covers part of the one before. Starting at -1 fills the left edge; the count is
    // fixed, so the first row's last cloud stands 1300 from there and a much wider area needs
    // more.
    for (size_t row = 0; row < whites.size(); row++)
        for (float i = -1; i < 11; i++) {
            float x = area.x + i * 130 + (row % 2 ? 60.f : 0.f),
                  y = area.y + 62 + static_cast<float>(row) * 62;
            pen.Disc(x, y, 58, whites[row]);
            pen.Disc(x + 58, y + 12, 44, whites[row]);
        }
    pen.Box(area.x, area.y + 214, area.w, area.h, whites.back());
}

void Lane(Pen& pen, Rect area, Color a, Color b) {
    Seeded any(12);
    for (float y = area.y + 8; y < area.y + area.h; y += 36)
        for (float x = area.x - any() * 50; x < area.x + area.w;) {
            float w = 56 + any() * 40;
            pen.Box(x + 3, y, w - 6, 31, Mix(Lighter(a, 0.12f), Lighter(b, 0.24f), any()), 12);
            x += w;
        }
    for (float y : {40.f, 130.f}) DrawMist(pen, area.y + y, 4, Color::Hex(0xD9CBE8), 0.05f);
}

void SnowyRails(Pen& pen, Rect area, Color, Color) {
    for (float x = 0; x < area.w; x += 46) pen.Box(area.x + x, area.y + 74, 22, 76, Color::Hex(0x8A6248), 5);
    for (float rail : {86.f, 130.f}) {
        pen.Box(area.x, area.y + rail, area.w, 12, Color::Hex(0x6E7A8C), 4);
        pen.Box(area.x, area.y + rail, area.w, 5, Color::Hex(0xC3CDD8), 2);
    }
    // Snow comes last: ovals 130 wide, one every 90, overlap into a bank from 145 to 175 and bury
    // the sleepers' ends at 150.
    for (float x = 0; x < area.w; x += 90) pen.Oval(area.x + x, area.y + 160, 130, 30, White);
}

// A new ground has to be entered here, or DrawGround doesn't find it. The keys are views of
// literals, which last as long as the program.
const std::map<std::string_view, void (*)(Pen&, Rect, Color, Color)> Grounds{
    {"Track", Track},     {"Clouds", Clouds}, {"Lane", Lane},     {"SnowyRails", SnowyRails},
    {"Dust", Dust},       {"Moss", Moss},     {"Meadow", Meadow}, {"Grave", Grave},
    {"Slabs", Slabs},     {"Runes", Runes},   {"Snow", Snow},     {"Straw", Straw},
    {"Railway", Railway}, {"Plates", Plates}, {"Boards", Boards}};
}  // namespace

// False means that the kind is unknown and nothing was drawn, so the caller can still paint
// something else. The window must stand before the painter runs, as several of them draw past the
// area.
bool DrawGround(Painter& painter, Rect area, const Sketch& ground) {
    auto known = Grounds.find(ground.Kind);
    if (known == Grounds.end()) return false;
    Painter::Window window(painter, area);
    Pen pen(painter);
    pen.Box(area.x, area.y, area.w, area.h, {ground.Paint(0), ground.Paint(1)});
    known->second(pen, area, ground.Paint(0), ground.Paint(1));
    return true;
}

void DrawBlanket(Painter& painter, Vec2 centre, Color color) {
    constexpr float w = 256, h = 128;
    const Color cloth = Lighter(color, 0.85f);
    Pen pen(painter);
    Painter::Scope corner(painter, centre - Vec2{w, h} / 2);
    pen.Box(0, 5, w, h, Color::Hex(0x5E8A34, 0.35f), 18);
    pen.Box(0, 0, w, h, cloth, 18);
    for (int row = 0; row < 5; row++)
        for (int column = 0; column < 9; column++) {
            // Even rows alternate full and half colour, odd rows half colour and bare cloth: row
            // 1, column 1 has an even sum but an odd column, hence cloth.
            const Color piece = (row + column) % 2 ? Lighter(color, 0.5f) : column % 2 ? cloth : color;
            pen.Box(10 + static_cast<float>(column) * 26.2f, 9 + static_cast<float>(row) * 22, 26.2f, 22,
                    piece);
        }
}

// Counted from the area's lower end, the floor stops at -6, the rim at 6, the side at 20 and the
// shadow at 26, so the front shows 12, 14 and 6 of the last three. The floor's third colour paints
// rim and side.
void DrawIsland(Painter& painter, Rect area, const Sketch& floor) {
    constexpr float rim = 12;
    Color edge = floor.Paint(2);
    Pen pen(painter);
    pen.Box(area.x - 8, area.y, area.w + 16, area.h + 26, Theme::Ink.Faded(0.16f), 54);
    pen.Box(area.x, area.y, area.w, area.h + 20, Darker(edge, 0.25f), 46);
    pen.Box(area.x, area.y, area.w, area.h + 6, edge, 46);
    DrawFloor(painter, {area.x + rim, area.y + rim, area.w - 2 * rim, area.h - 18}, floor);
}
