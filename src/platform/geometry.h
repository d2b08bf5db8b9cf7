/*
 * Small value types for places, areas and colours, most of it usable at compile time. Nothing is
 * checked or clamped, so divisors and alphas are up to the caller.
 */
#pragma once
// Points, rectangles and colours. The world is measured in units, upwards; screens and everything drawn in
// pixels of the 1080 x 1920 canvas, downwards. At the normal zoom a unit is 100 pixels.
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

constexpr float Pi = std::numbers::pi_v<float>, Degree = Pi / 180;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    // Component by component, as for a size and a scale per axis; not a dot product.
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(Vec2 o) const { return {x / o.x, y / o.y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec2&) const = default;
    constexpr float LengthSquared() const { return x * x + y * y; }
    float Length() const { return std::sqrt(LengthSquared()); }
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;

    static constexpr Rect Around(Vec2 centre, Vec2 size) {
        return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
    }
    constexpr Vec2 Centre() const { return {x + w / 2, y + h / 2}; }
    constexpr Vec2 Size() const { return {w, h}; }
    // The right and lower edges don't belong to it, so of two adjoining rectangles just one
    // contains a point on their border.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
    // The area around both; an empty one doesn't count.
    constexpr Rect With(Rect o) const {
        // {0, 0, 10, 10} with {20, 5, 10, 10} gives {0, 0, 30, 15}. Skipping empty ones keeps a
        // default Rect from pulling the area to the origin.
        if (w <= 0 || h <= 0) return o;
        if (o.w <= 0 || o.h <= 0) return *this;
        float left = std::min(x, o.x), top = std::min(y, o.y);
        return {left, top, std::max(x + w, o.x + o.w) - left, std::max(y + h, o.y + o.h) - top};
    }
    // A negative value shrinks it; the size may then fall below 0, which With treats as empty.
    constexpr Rect Grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    constexpr bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    // 0xRRGGBB
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        // The casts keep the lowest 8 bits: 0x123456 gives 0x12, 0x34 and 0x56. Alpha must lie in
        // 0 to 1 and is rounded, so 0.5 gives 128.
        return {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb),
                static_cast<uint8_t>(alpha * 255 + 0.5f)};
    }
    constexpr Color Faded(float by) const {
        // Cuts off instead of rounding: 255 faded by 0.5 gives 127.
        return {r, g, b, static_cast<uint8_t>(static_cast<float>(a) * by)};
    }
    constexpr bool operator==(const Color&) const = default;
};

constexpr Vec2 CanvasSize{1080, 1920};
