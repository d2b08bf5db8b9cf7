/*
 * Computes a shape's colour pixel by pixel and lays it on a ground. PaintShape takes the area from
 * ReachOf, asks Distance how far each pixel's centre is from the edge, and builds fill, border and
 * shadow from that number as a Light. Clearance tells it how many pixels to the right must look
 * the same, so that large plain parts go out as one run. ShapeImage does the same into a bitmap
 * just large enough.
 */
#include "platform/drawing/shape_image.h"

#include <array>

namespace {
// Red, green, blue, alpha from 0 to 1, multiplied by alpha.
struct Light {
    float r = 0, g = 0, b = 0, a = 0;

    // The colours are multiplied by the finished alpha, part included, so that Over and the
    // scaling can treat all four numbers alike.
    explicit Light(Color color, float part = 1) : a(static_cast<float>(color.a) / 255 * part) {
        r = static_cast<float>(color.r) / 255 * a;
        g = static_cast<float>(color.g) / 255 * a;
        b = static_cast<float>(color.b) / 255 * a;
    }
    Light(float r, float g, float b, float a) : r(r), g(g), b(b), a(a) {}
    Light operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Light operator+(Light o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Light Over(Light below) const { return *this + below * (1 - a); }
    Pixel Packed() const {
        auto byte = [](float f) { return static_cast<Pixel>(std::clamp(f, 0.f, 1.f) * 255 + 0.5f); };
        return byte(a) << 24 | byte(r) << 16 | byte(g) << 8 | byte(b);
    }
};

// Negative inside, positive outside, in pixels, measured from the centre or from a line's start.
float Distance(const Shape& shape, Vec2 at) {
    Vec2 half = shape.Size / 2;
    switch (shape.Kind) {
        case Shape::Form::Box: {
            float radius = std::min({shape.Radius, half.x, half.y});
            // Measured from a box smaller by the radius, which is then taken off again. For 20 by
            // 10 with radius 2, the point 12, 0 gives out = 4, -3 and a distance of 4 - 2 = 2.
            Vec2 out{std::abs(at.x) - half.x + radius, std::abs(at.y) - half.y + radius};
            return Vec2{std::max(out.x, 0.f), std::max(out.y, 0.f)}.Length() +
                   std::min(std::max(out.x, out.y), 0.f) - radius;
        }
        case Shape::Form::Ellipse: {
            if (half.x == half.y) return at.Length() - half.x;
            // Exact at the edge, close to it near the edge.
            Vec2 unit{at.x / half.x, at.y / half.y};
            // At the centre the slope is zero and cannot be divided by; the shorter half stands
            // in.
            float slope = Vec2{unit.x / half.x, unit.y / half.y}.Length(), length = unit.Length();
            return slope > 0 ? length * (length - 1) / slope : -std::min(half.x, half.y);
        }
        case Shape::Form::Line: {
            float squared = shape.Size.LengthSquared();
            // The nearest point of the line, as a part of its length. A line without length is a
            // dot at its start.
            float along = squared > 0 ? (at.x * shape.Size.x + at.y * shape.Size.y) / squared : 0;
            return (at - shape.Size * std::clamp(along, 0.f, 1.f)).Length() - shape.Radius;
        }
        case Shape::Form::Arc: {
            constexpr float turn = 2 * Pi;
            // The stroke's middle runs one Radius inside the outer edge. Angles start at the top
            // and go clockwise, as y points down.
            float radius = half.x - shape.Radius, angle = std::atan2(at.x, -at.y);
            if (angle < 0) angle += turn;
            if (shape.Part >= 1 || angle <= shape.Part * turn)
                return std::abs(at.Length() - radius) - shape.Radius;
            // Beyond its part the nearest point is one of the two ends, which makes them round.
            // With Part at 0.25 this end lies at radius, 0.
            Vec2 end{std::sin(shape.Part * turn) * radius, -std::cos(shape.Part * turn) * radius};
            return std::min((at - end).Length(), (at - Vec2{0, -radius}).Length()) - shape.Radius;
        }
    }
    return 0;
}

// No edge is nearer than that. An ellipse's distance is only good at its edge.
float Clearance(const Shape& shape, Vec2 at, float distance) {
    if (shape.Kind != Shape::Form::Ellipse) return std::abs(distance);
    const Vec2 half = shape.Size / 2;
    // Rather too little than too much. With halves of 20 and 10, the point 10, 0 has a Distance of
    // -10 although the edge above it is 8.66 away; this gives 5.
    return std::abs(Vec2{at.x / half.x, at.y / half.y}.Length() - 1) * std::min(half.x, half.y);
}

struct Reach {
    Vec2 Low, High;
};
Reach ReachOf(const Shape& shape) {
    const Rect edges = EdgesOf(shape);
    Reach reach{{edges.x, edges.y}, {edges.x + edges.w, edges.y + edges.h}};
    if (shape.ShadowColor.a == 0) return reach;
    // The shadow is moved down, so it may not stick out at the top at all: 10 down with a blur of
    // 4 adds nothing above and 14 below.
    reach.Low += {-shape.ShadowBlur, std::min(0.f, shape.ShadowDown - shape.ShadowBlur)};
    reach.High += {shape.ShadowBlur, std::max(0.f, shape.ShadowDown + shape.ShadowBlur)};
    return reach;
}
}  // namespace

Rect EdgesOf(const Shape& shape) {
    if (shape.Kind != Shape::Form::Line) return Rect::Around({}, shape.Size);
    const Vec2 size{std::abs(shape.Size.x), std::abs(shape.Size.y)};
    return Rect::Around(shape.Size / 2, size).Grown(shape.Radius);
}

float CornerOf(const Shape& box) {
    const float shadow = box.ShadowColor.a > 0 ? box.ShadowBlur + std::abs(box.ShadowDown) : 0.f;
    return std::max({box.Radius, box.Border + 1, shadow}) + 1;
}

Bitmap ShapeImage(const Shape& shape, Vec2 fraction) {
    const auto [low, high] = ReachOf(shape);
    // A clear pixel all around, for turning.
    Vec2 origin{std::ceil(-low.x) + 1, std::ceil(-low.y) + 1};
    Bitmap image(static_cast<int>(origin.x + std::ceil(high.x + fraction.x) + 1),
                 static_cast<int>(origin.y + std::ceil(high.y + fraction.y) + 1));
    image.Anchor = origin + fraction;
    PaintShape(image, {0, 0, image.Width, image.Height}, shape, image.Anchor, 256);
    return image;
}

void PaintShape(const Ground& on, const DrawArea& clip, const Shape& shape, Vec2 centre, int alpha) {
    const bool shadow = shape.ShadowColor.a > 0;
    const auto [low, high] = ReachOf(shape);
    const Vec2 from = centre + low, to = centre + high;
    const DrawArea area =
        clip.Within({static_cast<int>(std::floor(from.x)) - 1, static_cast<int>(std::floor(from.y)) - 1,
                     static_cast<int>(std::ceil(to.x)) + 1, static_cast<int>(std::ceil(to.y)) + 1});
    // Further from the edge than this a row is the same for as long as the edge stays away.
    const float soft =
        2 + std::max(shape.Border, shadow ? shape.ShadowBlur + std::abs(shape.ShadowDown) : 0.f);
    const Rect edges = EdgesOf(shape);
    Light topColor(shape.Top), bottomColor(shape.Bottom), border(shape.BorderColor);
    for (int row = area.Top; row < area.Bottom; row++) {
        float y = static_cast<float>(row) + 0.5f - centre.y;
        float part = std::clamp((y - edges.y) / std::max(edges.h, 1.f), 0.f, 1.f);
        Light fill = topColor * (1 - part) + bottomColor * part;
        for (int column = area.Left; column < area.Right;) {
            Vec2 at{static_cast<float>(column) + 0.5f - centre.x, y};
            float distance = Distance(shape, at);
            // A pixel whose centre lies on the edge is half covered.
            float covered = std::clamp(0.5f - distance, 0.f, 1.f);
            Light light(0, 0, 0, 0);
            if (covered > 0) {
                light = fill;
                if (shape.Border > 0) {
                    // The border lies inside the edge. With a border of 2, a distance of -1 is all
                    // border, -2 half and half, -3 all fill.
                    float inside = std::clamp(0.5f - distance - shape.Border, 0.f, 1.f);
                    light = fill * inside + border * (1 - inside);
                }
                light = light * covered;
            }
            if (shadow && light.a < 1) {
                // Keeps the division below from zero; at 0.5 the shadow's edge is as sharp as the
                // shape's own.
                float blur = std::max(shape.ShadowBlur, 0.5f);
                float depth =
                    std::clamp(0.5f - Distance(shape, at - Vec2{0, shape.ShadowDown}) / blur / 2, 0.f, 1.f);
                light = light.Over(Light(shape.ShadowColor, depth * depth * (3 - 2 * depth)));
            }
            // One column changes the clearance by at most a pixel, and the gradient runs downwards
            // alone. With 50 clear and soft at 3, the next 47 pixels are therefore alike. The
            // lower bound of 1 keeps the loop moving.
            const float clear = std::clamp(Clearance(shape, at, distance) - soft, 1.f, 1e6f);
            const int same = std::min(static_cast<int>(clear), area.Right - column);
            LayRun(on.Row(row) + column, same, Faded(light.Packed(), static_cast<uint32_t>(alpha)));
            column += same;
        }
    }
}
