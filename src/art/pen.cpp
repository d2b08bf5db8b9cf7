/*
 * Turns corners, tips and centres into the shapes that Painter fills, and blends colours for them.
 * A box is filled around its middle, so Box and Frame convert their corner first; Shadow and
 * Lantern are put together from the other figures. Pen holds nothing but the painter it draws on,
 * whereas Seeded carries its state from one call to the next.
 */
#include "art/pen.h"

#include "platform/screen/theme.h"

// The difference is an int and may be negative: from 200 to 100 by 0.25 gives 200 - 25 = 175.
// Alpha stays that of the first colour. Keep part within 0 to 1, or a channel may leave the range
// of a byte.
Color Mix(Color from, Color to, float part) {
    auto mix = [part](uint8_t a, uint8_t b) {
        return static_cast<uint8_t>(std::lround(static_cast<float>(a) + static_cast<float>(b - a) * part));
    };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), from.a};
}
Color Darker(Color color, float part) {
    return Mix(color, Color::Hex(0x3A1E14), part);
}
Color Lighter(Color color, float part) {
    return Mix(color, Theme::White, part);
}

// Multiplies modulo a prime. From a seed between 1 and 2147483646 the state never becomes 0, where
// it would stay, and the product fits easily into 64 bits. Seed 1 first gives 16807 / 2147483647,
// about 0.0000078. Rounding to float can yield exactly 1, which matters when picking an index.
float Seeded::operator()() {
    constexpr int64_t prime = 2147483647;
    state = state * 16807 % prime;
    return static_cast<float>(static_cast<double>(state) / prime);
}

void Pen::Box(float x, float y, float w, float h, Gradient paint, float radius) {
    On.Fill({x + w / 2, y + h / 2}, Shape::Box({w, h}, radius, paint.Top, paint.Bottom));
}

void Pen::Frame(float x, float y, float w, float h, float thick, Color color, float radius) {
    On.Fill({x + w / 2, y + h / 2},
            Shape::Box({w, h}, radius, Color{color.r, color.g, color.b, 0}).WithBorder(thick, color));
}

void Pen::Oval(float x, float y, float w, float h, Gradient paint) {
    Shape shape = Shape::Ellipse({w, h}, paint.Top);
    shape.Bottom = paint.Bottom;
    On.Fill({x, y}, shape);
}

void Pen::Line(float x, float y, float toX, float toY, float thick, Color color) {
    On.Fill({x, y}, Shape::Line({toX - x, toY - y}, thick, color));
}

void Pen::Peak(float x, float y, float w, float h, Color color, float radius) {
    constexpr float diagonal = 141.4f;
    // A square of side 100 stood on its corner is 141.4 wide, and widest 70.7 below its tip. The
    // doubled height factor brings that line to exactly h; the diamond then narrows again down to
    // 2 * h.
    Painter::Scope squashed(On, {x, y}, {w / diagonal, h / diagonal * 2});
    Painter::Scope tip(On, {}, {1, 1}, 45);
    On.Fill({50, 50}, Shape::Box({100, 100}, radius, color));
}

void Pen::Glow(float x, float y, float radius, Color color, float strength) {
    On.Fill({x, y}, Shape::Ellipse({radius, radius}, Color{0, 0, 0, 0})
                        .WithShadow(0, radius / 2, color.Faded(std::min(strength * 0.8f, 1.f))));
}

void Pen::Shadow(float x, float y, float w, float h) {
    Box(x - w / 2, y - h / 2, w, h, Theme::Ink.Faded(0.16f), h / 2);
}

void Pen::Glyph(std::string_view glyph, float x, float y, float width, float turn) {
    Painter::Scope scope(On, {x, y}, {1, 1}, turn);
    On.Glyph(glyph, {}, width);
}

void Pen::StruckOut(std::string_view text, Vec2 at, const TextStyle& style) {
    On.Write(text, at, style);
    // Any alignment but Left is taken as centred. Centred text 60 wide at size 18 gets over = 3,
    // so the stroke runs from -33 to 33.
    const float wide = Painter::Measure(text, style).x, from = style.Across == Align::Left ? 0 : wide / -2,
                over = style.Size / 6;
    On.Fill(at + Vec2{from - over, 7}, Shape::Line({wide + 2 * over, -14}, over, Theme::Red.Bottom));
}

void Pen::Lantern(float x, float y, float size, Color color) {
    constexpr Color dark = Color::Hex(0x3A2420);
    Glow(x, y, 62 * size, Color::Hex(0xFFC46B), 0.75f);
    Line(x, y - 34 * size, x, y - 20 * size, 3, Theme::Ink);
    for (auto [wide, light] : {std::pair{42.f, 0.f}, {24.f, 0.2f}, {8.f, 0.4f}})
        Oval(x, y, wide * size, 46 * size, Lighter(color, light));
    Box(x - 11 * size, y - 26 * size, 22 * size, 7 * size, dark, 3);
    Box(x - 11 * size, y + 19 * size, 22 * size, 7 * size, dark, 3);
    Line(x, y + 26 * size, x, y + 36 * size, 3, Color::Hex(0xF6C244));
}
