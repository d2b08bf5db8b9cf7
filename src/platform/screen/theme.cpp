/*
 * Switches the shared colours and draws the small pieces that screens have in common. Dress writes
 * into the global colours, so drawing code that reads them afterwards gets the new ones. The
 * drawing functions keep no state: they build shapes around a given centre, with y growing
 * downwards, and hand them to the painter from back to front. Larger pieces use the smaller ones,
 * as DrawDone does with DrawMark.
 */
#include "platform/screen/theme.h"

#include <algorithm>
#include <array>
#include <map>

#include "platform/drawing/image_cache.h"

// Colours are matched by position, so the order of `worn` is part of the contract with callers. A
// short span leaves the rest in their home colours, and surplus entries are ignored.
void Theme::Dress(std::span<const Color> colors) {
    constexpr std::array worn{&TextStyle::Usual, &Panel,         &Inset,     &Line, &Track,
                              &Orange.Top,       &Orange.Bottom, &Orange.Lip};
    auto now = [&worn] {
        std::array<Color, worn.size()> all;
        std::ranges::transform(worn, all.begin(), [](const Color* color) { return *color; });
        return all;
    };
    // Taken once, at the first call: whoever changes these colours directly before that changes
    // what counts as home.
    static const auto home = now();
    const auto before = now();
    for (size_t i = 0; i < worn.size(); i++) *worn[i] = i < colors.size() ? colors[i] : home[i];
    // Compared as a whole, so dressing in the same colours again keeps the cache.
    if (now() != before) ImageCache::Get().Clear();
}

// The map holds pointers, so "orange" gives the colours of the latest Dress. The result is a copy
// and doesn't follow later ones. Unknown names give nothing.
std::optional<Paint> Theme::PaintNamed(std::string_view name) {
    static const std::map<std::string_view, const Paint*> paints = {
        {"green", &Green}, {"blue", &Blue},   {"orange", &Orange}, {"red", &Red},
        {"plum", &Plum},   {"cream", &Cream}, {"grey", &Grey},     {"yellow", &Yellow},
        {"gold", &Gold},   {"pink", &Pink},   {"teal", &Teal}};
    auto found = paints.find(name);
    return found == paints.end() ? std::nullopt : std::optional(*found->second);
}

void Theme::FillRaised(Painter& painter, Vec2 centre, Vec2 size, float radius, const Paint& paint,
                       float pressed) {
    // A height of 100 gives a lip of 9 and a face of 91. Unpressed, the face moves up by 4.5 and
    // shows the lip below; fully pressed, it moves down by 4.5 and covers it. The outer size stays
    // the same.
    float lip = std::max(size.y * 0.09f, 4.f);
    painter.Fill(centre, SmallShadow(Shape::Box(size, radius, paint.Lip)));
    painter.Fill(centre + Vec2{0, lip * (pressed - 0.5f)},
                 Shape::Box({size.x, size.y - lip}, radius, paint.Top, paint.Bottom));
}

void Theme::DrawDots(Painter& painter, Vec2 centre, int count, int selected) {
    for (int i = 0; i < count; i++) {
        // Centred for odd and even counts: three dots stand at -32, 0 and 32, two at -16 and 16.
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * 32;
        painter.Fill(centre + Vec2{x, 0},
                     Shape::Ellipse({18, 18}, i == selected ? Theme::Orange.Bottom : Theme::Track));
    }
}

void Theme::FillBar(Painter& painter, Vec2 centre, Vec2 size, float part, const Paint& paint, Color track) {
    painter.Fill(centre, Shape::Box(size, size.y / 2, track));
    // Thin bars get a thinner edge: a height of 40 leaves 4 on each side, one of 16 only 2.
    float edge = std::min(Border, size.y / 8), height = size.y - 2 * edge;
    float full = size.x - 2 * edge, width = full * std::clamp(part, 0.f, 1.f);
    if (width < 1) return;
    // Narrower than its own round ends: only that much of the left one shows.
    float shown = std::max(width, height);
    // Cuts the fill at its true width. In a bar of 200 by 40, a part of 0.05 is 9.6 wide, while
    // the box drawn is 32 wide and so keeps its round end.
    Painter::Window window(painter, {centre.x - full / 2, centre.y - height / 2, width, height});
    painter.Fill({centre.x - full / 2 + shown / 2, centre.y},
                 Shape::Box({shown, height}, height / 2, paint.Top, paint.Bottom));
}

// Tries the given size, then a smaller one, then cuts letters off and adds "…". If nothing fits,
// the "…" alone is written.
void Theme::WriteFitted(Painter& painter, std::string_view text, Vec2 at, TextStyle style, float width,
                        float smallest) {
    float needed = Painter::Measure(text, style).x;
    constexpr float rounding = 0.5f;
    if (needed <= width + rounding) return painter.Write(text, at, style);
    // Size 42 with 300 needed and 200 given becomes 28. A style already below `smallest` keeps its
    // size instead of growing.
    style.Size = std::max(std::floor(style.Size * width / needed), std::min(smallest, style.Size));
    std::string kept(text), shown = kept;
    while (!kept.empty() && Painter::Measure(shown, style).x > width) {
        while (kept.size() > 1 && (kept.back() & 0xc0) == 0x80) kept.pop_back();  // a whole letter
        // Removes the first byte of the letter, after the loop above took its UTF-8 continuation
        // bytes; half a letter would be invalid text.
        kept.pop_back();
        shown = kept + "…";
    }
    painter.Write(shown, at, style);
}

void Theme::DrawMark(Painter& painter, Mark mark, Vec2 centre, float size, Color color) {
    float half = size / 2, thick = size * 0.24f;
    // Ends are given in halves of the mark, from -1 to 1, so one drawing serves all sizes: at size
    // 100, {0.8, -0.55} lies 40 right of the centre and 27.5 above it.
    auto line = [&](Vec2 from, Vec2 to) {
        painter.Fill(centre + from * half, Shape::Line((to - from) * half, thick, color));
    };
    switch (mark) {
        case Mark::Tick:
            line({-0.75f, 0.05f}, {-0.2f, 0.6f});
            line({-0.2f, 0.6f}, {0.8f, -0.55f});
            break;
        case Mark::Cross:
            line({-0.75f, -0.75f}, {0.75f, 0.75f});
            line({-0.75f, 0.75f}, {0.75f, -0.75f});
            break;
        case Mark::Plus:
            line({-0.85f, 0}, {0.85f, 0});
            line({0, -0.85f}, {0, 0.85f});
            break;
        case Mark::Up:
            line({0, 0.85f}, {0, -0.85f});
            line({0, -0.85f}, {-0.7f, -0.1f});
            line({0, -0.85f}, {0.7f, -0.1f});
            break;
        case Mark::Left:
        case Mark::Right: {
            // The tip lies on the named side and both strokes run back from it, so one drawing
            // mirrors into the other.
            float side = mark == Mark::Left ? -1 : 1;
            line({0.4f * side, 0}, {-0.4f * side, -0.8f});
            line({0.4f * side, 0}, {-0.4f * side, 0.8f});
            break;
        }
    }
}

void Theme::DrawDone(Painter& painter, Vec2 centre, float size) {
    painter.Fill(centre, SmallShadow(Shape::Ellipse({size, size}, White)));
    painter.Fill(centre, Shape::Ellipse({size * 0.86f, size * 0.86f}, Green.Bottom));
    DrawMark(painter, Mark::Tick, centre, size * 0.5f);
}

namespace {
void DrawDisc(Painter& painter, Vec2 centre, std::string_view text, float size, Color color) {
    const TextStyle style{.Size = Theme::SmallestText, .Ink = Theme::White};
    // A short text gets a circle, a longer one a pill with 12 free on each side.
    const float width = std::max(size, Painter::Measure(text, style).x + 24);
    painter.Fill(centre, Theme::SmallShadow(Shape::Box({width, size}, size / 2, Theme::White)));
    // Smaller by 8 both ways, with a radius smaller by 4, so the white rim is 4 wide all round.
    painter.Fill(centre, Shape::Box({width - 8, size - 8}, size / 2 - 4, color));
    painter.Write(text, centre, style);
}
}  // namespace

void Theme::DrawBadge(Painter& painter, Vec2 centre, std::string_view text) {
    DrawDisc(painter, centre, text, 44, Red.Bottom);
}

void Theme::DrawCount(Painter& painter, Vec2 centre, std::string_view text) {
    // Ink is among the colours that Dress changes, so this disc follows them; the badge's red
    // doesn't.
    DrawDisc(painter, centre, text, 54, Ink);
}
