/*
 * Draws what stands along the front of a place, picked by name from a table. Each kind measures
 * upwards from the lower edge of the area in fixed units and repeats its pieces until the width is
 * filled, so a wider area gets more pieces, not larger ones, and some reach past the edges. An
 * unknown kind draws nothing and gives false, which leaves the front to the caller.
 */
#include "art/world_fronts.h"

#include <array>
#include <map>

#include "art/trimmings.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White;

// A white fence with sunflowers behind it.
void Ranch(Pen& pen, Rect area) {
    const float foot = area.y + area.h, right = area.x + area.w;
    // First, so that the fence hides their lower parts. The first is at 196, about midway between
    // the posts at 134 and 254, and 240 is two steps of the posts.
    for (float x = area.x + 134; x < right + 60; x += 240) pen.Glyph("🌻", x + 62, foot - 92, 74);
    for (float rail : {66.f, 34.f}) {
        pen.Box(area.x, foot - rail, area.w, 15, White, 6);
        pen.Box(area.x, foot - rail + 11, area.w, 4, Color::Hex(0xD9CDBB));
    }
    // After the rails, which seem to run behind them.
    for (float x = area.x + 14; x < right; x += 120)
        pen.Box(x - 10, foot - 88, 20, 92, {White, Color::Hex(0xE9DFCF)}, 7);
    for (int i = 0; static_cast<float>(i) * 16 < area.w; i++) {
        const float x = area.x + static_cast<float>(i) * 16;
        // The remainder less 1 is -1, 0 or 1, so blades lean 5 to the left, stand upright, or lean
        // 5 to the right.
        pen.Line(x, foot + 6, x + static_cast<float>(i % 3 - 1) * 5, foot - 12, 5,
                 Color::Hex(i % 2 ? 0x6FAE45 : 0x8CC65A));
    }
}

// Piles of books, with candles and what else lies about.
void Books(Pen& pen, Rect area) {
    constexpr std::array colors{Color::Hex(0xC8504A), Color::Hex(0x3F7FB8), Color::Hex(0xE0A83A),
                                Color::Hex(0x5E9E5A), Color::Hex(0x8A5AC0), Color::Hex(0xD9743C),
                                Color::Hex(0x3F9E98), Color::Hex(0xD8638A)};
    constexpr std::array things{"🔮", "🧪", "📖", "🐈‍⬛"};
    constexpr float thick = 25;
    const float foot = area.y + area.h;
    // A fixed seed gives the same piles each time; one more draw anywhere below changes all that
    // follow.
    Seeded any(77);
    // Moves on by each pile's own width, so the last may stand out over the right edge.
    for (float x = area.x; x < area.x + area.w;) {
        const float w = 104 + any() * 40, books = any() < 0.5f ? 2 : 3;
        for (float i = 1; i <= books; i++) {
            // 7.99 and not 8: even a draw of exactly 1 stays at the last of the eight colours. The
            // 3.99 below does the same for four things.
            const Color color = colors[static_cast<size_t>(any() * 7.99f)];
            const float left = x + any() * 14 - 7, top = foot + 1 - i * thick;
            pen.Box(left, top, w - 6, thick, Darker(color, 0.25f), 6);
            // 21 of the 25 in height, which leaves a dark strip of 4 as the shade under the book.
            pen.Box(left, top, w - 6, 21, {Lighter(color, 0.12f), color}, 6);
            pen.Box(left + w - 22, top + 4, 14, 14, Color::Hex(0xFFF3DC), 3);
            pen.Box(left + 12, top, 6, 21, Color::Hex(0xFFD98A));
        }
        // Two books end 50 above the foot. A candle of 1.1 put 4 higher has its base about 3 below
        // this edge, so it stands on the book and its drip runs over it.
        const float top = foot - books * thick;
        if (any() > 0.5f)
            DrawCandle(pen, x + w / 2, top - 4, 1.1f);
        else
            pen.Glyph(things[static_cast<size_t>(any() * 3.99f)], x + w / 2, top - 28, 58);
        x += w;
    }
}

// Crooked, on a low wall.
void Iron(Pen& pen, Rect area) {
    constexpr Color iron = Color::Hex(0x241832);
    // Six leans and four heights, so the same pair returns only after 12 bars.
    constexpr std::array leans{0.f, 3.f, -2.f, 5.f, -4.f, 1.f};
    constexpr std::array heights{98.f, 104.f, 94.f, 101.f};
    const float foot = area.y + area.h, right = area.x + area.w;
    pen.Box(area.x, foot - 22, area.w, 26, Color::Hex(0x4A4460), 5);
    pen.Box(area.x, foot - 26, area.w, 20, {Color::Hex(0x9C96B0), Color::Hex(0x6E6884)}, 5);
    for (size_t i = 0; static_cast<float>(i) * 27 < area.w; i++) {
        const float x = area.x + 10 + static_cast<float>(i) * 27, top = foot - heights[i % heights.size()];
        pen.Line(x, foot - 20, x + leans[i % leans.size()], top, 7, iron);
        // A square turned by 45 degrees is the point of the bar; it follows the lean, and the turn
        // ends with this round of the loop.
        Painter::Scope tip(pen.On, {x + leans[i % leans.size()], top - 6}, {1, 1}, 45);
        pen.Box(-6, -6, 12, 12, iron, 2);
    }
    // One rail rises by 4 to the right and the other falls by 4, which makes the fence crooked.
    pen.Line(area.x, foot - 46, right, foot - 50, 7, iron);
    pen.Line(area.x, foot - 84, right, foot - 80, 7, iron);
    for (int i = 0; static_cast<float>(i) * 230 < area.w; i++)
        pen.Glyph(i % 2 ? "🪦" : "🎃", area.x + 90 + static_cast<float>(i) * 230, foot - 32, 66);
}

// A wall with candy canes, and lights from one to the next.
void SnowWall(Pen& pen, Rect area) {
    constexpr float step = 152;
    const float foot = area.y + area.h, right = area.x + area.w;
    // Heaps of snow, 96 wide at every 62, so they overlap. The wall covers their lower parts, and
    // 26 to 33 of them show above it.
    for (int i = 0; static_cast<float>(i) * 62 < area.w + 62; i++)
        pen.Oval(area.x + static_cast<float>(i) * 62, foot - (i % 2 ? 35.f : 42.f), 96, 70, White);
    pen.Box(area.x, foot - 44, area.w, 46, {White, Color::Hex(0xD3E4F2)}, 8);
    for (float x = area.x + 40; x < right; x += step) {
        DrawCane(pen, {x, foot - 24}, {x, foot - 104}, 15);
        // The hook: its centre is 15 to the right of the cane's top, so half turn 1 is that very
        // top, and it bends over to the right from there.
        DrawBend(pen, {x + 15, foot - 104}, {15, 15}, 1, 1.95f, 15, Color::Hex(0xE23C3A));
        // Ends where the next cane will stand, which is then drawn over it. After the last cane
        // the lights run on past the wall's edge.
        DrawBulbs(pen, x, x + step, foot - 84, 14, 5);
    }
}

// The keys only point to their text, so they must be literals or live as long as the table.
const std::map<std::string_view, void (*)(Pen&, Rect)> Fronts{
    {"Ranch", Ranch}, {"Books", Books}, {"Iron", Iron}, {"SnowWall", SnowWall}};
}  // namespace

bool DrawWorldFront(Pen& pen, Rect area, const std::string& kind) {
    auto known = Fronts.find(kind);
    if (known == Fronts.end()) return false;
    known->second(pen, area);
    return true;
}
