#pragma once
// Plain figures by their corners and centres, as floors, views and things are made of them.
#include "platform/drawing/painter.h"

Color Mix(Color from, Color to, float part);
Color Darker(Color color, float part = 0.2f);  // towards a warm brown
Color Lighter(Color color, float part = 0.2f);

struct Gradient {
    Color Top, Bottom;
    Gradient(Color color) : Top(color), Bottom(color) {}
    Gradient(Color top, Color bottom) : Top(top), Bottom(bottom) {}
};

class Pen {
  public:
    explicit Pen(Painter& painter) : On(painter) {}
    Painter& On;

    void Box(float x, float y, float w, float h, Gradient paint, float radius = 0);
    void Frame(float x, float y, float w, float h, float thick, Color color, float radius = 0);
    void Disc(float x, float y, float radius, Gradient paint) { Oval(x, y, 2 * radius, 2 * radius, paint); }
    void Oval(float x, float y, float w, float h, Gradient paint);
    // A disc for Painter::Fill, which may get a border or a shadow.
    static Shape Round(float wide, Gradient paint) {
        return {.Kind = Shape::Form::Ellipse, .Size = {wide, wide}, .Top = paint.Top, .Bottom = paint.Bottom};
    }
    void Line(float x, float y, float toX, float toY, float thick, Color color);
    // A gable or a mountain: its tip, and how wide it is so much lower. Nothing is cut off below.
    void Peak(float x, float y, float w, float h, Color color, float radius = 4);
    void Glow(float x, float y, float radius, Color color, float strength = 0.5f);
    void Shadow(float x, float y, float w, float h = 22);  // on the floor
    void Glyph(std::string_view glyph, float x, float y, float width, float turn = 0);
    void StruckOut(std::string_view text, Vec2 at, const TextStyle& style);  // it no longer counts
    void Lantern(float x, float y, float size, Color color);
};

// The same numbers from 0 to 1 every time.
class Seeded {
  public:
    explicit Seeded(int seed) : state(seed) {}
    float operator()();

  private:
    int64_t state;
};
