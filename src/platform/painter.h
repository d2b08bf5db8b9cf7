#pragma once
// Draws onto the canvas of 1080 x 1920 pixels, whatever the window's size. Everything costly is made once and
// kept in one image cache with a memory limit, at the pixels it needs: shrunk glyphs, outlined texts, shapes,
// tinted and turned images. Turned in whole degrees.
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

// A shape filled from its signed distance, with gradient, border and shadow.
struct Shape {
    enum class Form { Box, Ellipse, Line } Kind = Form::Box;
    Vec2 Size;              // of a line: from its start to its end
    float Radius = 0;       // of the corners; of a line: half its thickness
    Color Top{}, Bottom{};  // gradient
    float Border = 0;       // inside the edge
    Color BorderColor{};
    float ShadowDown = 0, ShadowBlur = 0;
    Color ShadowColor{0, 0, 0, 0};

    static Shape Box(Vec2 size, float radius, Color top, Color bottom) {
        return {.Size = size, .Radius = radius, .Top = top, .Bottom = bottom};
    }
    static Shape Box(Vec2 size, float radius, Color color) { return Box(size, radius, color, color); }
    static Shape Ellipse(Vec2 size, Color color) {
        return {.Kind = Form::Ellipse, .Size = size, .Top = color, .Bottom = color};
    }
    static Shape Line(Vec2 to, float thickness, Color color) {
        return {.Kind = Form::Line, .Size = to, .Radius = thickness / 2, .Top = color, .Bottom = color};
    }
    Shape WithBorder(float width, Color color) const {
        Shape shape = *this;
        shape.Border = width;
        shape.BorderColor = color;
        return shape;
    }
    Shape WithShadow(float down, float blur, Color color) const {
        Shape shape = *this;
        shape.ShadowDown = down;
        shape.ShadowBlur = blur;
        shape.ShadowColor = color;
        return shape;
    }
    bool operator==(const Shape&) const = default;
};

enum class Align { Left, Centre, Right };

struct TextStyle {
    float Size = 36;
    Color Ink = Color::Hex(0x4A2A1A);
    float Outline = 0;
    Color OutlineColor{};
    bool Medium = false;  // lighter weight, for long texts
    Align Across = Align::Centre;
    float Width = 0;  // wraps at this width; 0: one line
    bool operator==(const TextStyle&) const = default;
};

struct GlyphLook {
    float Grey = 0;  // 1: no colour left
    Color Tint{255, 255, 255, 255};
    bool Mirrored = false;
    bool operator==(const GlyphLook&) const = default;
};

class Painter {
  public:
    // Everything drawn while the scope lives is placed, scaled, turned and faded by it, on top of the scopes
    // around it.
    class Scope {
      public:
        Scope(Painter& painter, Vec2 at, Vec2 scale = {1, 1}, float turn = 0, float alpha = 1);
        ~Scope();
        Scope(const Scope&) = delete;
        Scope& operator=(const Scope&) = delete;

      private:
        Painter& painter;
    };
    // Only what lies in the area is drawn while it lives.
    class Window {
      public:
        Window(Painter& painter, Rect area);
        ~Window();
        Window(const Window&) = delete;
        Window& operator=(const Window&) = delete;

      private:
        Painter& painter;
    };

    void Fill(Vec2 centre, const Shape& shape);  // a line starts at the given point
    void Glyph(std::string_view glyph, Vec2 centre, float width, const GlyphLook& look = {});
    // At the centre, left end or right end of the text, as its style aligns it; in height always its middle.
    // Glyphs of the glyph font inside a text are drawn in colour.
    void Write(std::string_view text, Vec2 at, const TextStyle& style);
    static Vec2 Measure(std::string_view text, const TextStyle& style);

    // Keeps what `draw` paints into an area as one image under a name, until the version changes: floors,
    // walls.
    template <class Draw>
    void Cached(std::string_view name, int version, Rect area, Draw&& draw) {
        if (BeginCached(name, version, area)) {
            draw();
            EndCached();
        }
        ShowCached(name, area);
    }

  private:
    friend class Display;
    bool BeginCached(std::string_view name, int version, Rect area);
    void EndCached();
    void ShowCached(std::string_view name, Rect area);
};
