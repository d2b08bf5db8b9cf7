#pragma once
// The colours and measures that all screens and figures share, and the small things drawn everywhere.
#include <optional>
#include <span>
#include <string_view>

#include "platform/drawing/painter.h"

// A gradient and the darker lip below it, also the outline of white text on it.
struct Paint {
    Color Top, Bottom, Lip;
    bool operator==(const Paint&) const = default;
};

namespace Theme {
constexpr Color White = Color::Hex(0xFFFFFF), SoftInk = Color::Hex(0x8B6449);
// Other worlds have these and the orange paint in colours of their own.
inline Color& Ink = TextStyle::Usual;
inline Color Panel = Color::Hex(0xFFF8E8), Inset = Color::Hex(0xFBE9C8), Line = Color::Hex(0xEBCB96),
             Track = Color::Hex(0xE3CBA2);

constexpr Paint Green{Color::Hex(0x7ED04B), Color::Hex(0x4FB02F), Color::Hex(0x2F7D1E)};
constexpr Paint Blue{Color::Hex(0x5CC3F0), Color::Hex(0x2F9AD6), Color::Hex(0x1B6697)};
inline Paint Orange{Color::Hex(0xFF9A3D), Color::Hex(0xF57A1F), Color::Hex(0xB94E0C)};
constexpr Paint Red{Color::Hex(0xFF7A6E), Color::Hex(0xF2564D), Color::Hex(0xA82A2A)};
constexpr Paint Plum{Color::Hex(0xA877E0), Color::Hex(0x8450C4), Color::Hex(0x56308A)};
constexpr Paint Cream{Color::Hex(0xFFFDF6), Color::Hex(0xFFEFD0), Color::Hex(0xDDB77C)};  // with ink text
constexpr Paint Grey{Color::Hex(0xCFC6BA), Color::Hex(0xB3A89A), Color::Hex(0x82776A)};
constexpr Paint Yellow{Color::Hex(0xFFE070), Color::Hex(0xFFC21F), Color::Hex(0xC98A00)};
constexpr Paint Gold{Color::Hex(0xFFD95E), Color::Hex(0xF2A51C), Color::Hex(0xA8660A)};
constexpr Paint Pink{Color::Hex(0xFF78A8), Color::Hex(0xE8417E), Color::Hex(0xA31E55)};
constexpr Paint Teal{Color::Hex(0x35CBC6), Color::Hex(0x159AA3), Color::Hex(0x0A5F69)};
constexpr Paint Chosen{Color::Hex(0xFFF3C4), Color::Hex(0xFFD95E), Color::Hex(0xF57A1F)};  // a cell

// Ink, panel, inset, line, track, and the three of the orange paint; none: those of home.
void Dress(std::span<const Color> colors);

// Takes the name in lower case, as layout files give it.
std::optional<Paint> PaintNamed(std::string_view name);

constexpr float WindowRadius = 56, InsetRadius = 44, ButtonRadius = 36, CellRadius = 32;
constexpr float Border = 4, ThickBorder = 6;
constexpr float Gap = 16, BlockGap = 32, WindowMargin = 48;
constexpr float TitleText = 60, MainButtonText = 50, LeadText = 44, ButtonText = 42, AmountText = 46,
                BodyText = 36, CaptionText = 32, SmallestText = 30;

// The three shadows.
inline Shape SmallShadow(const Shape& shape) {
    return shape.WithShadow(4, 10, Color::Hex(0x4A2A1A, 0.22f));
}
inline Shape MediumShadow(const Shape& shape) {
    return shape.WithShadow(8, 22, Color::Hex(0x4A2A1A, 0.28f));
}
inline Shape WindowShadow(const Shape& shape) {
    return shape.WithShadow(14, 40, Color::Hex(0x4A2A1A, 0.38f));
}

// White text with an outline that lifts it off its ground.
inline TextStyle OnPaint(const Paint& paint, float size, float outline = 4) {
    return {.Size = size, .Ink = White, .Outline = outline, .OutlineColor = paint.Lip};
}

// A shape standing on its lip; pressed (0 to 1) it sinks onto it.
void FillRaised(Painter& painter, Vec2 centre, Vec2 size, float radius, const Paint& paint,
                float pressed = 0);
// A pill filled to a part of 0 to 1.
void DrawDots(Painter& painter, Vec2 centre, int count, int selected);  // one for each page
void FillBar(Painter& painter, Vec2 centre, Vec2 size, float part, const Paint& paint, Color track = Track);

// One line that shrinks, down to a size, and is cut where even that is too wide.
void WriteFitted(Painter& painter, std::string_view text, Vec2 at, TextStyle style, float width,
                 float smallest = 28);

// The text font has none of these.
enum class Mark { Tick, Cross, Plus, Up, Left, Right };
void DrawMark(Painter& painter, Mark mark, Vec2 centre, float size, Color color = White);
// A green disc with a white tick: done.
void DrawDone(Painter& painter, Vec2 centre, float size = 40);
// The red disc at a corner, with a number or a "!".
void DrawBadge(Painter& painter, Vec2 centre, std::string_view text);
// A disc in ink: how many the player owns.
void DrawCount(Painter& painter, Vec2 centre, std::string_view text);
}  // namespace Theme
