/*
 * Paints two hats and a figure that runs with a dish. Both hats have the same signature, so
 * DrawWorn and DrawRunner take either as a plain function pointer and set its place and width
 * themselves. A hat stands on the origin and grows upwards, which lets them move, stretch or cache
 * it around its lower edge.
 */
#include "art/hats.h"

#include "art/limbs.h"
#include "platform/drawing/image_cache.h"

void DrawCap(Painter& painter, Vec2 at, float width) {
    // The shapes are laid out for a width of 100, so a width of 50 halves them.
    Painter::Scope place(painter, at, Vec2{1, 1} * (width / 100));
    Pen pen(painter);
    constexpr Color top = Color::Hex(0xFF9A3D), low = Color::Hex(0xF57A1F), lip = Color::Hex(0xB94E0C);
    pen.Oval(0, -34, 94, 70, lip);
    pen.Oval(0, -37, 92, 68, {top, low});
    pen.Oval(0, -38, 60, 58, Color::Hex(0xFFF8E8));
    pen.Disc(0, -70, 7, low);
    pen.Glyph("🍊", 0, -42, 32);
    pen.Oval(0, -12, 92, 26, lip);
    pen.Oval(0, -16, 90, 26, {top, Color::Hex(0xF0701A)});
    pen.Line(-34, -13, 34, -13, 6, lip.Faded(0.5f));
}

void DrawTopHat(Painter& painter, Vec2 at, float width) {
    Painter::Scope place(painter, at, Vec2{1, 1} * (width / 100));
    Pen pen(painter);
    pen.Oval(0, -4, 104, 22, Color::Hex(0x17131C));
    pen.Oval(0, -8, 104, 20, {Color::Hex(0x4A4456), Color::Hex(0x2A2532)});
    pen.Box(-32, -84, 64, 80, {Color::Hex(0x4A4456), Color::Hex(0x25202C)}, 12);
    pen.Box(-32, -30, 64, 17, {Color::Hex(0xFF9A3D), Color::Hex(0xF57A1F)});
    pen.Oval(0, -80, 64, 14, Color::Hex(0x5A5368));
    pen.Line(-20, -70, -20, -38, 6, Theme::White.Faded(0.28f));
}

void DrawWorn(Painter& painter, Hat hat, Vec2 at) {
    Painter::Scope place(painter, at);
    // The key holds only the hat, so the drawing must depend on nothing else. At width 92 the top
    // hat reaches up to -84 * 0.92 = -77, within the box.
    painter.Cached(ImageKey('w').With(hat).Bytes(), 0, {-50, -82, 100, 90}, [&] { hat(painter, {}, 92); });
}

void DrawRunner(Painter& painter, const Runner& runner, Vec2 at, float size, Hat hat) {
    // The shadow is drawn outside the scope below, so it stays on the ground, and is paler for a
    // hop above 8.
    Pen(painter).Oval(at.x, at.y + 2, 104 * size, 20 * size, Theme::Ink.Faded(runner.Hop > 8 ? 0.14f : 0.2f));
    Painter::Scope place(painter, at - Vec2{0, runner.Hop * size}, {size, size}, 6);
    Pen pen(painter);
    constexpr Color shoe = Color::Hex(0x3A2A26);
    const Color skin = SkinOf(runner.Head);
    if (runner.Step) {
        pen.Line(-12, -34, -32, -20, 23, runner.Legs);
        pen.Oval(-42, -14, 24, 26, shoe);
        pen.Line(12, -34, 26, -14, 23, runner.Legs);
        pen.Oval(33, -5, 32, 17, shoe);
    } else {
        pen.Line(10, -34, -4, -16, 23, runner.Legs);
        pen.Oval(-4, -4, 32, 16, shoe);
        pen.Line(-10, -34, -24, -18, 23, runner.Legs);
        pen.Oval(-33, -13, 22, 25, shoe);
    }
    // The far arm comes before the shirt, which covers its shoulder; the near one comes later,
    // over it.
    pen.Line(-34, -80, -54, -58, 21, runner.Shirt.Bottom);
    pen.Disc(-57, -52, 10.5f, skin);
    pen.Box(-38, -100, 76, 78, runner.Shirt, 27);
    if (runner.Apron.a > 0) {
        pen.Box(-4, -99, 30, 54, Theme::White, 11);
        pen.Box(-26, -64, 58, 48, runner.Apron, 12);
        pen.Box(-38, -68, 76, 10, runner.Apron, 5);
    } else {
        for (float button : {-66.f, -50.f, -34.f})
            for (float x : {-2.f, 16.f}) pen.Disc(x, button, 3, Color::Hex(0x9FB0BC));
        pen.Box(-20, -100, 48, 17, Color::Hex(0xF57A1F), 8);
    }
    pen.Glyph(runner.Head, 4, -134, 100);
    if (hat) {
        // Squashing keeps the lower edge in place: 0.2 makes the hat 0.8 as high and 1.1 as wide.
        Painter::Scope falls(painter, {4, -150 - runner.HatFalls},
                             {1 + runner.HatSquashed / 2, 1 - runner.HatSquashed});
        hat(painter, {}, 108);
    }
    pen.Line(32, -80, 62, -66, 21, runner.Shirt.Bottom);
    pen.Disc(62, -60, 11.5f, skin);
    pen.Oval(90, -69, 96, 15, Color::Hex(0x6F7F8C));
    pen.Oval(90, -73, 96, 13, {Color::Hex(0xF4F8FA), Color::Hex(0xB4C1CB)});
    pen.Glyph(runner.Dish, 90, -104 - runner.Hop / 3, 70);  // it lags behind
}
