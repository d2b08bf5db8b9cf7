#pragma once
// Draws onto the canvas of 1080 x 1920 pixels, whatever the window's size. Everything costly is made once and
// kept in one image cache with a memory limit, at the pixels it needs: shrunk glyphs, outlined texts, shapes.
// What is scaled, turned or faded is so while it is drawn, from the same images.
#include <chrono>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/describe.h"
#include "platform/drawing/ground.h"
#include "platform/geometry.h"

// A shape filled from its signed distance, with gradient, border and shadow.
struct Shape {
    enum class Form { Box, Ellipse, Line, Arc } Kind = Form::Box;
    Vec2 Size;              // of a line: from its start to its end
    float Radius = 0;       // of the corners; of a line or an arc: half its thickness
    float Part = 1;         // of an arc: how much of the circle, clockwise from the top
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
    // A ring, or the part of it that a countdown has left; in steps, so that few images are made.
    static Shape Arc(float diameter, float thickness, float part, Color color) {
        return {.Kind = Form::Arc,
                .Size = {diameter, diameter},
                .Radius = thickness / 2,
                .Part = std::round(std::clamp(part, 0.f, 1.f) * 120) / 120,
                .Top = color,
                .Bottom = color};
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

ENUM(Align, Left, Centre, Right)

struct TextStyle {
    static inline Color Usual = Color::Hex(0x4A2A1A);
    float Size = 36;
    Color Ink = Usual;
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

struct Bitmap;

class Painter {
    // Where and how drawing happens just now.
    struct State {
        Ground On;
        int Left = 0, Top = 0, Right = 0, Bottom = 0;  // the part that may be drawn on
        float Scale = 1;                               // pixels for one of the canvas, without any scope
        // The origin, and where a pixel of the canvas to the right and one down lead, in pixels.
        Vec2 At, Across, Down;
        float Alpha = 1;
        bool Seen = true;   // else only the images are made
        bool Once = false;  // into an image that is kept: what it consists of needs none of its own
    };
    // Gives back what it changed.
    class Change {
      public:
        explicit Change(Painter& painter) : painter(painter), before(painter.now) {}
        ~Change() { painter.now = before; }
        Change(const Change&) = delete;
        Change& operator=(const Change&) = delete;

      protected:
        Painter& painter;

      private:
        State before;
    };

  public:
    // Everything drawn while the scope lives is placed, scaled, turned and faded by it, on top of the scopes
    // around it.
    class Scope : Change {
      public:
        Scope(Painter& painter, Vec2 at, Vec2 scale = {1, 1}, float turn = 0, float alpha = 1);
    };
    // A lasting size, of a child or of the camera: images are made for it, where a scope stretches them.
    class Zoom : Change {
      public:
        Zoom(Painter& painter, float by);
    };
    // Only what lies in the area is drawn while it lives.
    class Window : Change {
      public:
        Window(Painter& painter, Rect area);
    };
    // All images are made while it lives, but none is drawn.
    class Rehearsal : Change {
      public:
        explicit Rehearsal(Painter& painter) : Change(painter) { painter.now.Seen = false; }
    };

    void Fill(Vec2 centre, const Shape& shape);  // a line starts at the given point
    void Glyph(std::string_view glyph, Vec2 centre, float width, const GlyphLook& look = {});
    // `at` is the centre, left end or right end of the text, as its style aligns it; in height always its
    // middle. Glyphs of the glyph font inside a text are drawn in colour, and <color=#RRGGBB>...</color>
    // colours a part.
    void Write(std::string_view text, Vec2 at, const TextStyle& style);
    static Vec2 Measure(std::string_view text, const TextStyle& style);

    // Keeps what `draw` paints into an area as one image under a name, until the version changes: floors,
    // walls, bodies. What is stretched or turned as a whole should be one image.
    template <class Draw>
    void Cached(std::string_view name, int version, Rect area, Draw&& draw) {
        if (!Sees(area)) return;
        if (InPassing(name, area)) {
            Window window(*this, area);
            return draw();
        }
        for (Keeping keeping(*this, name, version, area); keeping.Next();) draw();
        ShowCached(name, area);
    }

    // The same, but all of it shows in one colour only.
    template <class Draw>
    void Silhouette(std::string_view name, Rect area, Color color, Draw&& draw) {
        if (!Sees(area)) return;
        for (Keeping keeping(*this, name, 0, area, color); keeping.Next();) draw();
        ShowCached(name, area);
    }

  private:
    friend class Display;
    // Stale: an earlier picture still stands there.
    Painter(const Ground& on, float scale, bool stale = false);
    void Blacken();
    // Leads drawing into the kept image while it lives, if that has to be made anew.
    class Keeping : Change {
      public:
        Keeping(Painter& painter, std::string_view name, int version, Rect area, Color only = {0, 0, 0, 0});
        bool Next();  // it has to be drawn once more

      private:
        std::string_view name;
        int version;
        Rect area;
        Color only;  // whatever is drawn; clear: its own colours
        Bitmap* image;
        std::optional<std::chrono::steady_clock::time_point> begun;  // a new image
        // A new one is rehearsed first: large as it may be, it is filled once, when all that it needs is
        // there.
        enum class Step { Rehearse, Draw, End, None } next;
    };
    bool InPassing(std::string_view name, Rect area) const;
    void ShowCached(std::string_view name, Rect area);

    Vec2 Target(Vec2 at) const;
    bool Sees(Rect area) const;  // what lies outside, like most of a long list, needs no image
    bool Same(float a, float b) const;
    bool Level() const;       // not turned
    bool Upright() const;     // neither scaled nor turned, at most mirrored: drawn pixel by pixel
    float Sharpness() const;  // pixels an image needs for one of the canvas
    int Alpha() const;        // up to 256
    // Null: it has to wait. Columns and rows: see Lay.
    void Put(const Bitmap* image, Vec2 at, int columns = 0, int rows = 0);
    void Cover(const Bitmap& image, int left, int top, int columns, int rows);
    template <class Hides>
    void Cover(int top, int bottom, Hides hides);

    State now;
    Pixel* stale = nullptr;       // the ground that still shows the last picture
    std::vector<bool> staleRows;  // in these rows, until something is drawn there
};
