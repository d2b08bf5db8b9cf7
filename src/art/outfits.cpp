/*
 * Paints a garment over a person whose feet are at the origin. DrawOutfit looks the kind up in a
 * table of functions, moves the origin 92 up to the neck and lets the painter keep the picture
 * under a text key. The functions share one signature to fit the table, though Scarf alone reads
 * the shirt colour. What they draw has to stay inside the area passed to Cached and to depend on
 * nothing beyond the key.
 */
#include "art/outfits.h"

#include <array>
#include <map>

#include "art/pen.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Gold = Color::Hex(0xFFD447);

// The origin is where head and body meet.
void Helmet(Pen& pen, Color) {
    constexpr Color glass = Color::Hex(0xE9F7FF, 0.8f);
    pen.Box(-34, -6, 68, 15, Color::Hex(0xDDE4EF), 8);
    pen.Box(-34, -6, 68, 6, White, 3);
    pen.Disc(0, -44, 55, Color::Hex(0xBFE6FF, 0.2f));
    pen.On.Fill({0, -44}, Shape::Arc(108, 4, 1, glass));
    Painter::Scope shine(pen.On, {0, -44}, {1, 1}, -70);
    pen.On.Fill({}, Shape::Arc(90, 7, 0.12f, White.Faded(0.85f)));
}

void Dungarees(Pen& pen, Color) {
    for (float side : {-1.f, 1.f}) {
        pen.Line(side * 17, -2, side * 15, 26, 9, Color::Hex(0x3F6A9E));
        pen.Disc(side * 15, 24, 4, Gold);
    }
    pen.Box(-24, 24, 48, 30, Color::Hex(0x4A79B8), 6);
}

// A collar with a brooch.
void Collar(Pen& pen, Color) {
    {
        // Peak draws a whole diamond, here with its tip at -26, its widest line at 18 and its
        // lower end at 62. The window keeps the strip from -6 to 20.
        Painter::Window shoulders(pen.On, {-36, -6, 72, 26});
        for (float x : {-19.f, 19.f}) pen.Peak(x, -26, 50, 44, Color::Hex(0x3A2A6E), 3);
    }
    pen.Disc(0, 6, 8, Gold);
    pen.Disc(0, 6, 4, Color::Hex(0x5CC3F0));
}

void BowTie(Pen& pen, Color) {
    for (float side : {-1.f, 1.f}) {
        Painter::Scope half(pen.On, {0, 6}, {1, 1}, side * 10);
        pen.Box(side > 0 ? 3 : -25, -8, 22, 17, Color::Hex(0xF57A1F), 6);
    }
    pen.Disc(0, 7, 6, Color::Hex(0x8E3F0A));
}

void Scarf(Pen& pen, Color shirt) {
    constexpr std::array colors{Gold,  Color::Hex(0xF2564D), Color::Hex(0x4FB02F), Color::Hex(0x2F9AD6),
                                White, Color::Hex(0xFF9A3D)};
    // The same shirt gets the same wool: red 90 and blue 10 give 30 + 10 = 40, and 40 % 6 = 4 is
    // White. DrawOutfit puts this sum into its key, so change both together.
    const Color wool = colors[static_cast<size_t>(shirt.r / 3 + shirt.b) % colors.size()];
    pen.Box(-36, -8, 72, 20, Darker(wool, 0.16f), 10);
    pen.Box(-36, -10, 72, 18, wool, 9);
    pen.Box(10, -2, 19, 44, Darker(wool, 0.08f), 6);
    for (float stripe : {8.f, 18.f, 28.f}) pen.Box(10, stripe, 19, 4, White.Faded(0.55f));
}

void CooksHat(Pen& pen, Color) {
    constexpr Color shade = Color::Hex(0xE3DCD0);
    // The crown reaches up to -74 - 22 - 21 = -117, just inside the cached area, which starts at
    // -120.
    constexpr float y = -74;
    for (float side : {-1.f, 1.f}) {
        pen.Disc(side * 24, y - 13, 17, shade);
        pen.Disc(side * 21, y - 16, 17, White);
    }
    pen.Disc(0, y - 22, 21, White);
    pen.Box(-33, y - 14, 66, 24, {White, shade}, 7);
}

const std::map<std::string_view, void (*)(Pen&, Color)> Outfits{{"Helmet", Helmet}, {"Dungarees", Dungarees},
                                                                {"Collar", Collar}, {"BowTie", BowTie},
                                                                {"Scarf", Scarf},   {"CooksHat", CooksHat}};
}  // namespace

void DrawOutfit(Painter& painter, const std::string& kind, Color shirt) {
    auto known = Outfits.find(kind);
    // A kind without an entry, the empty one included, draws nothing.
    if (known == Outfits.end()) return;
    const bool own = kind == "Scarf";  // its colour goes with the shirt
    Painter::Scope neck(painter, {0, -92});
    painter.Cached("outfit " + kind + (own ? std::to_string(shirt.r / 3 + shirt.b) : ""), 0,
                   {-62, -120, 124, 180}, [&] {
                       Pen pen(painter);
                       known->second(pen, shirt);
                   });
}
