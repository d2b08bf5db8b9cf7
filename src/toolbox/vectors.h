#pragma once
// Points with three or four numbers, turns in space, and what can be done with each of the numbers.
#include <array>
#include <cmath>
#include <string>

#include "core/fields.h"
#include "core/texts.h"
#include "platform/geometry.h"

namespace foundation {
template <size_t size>
struct Vector {
    std::array<float, size> Parts{};

    float& operator[](size_t at) { return Parts[at]; }
    float operator[](size_t at) const { return Parts[at]; }
    bool operator==(const Vector&) const = default;

    template <class Change>
    Vector Each(Change change) const {
        Vector changed = *this;
        for (float& part : changed.Parts) part = change(part);
        return changed;
    }
};
using Vector3 = Vector<3>;
using Vector4 = Vector<4>;

template <size_t size>
Vector<size> Abs(const Vector<size>& v) {
    return v.Each([](float part) { return std::abs(part); });
}
template <size_t size>
Vector<size> Ceil(const Vector<size>& v) {
    return v.Each([](float part) { return std::ceil(part); });
}
template <size_t size>
Vector<size> Floor(const Vector<size>& v) {
    return v.Each([](float part) { return std::floor(part); });
}
template <size_t size>
Vector<size> Rounded(const Vector<size>& v) {  // halves to the even neighbour
    return v.Each([](float part) { return std::nearbyint(part); });
}
template <size_t size>
Vector<size> Clamp(const Vector<size>& v, float min, float max) {
    return v.Each([=](float part) { return part < min ? min : part > max ? max : part; });
}
template <size_t size>
Vector<size> Remainder(const Vector<size>& v, float modulus) {
    return v.Each([=](float part) { return std::fmod(part, modulus); });
}
template <size_t size>
bool NearlyEquals(const Vector<size>& a, const Vector<size>& b, float epsilon) {
    for (size_t i = 0; i < size; i++)
        if (!(std::abs(a[i] - b[i]) < epsilon)) return false;
    return true;
}
template <size_t size>
std::string ToString(const Vector<size>& v) {
    std::string text;
    for (float part : v.Parts) text += (text.empty() ? "" : ",") + Format("{0}", {part});
    return text;
}
// "1.5f,2,3"; another count of numbers gives none of them.
template <size_t size>
Vector<size> ToVector(std::string text) {
    std::erase(text, 'f');
    const std::vector<std::string_view> parts = Split(text, ',');
    Vector<size> v;
    if (parts.size() == size)
        for (size_t i = 0; i < size; i++) v[i] = ToNumber<float>(parts[i]);
    return v;
}

// Turns that differ only in their sign are the same.
struct Quaternion : Vector4 {
    constexpr Quaternion(float x = 0, float y = 0, float z = 0, float w = 1) : Vector4{{x, y, z, w}} {}
    float Magnitude() const { return std::sqrt(Dot(*this)); }
    float Dot(const Quaternion& other) const {
        float sum = 0;
        for (size_t i = 0; i < 4; i++) sum += Parts[i] * other[i];
        return sum;
    }
    bool IsNear(const Quaternion& other, float epsilon) const { return 1 - std::abs(Dot(other)) < epsilon; }
};
}  // namespace foundation

// Distances and angles on the floor: how near somebody stands, and where he looks.
namespace AngleExtension {
constexpr float SqrMagnitudeTo(Vec2 offset) {
    return offset.LengthSquared();
}
constexpr float SqrMagnitudeTo(Vec2 from, Vec2 to) {
    return (to - from).LengthSquared();
}
inline float AngleTo(Vec2 offset) {  // degrees from the right, counter-clockwise
    return std::atan2(offset.y, offset.x) / Degree;
}
// The longer part becomes 1 or -1. Very short ones grow tenfold only.
inline Vec2 MaxNormalized(Vec2 offset) {
    const Vec2 length{std::abs(offset.x), std::abs(offset.y)},
        sign{offset.x > 0 ? 1.f : -1.f, offset.y > 0 ? 1.f : -1.f};
    const auto scale = [](float longest) { return longest > 0.1f ? 1 / longest : 10; };
    if (length.x > length.y) return {sign.x, sign.y * length.y * scale(length.x)};
    return {sign.x * length.x * scale(length.y), sign.y};
}
}  // namespace AngleExtension

// A jump from one place to another, so high in its middle.
namespace Parabola {
inline Vec2 ParabolaX(Vec2 start, Vec2 end, float height, float t) {
    t = std::min(t, 1.f);
    return start + (end - start) * std::max(t, 0.f) + Vec2{0, 4 * height * (t - t * t)};
}
// The same, aside.
inline Vec2 ParabolaY(Vec2 start, Vec2 end, float height, float t) {
    t = std::min(t, 1.f);
    return start + (end - start) * std::max(t, 0.f) + Vec2{4 * height * (t - t * t), 0};
}
}  // namespace Parabola
