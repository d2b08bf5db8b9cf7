/*
 * Paints small decorations with the lines, boxes, ovals and glows of the caller's pen. The
 * functions keep nothing between calls and paint from back to front, so the order of calls inside
 * one is its layering. Curves are rows of short straight lines, with a small inner function that
 * gives the point at a step, so neighbouring pieces share their ends.
 */
#include "art/trimmings.h"

#include <array>
#include <cmath>

#include "platform/screen/theme.h"

// As y grows downwards, 1 is the left end of the oval, 1.5 its top and 2 its right end: from 1 to
// 2 runs over the top.
void DrawBend(Pen& pen, Vec2 centre, Vec2 radius, float from, float to, float thick, Color color) {
    constexpr int pieces = 24;
    auto at = [&](int i) {
        float angle = (from + (to - from) * static_cast<float>(i) / pieces) * Pi;
        return centre + Vec2{std::cos(angle) * radius.x, std::sin(angle) * radius.y};
    };
    for (int i = 0; i < pieces; i++) {
        Vec2 one = at(i), next = at(i + 1);
        pen.Line(one.x, one.y, next.x, next.y, thick, color);
    }
}

void DrawSnow(Pen& pen, float x, float y, float w, float size) {
    constexpr std::array drops{12.f, 22.f, 15.f, 27.f, 17.f};
    // At least three drops, which also keeps the division below from a zero: at size 1 a width of
    // 130 gives 5 drops of 26, and 40 gives 3 of about 13.
    int count = std::max(3, static_cast<int>(w / (26 * size)));
    float each = w / static_cast<float>(count);
    // It reaches from 9 above the edge to 7 below at size 1. The drops begin 2 above the edge,
    // inside it, and are 1 wider than their share, so no gaps show.
    pen.Box(x - w / 2, y - 9 * size, w, 16 * size, Theme::White, 8 * size);
    for (int i = 0; i < count; i++)
        pen.Box(x - w / 2 + static_cast<float>(i) * each, y - 2, each + 1,
                drops[static_cast<size_t>(i) % drops.size()] * size, Theme::White, each / 2);
}

void DrawCane(Pen& pen, Vec2 from, Vec2 to, float thick) {
    constexpr Color red = Color::Hex(0xE23C3A);
    Vec2 way = to - from;
    // A stripe for about every 15 units: a cane of 80 gets 5. They lean 0.9 radians from the
    // cane's own direction, whichever way it runs.
    float count = std::max(3.f, std::round(way.Length() / 15)), turn = std::atan2(way.y, way.x) + 0.9f;
    Vec2 band{std::cos(turn) * thick * 0.38f, std::sin(turn) * thick * 0.38f};
    // 3 wider than the white line above it, which leaves a dark edge of 1.5 on both sides.
    pen.Line(from.x, from.y, to.x, to.y, thick + 3, Darker(red, 0.3f));
    pen.Line(from.x, from.y, to.x, to.y, thick, Theme::White);
    // From a half, so stripes sit in the middle of equal parts: 5 of them at 0.1, 0.3, 0.5, 0.7
    // and 0.9 of the way.
    for (float i = 0.5f; i < count; i++) {
        Vec2 at = from + way * (i / count), one = at - band, other = at + band;
        pen.Line(one.x, one.y, other.x, other.y, 6, red);
    }
}

void DrawBulbs(Pen& pen, float from, float to, float y, float sag, int count) {
    constexpr std::array colors{Color::Hex(0xFFD447), Color::Hex(0xF2564D), Color::Hex(0x7ED04B),
                                Color::Hex(0x5CC3F0), Color::Hex(0xFF9A3D)};
    const auto pieces = static_cast<float>(count);
    auto at = [&](float i) {
        const float part = i / pieces;
        // The last factor is 0 at both ends and a quarter in the middle, so times 4 the line hangs
        // lowest by exactly the sag.
        return Vec2{from + (to - from) * part, y + sag * 4 * part * (1 - part)};
    };
    for (float i = 0; i < pieces; i++) {
        const Vec2 one = at(i), next = at(i + 1);
        pen.Line(one.x, one.y, next.x, next.y, 4, Color::Hex(0x3A4A3A));
    }
    for (size_t i = 0; i < static_cast<size_t>(count); i++) {
        // In the middle of a piece and 8 below the line, so the ends stay free where two lines
        // meet.
        const Vec2 bulb = at(static_cast<float>(i) + 0.5f) + Vec2{0, 8};
        const Color color = colors[i % colors.size()];
        pen.Glow(bulb.x, bulb.y, 20, color, 0.6f);
        pen.Oval(bulb.x, bulb.y, 13, 17, Lighter(color));
    }
}

void DrawCandle(Pen& pen, float x, float y, float size) {
    constexpr Color wax = Color::Hex(0xFFF8E4);
    // Candles smaller than 1 get no glow.
    if (size >= 1) pen.Glow(x, y - 30 * size, 44 * size, Color::Hex(0xFFC24A), 0.55f);
    pen.Box(x - 7 * size, y - 20 * size, 14 * size, 26 * size, {wax, Color::Hex(0xE6D8B8)}, 5);
    // A drip at the left that runs 6 sizes lower than the candle itself.
    pen.Box(x - 9 * size, y - 4 * size, 8 * size, 16 * size, wax, 4);
    pen.Oval(x, y - 28 * size, 9 * size, 17 * size, Color::Hex(0xFF9A3D));
    pen.Oval(x, y - 26 * size, 5 * size, 10 * size, Color::Hex(0xFFF3A0));
}

void DrawMist(Pen& pen, float y, int seed, Color color, float strength) {
    constexpr int clouds = 6, layers = 7;
    constexpr float width = 1200 / clouds;
    Seeded any(seed);
    for (int i = 0; i < clouds; i++) {
        float x = -60 + (static_cast<float>(i) + 0.5f) * width + any() * 70 - 35, up = any() * 30 - 15;
        float w = width * (1.7f + any() * 0.7f), h = 54 + any() * 26;
        // Seven ovals around one centre, the last 0.28 as wide as the first. Their colour adds up
        // towards the middle, which makes the rim soft; strength is thus that of a single layer.
        for (int j = 0; j < layers; j++)
            pen.Oval(x, y + up, w * (1 - static_cast<float>(j) * 0.12f),
                     h * (1 - static_cast<float>(j) * 0.11f), color.Faded(strength));
    }
}
