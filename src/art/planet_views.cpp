// What lies on the small planets between which one travels, and who does.
#include <utility>

#include "art/shuttle_art.h"
#include "art/view_kinds.h"
#include "platform/screen/theme.h"

namespace {
// Draws the features of small planets from the numbers, colours and words of a Sketch. OnPlanets
// hands out a table from kind to function, and the functions share one signature, so a new kind
// needs a function and an entry. Numbers and colours that a line lacks fall back to the defaults
// in Sketch. Figures are painted from back to front, so the order of the calls decides what covers
// what.
constexpr Color White = Theme::White, Steel = Color::Hex(0x7F8BA3), Gold = Color::Hex(0xFFD447);

void Oval(Pen& pen, const Sketch& s) {
    // With a single colour the second falls back to the first, so the oval is flat instead of
    // shaded.
    pen.Oval(s.Number(0), s.Number(1), s.Number(2), s.Number(3), {s.Paint(0), s.Paint(1, s.Paint(0))});
}

// How wide, and its bends.
void Path(Pen& pen, const Sketch& s) {
    // Number 0 is the width and the points follow as pairs; i is the x where a stretch ends. The
    // numbers 12 0 0 50 20 give one stretch, from 0, 0 to 50, 20. One point alone draws nothing,
    // and a lone number at the end is left out.
    for (size_t i = 3; i + 1 < s.Numbers.size(); i += 2)
        pen.Line(s.Number(i - 2), s.Number(i - 1), s.Number(i), s.Number(i + 1), s.Number(0), s.Paint(0));
}

// Treetops, each at its place.
void Grove(Pen& pen, const Sketch& s) {
    for (size_t i = 0; i + 1 < s.Numbers.size(); i += 2) {
        const float x = s.Number(i), y = s.Number(i + 1);
        // i grows by 2 per tree, so i % 4 is 0 for the first, third and fifth one. These are
        // darker, which sets neighbours in the list apart.
        const Color leaves = i % 4 ? s.Paint(0) : Darker(s.Paint(0), 0.12f);
        pen.Disc(x, y + 6, 19, Darker(leaves, 0.4f).Faded(0.35f));
        pen.Disc(x, y, 19, leaves);
        pen.Disc(x - 5, y - 6, 7, Lighter(leaves, 0.4f));
    }
}

void Crops(Pen& pen, const Sketch& s) {
    const float x = s.Number(0), y = s.Number(1);
    pen.Box(x - 56, y - 32, 112, 62, s.Paint(0), 14);
    // Five furrows, at -24, -13, -2, 9 and 20; the last ends at 24, inside the field, which ends
    // at 30.
    for (float row = -24; row < 30; row += 11)
        pen.Box(x - 46, y + row, 92, 4, Darker(s.Paint(0), 0.16f).Faded(0.6f), 2);
}

void Crater(Pen& pen, const Sketch& s) {
    const float w = s.Number(2);
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, s.Number(3));
    pen.Oval(0, 3, w * 1.1f, w * 0.8f, White.Faded(0.5f));
    pen.Oval(0, 0, w, w * 0.7f, Color::Hex(0x9AA2C0));
    pen.Oval(w * 0.04f, w * 0.05f, w * 0.8f, w / 2, Color::Hex(0xAEB6D0));
}

// A restaurant's flag.
void Flag(Pen& pen, const Sketch& s) {
    Sized(pen, s, 2, [&] {
        pen.Line(0, 0, 0, -170, 7, Color::Hex(0xE3E8F2));
        pen.Box(3, -168, 96, 62, {Color::Hex(0xFF8A4C), Color::Hex(0xF0641E)}, 6);
        pen.Box(3, -168, 14, 62, White.Faded(0.25f), 4);
        pen.Glyph("🍴", 52, -137, 46);
    });
}

void Rover(Pen& pen, const Sketch& s) {
    Sized(pen, s, 2, [&] {
        pen.Line(44, -84, 62, -140, 6, Steel);
        pen.Glyph("📡", 66, -146, 56);
        float x = -46;
        // exchange passes the old x and then moves on, so loads stand at -46, -6 and 34. The hull
        // comes after them and covers what reaches below its top at -86.
        for (const std::string& load : s.Words) pen.Glyph(load, std::exchange(x, x + 40), -98, 52);
        pen.Box(-84, -86, 168, 48, {White, Color::Hex(0xD7DFEC)}, 16);
        pen.Box(-84, -64, 168, 9, Color::Hex(0xFF9A3D));
        for (float wheel : {-56.f, 0.f, 56.f}) {
            pen.Disc(wheel, -24, 25, Color::Hex(0x3E4560));
            pen.Disc(wheel, -24, 13, Color::Hex(0xC3CCDC));
        }
    });
}

void Shuttle(Pen& pen, const Sketch& s) {
    // High and Landed keep their defaults, so it stands there without flames, pilot or dust.
    Sized(pen, s, 2, [&] { DrawShuttle(pen.On, {.Stripe = s.Paint(0), .Label = "👽"}); });
}

// Its crew looks out of the windows.
void Rocket(Pen& pen, const Sketch& s) {
    constexpr Color red = Color::Hex(0xC43A30), shade = Color::Hex(0x9AA6BE);
    Sized(pen, s, 2, [&] {
        for (float side : {-1.f, 1.f}) {
            Painter::Scope fin(pen.On, {side * 82, 96}, {1, 1}, side * -15);
            pen.Box(-30, -70, 60, 140, {Color::Hex(0xF0705E), red}, 26);
        }
        pen.Line(0, -236, 0, -270, 7, shade);
        pen.Disc(0, -274, 10, Gold);
        pen.Box(-66, -236, 132, 190, {Color::Hex(0xFF8A6E), Color::Hex(0xE04A3C)}, 66);
        pen.Box(-28, -222, 18, 60, White.Faded(0.45f), 9);
        // This outline reaches down to 154 while the white one over it ends at 144, which leaves a
        // shaded rim at the bottom.
        pen.Box(-86, -150, 172, 304, shade, 66);
        pen.Box(-86, -154, 172, 298, {White, Color::Hex(0xD2DBEA)}, 66);
        pen.Box(48, -110, 22, 210, Color::Hex(0xA9B6CE, 0.35f), 11);
        pen.Box(-86, 92, 172, 20, Color::Hex(0xFF9A3D));
        pen.Box(-46, 140, 92, 26, Color::Hex(0x5F6A84), 8);
        // Windows are 92 across and 96 apart. Two fit above the orange band, at -84 and 12; a
        // third would lie on it, at 108.
        float y = -84;
        for (const std::string& head : s.Words) {
            pen.Disc(0, y, 46, Color::Hex(0x8E9AB4));
            pen.Disc(0, y, 38, {Color::Hex(0xCFF6FF), Color::Hex(0x5FB4E4)});
            pen.Glyph(head, 0, y + 2, 62, -30);
            y += 96;
        }
    });
}
}  // namespace

const ViewKinds& OnPlanets() {
    // Built on the first call and kept from then on, so the returned reference stays valid.
    static const ViewKinds kinds{{"Oval", Oval},   {"Path", Path},       {"Grove", Grove},
                                 {"Crops", Crops}, {"Crater", Crater},   {"Flag", Flag},
                                 {"Rover", Rover}, {"Shuttle", Shuttle}, {"Rocket", Rocket}};
    return kinds;
}
