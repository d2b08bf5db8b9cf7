/*
 * Does arithmetic on small float vectors, on turns held as quaternions, and on points of the
 * floor. Each applies a function to every part, and the rounding and clamping functions are built
 * on it; AnyVector admits whatever Each accepts. Quaternion adds turning to Vector4, with parts in
 * the order x, y, z, w, and its comparison and angles expect a length of 1. The random functions
 * build on the draws of toolbox/numbers.h, while the angle and jump helpers at the end need only
 * Vec2.
 */
#pragma once
// Points with two, three or four numbers, turns in space, and what can be done with each of the numbers.
#include <array>
#include <cmath>
#include <string>

#include "core/fields.h"
#include "toolbox/numbers.h"
#include "toolbox/texts.h"

namespace foundation {
template <size_t size>
struct Vector {
    // All parts start at 0. The index operators don't check their range, so it must stay below
    // size.
    std::array<float, size> Parts{};

    float& operator[](size_t at) { return Parts[at]; }
    float operator[](size_t at) const { return Parts[at]; }
    bool operator==(const Vector&) const = default;
};
using Vector3 = Vector<3>;
using Vector4 = Vector<4>;

template <class Change>
Vec2 Each(Vec2 v, Change change) {
    return {change(v.x), change(v.y)};
}
template <size_t size, class Change>
Vector<size> Each(Vector<size> v, Change change) {
    // The vector came by value, so the caller's own stays as it was.
    for (float& part : v.Parts) part = change(part);
    return v;
}
template <class V>
concept AnyVector = requires(V v) {
    Each(v, [](float part) { return part; });
};

template <AnyVector V>
V Abs(V v) {
    return Each(v, [](float part) { return std::abs(part); });
}
template <AnyVector V>
V Ceil(V v) {
    return Each(v, [](float part) { return std::ceil(part); });
}
template <AnyVector V>
V Floor(V v) {
    return Each(v, [](float part) { return std::floor(part); });
}
template <AnyVector V>
V Rounded(V v) {  // halves to the even neighbour
    return Each(v, [](float part) { return Round(part); });
}
template <AnyVector V>
V Clamp(V v, float min, float max) {
    // The inner call is the one for plain numbers: a float has no Each, so AnyVector rules this
    // template out and it can't call itself.
    return Each(v, [=](float part) { return Clamp(part, min, max); });
}
template <AnyVector V>
V Clamp01(V v) {
    return Clamp(v, 0, 1);
}
template <AnyVector V>
V Remainder(V v, float modulus) {
    // The sign follows the part, not the modulus: -5 with 3 gives -2. A modulus of 0 gives NaN.
    return Each(v, [=](float part) { return std::fmod(part, modulus); });
}
inline bool NearlyEquals(Vec2 a, Vec2 b, float epsilon) {
    // Each axis is compared for itself, so the tolerated area is a square, not a circle.
    return NearlyEquals(a.x, b.x, epsilon) && NearlyEquals(a.y, b.y, epsilon);
}
template <size_t size>
bool NearlyEquals(const Vector<size>& a, const Vector<size>& b, float epsilon) {
    for (size_t i = 0; i < size; i++)
        if (!NearlyEquals(a[i], b[i], epsilon)) return false;
    return true;
}
inline Vector3 AddX(Vector3 v, float more) {
    v[0] += more;
    return v;
}
inline Vector3 AddY(Vector3 v, float more) {
    v[1] += more;
    return v;
}
inline Vector3 AddZ(Vector3 v, float more) {
    v[2] += more;
    return v;
}

template <size_t size>
std::string ToString(const Vector<size>& v) {
    std::string text;
    // The comma goes before each part but the first, giving the form that ToVector splits again.
    for (float part : v.Parts) text += (text.empty() ? "" : ",") + ToInvariantCulture(part);
    return text;
}
// "1.5f,2,3"; another count of numbers gives the vector that stands for none.
template <size_t size>
Vector<size> ToVector(std::string text, Vector<size> none = {}) {
    std::erase(text, 'f');
    const std::vector<std::string_view> parts = Split(text, ',');
    // Only a wrong count falls back to none. A part that can't be read becomes 0, so "1,x,3" gives
    // 1, 0, 3.
    if (parts.size() != size) return none;
    for (size_t i = 0; i < size; i++) none[i] = ToNumber<float>(parts[i]);
    return none;
}
inline Vector3 ToVector3(const std::string& text) {
    return ToVector<3>(text);
}
inline Vector4 ToVector4(const std::string& text) {
    return ToVector<4>(text);
}

// A turn. Those that differ only in their sign are the same.
struct Quaternion : Vector4 {
    // The default is the turn that changes nothing, as the cosine of half of 0 degrees is 1; four
    // zeros would be no turn at all.
    constexpr Quaternion(float x = 0, float y = 0, float z = 0, float w = 1) : Vector4{{x, y, z, w}} {}
    explicit constexpr Quaternion(const Vector4& parts) : Vector4(parts) {}

    // Turns around z first, then x, then y.
    static Quaternion Euler(const Vector3& degrees);
    // The angles given to Euler need not come back, only the same turn: (120, 0, 0) returns as
    // (60, 180, 180).
    Vector3 EulerAngles() const;  // each from 0 up to 360
};
inline float Dot(const Quaternion& a, const Quaternion& b) {
    float sum = 0;
    for (size_t i = 0; i < 4; i++) sum += a[i] * b[i];
    return sum;
}
inline float Magnitude(const Quaternion& q) {
    return std::sqrt(Dot(q, q));
}
inline bool NearlyEquals(const Quaternion& a, const Quaternion& b, float epsilon) {
    // The absolute value makes q and -q equal. For length 1 the dot product is the cosine of half
    // the angle between them, so turns 90 degrees apart differ by about 0.293; choose epsilon on
    // that scale.
    return 1 - std::abs(Dot(a, b)) < epsilon;
}
inline Quaternion ToQuaternion(const std::string& text) {
    // Text with a wrong count gives the turn that changes nothing instead of four zeros.
    return Quaternion(ToVector<4>(text, Quaternion()));
}
inline Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    // The product turns by b first and then by a, so swapping the two gives another turn in
    // general.
    return {a[3] * b[0] + a[0] * b[3] + a[1] * b[2] - a[2] * b[1],
            a[3] * b[1] + a[1] * b[3] + a[2] * b[0] - a[0] * b[2],
            a[3] * b[2] + a[2] * b[3] + a[0] * b[1] - a[1] * b[0],
            a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2]};
}
inline Quaternion Quaternion::Euler(const Vector3& degrees) {
    const auto around = [&](size_t axis) {
        // A quaternion holds the sine and cosine of half the angle: 90 degrees around y gives (0,
        // 0.7071, 0, 0.7071).
        const float half = degrees[axis] * MathConstants::Deg2Rad / 2;
        Quaternion turn(0, 0, 0, std::cos(half));
        turn[axis] = std::sin(half);
        return turn;
    };
    // Read from right to left: z, x, y. EulerAngles undoes exactly this order, so change both
    // together.
    return around(1) * around(0) * around(2);
}
inline Vector3 Quaternion::EulerAngles() const {
    const auto [x, y, z, w] = Parts;
    // This is the sine of the angle around x. Rounding can push it just past 1, where asin would
    // give NaN, hence the clamp.
    const float up = Clamp(2 * (w * x - y * z), -1.f, 1.f);
    Vector3 angles{{std::asin(up), std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y)),
                    std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z))}};
    // Straight up or down the other two turn around the same axis: all of it counts as the first of them.
    if (std::abs(up) > 0.999999f)
        angles = {{angles[0], std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z)), 0}};
    // asin and atan2 also give negative angles; a full circle is added to those, so -30 comes out
    // as 330.
    return Each(angles, [](float angle) {
        const float degrees = angle * MathConstants::Rad2Deg;
        return degrees < 0 ? degrees + 360 : degrees;
    });
}

struct Ray {
    Vector3 Origin, Direction;
};
namespace MathConstants {
constexpr Ray EmptyRay;
constexpr Vec2 NaNVector2{NaN, NaN}, InfinityVector2{Infinity, Infinity};
// NaN is unequal even to itself, so comparing with NaNVector3 by == is always false; test the
// parts with std::isnan.
constexpr Vector3 NaNVector3{{NaN, NaN, NaN}}, InfinityVector3{{Infinity, Infinity, Infinity}};
constexpr Vector4 NaNVector4{{NaN, NaN, NaN, NaN}}, InfinityVector4{{Infinity, Infinity, Infinity, Infinity}};
}  // namespace MathConstants

namespace Rand {
inline Vector3 InUnitCube() {
    // The zeros only supply three places; each gets a draw of its own.
    return Each(Vector3(), [](float) { return Value(); });
}
inline Vector3 OnUnitSphere() {
    // Equal slices of height cover equal areas of a sphere, so an even height spreads the points
    // evenly. The ring at height 0.6 has radius 0.8, as 0.36 + 0.64 = 1.
    const float height = Range(-1.f, 1.f);
    const Vec2 around = OnUnitCircle() * std::sqrt(1 - height * height);
    return {{around.x, around.y, height}};
}
inline Vector3 Direction3D() {
    return OnUnitSphere();
}
inline Vector3 InUnitSphere() {
    // Volume grows with the cube of the radius; without the root, points would crowd at the
    // centre. A draw of 0.125 gives a radius of 0.5.
    const float far = std::cbrt(Value());
    return Each(OnUnitSphere(), [far](float part) { return part * far; });
}
inline Quaternion Rotation() {
    const float share = Value();
    // The squared radii 1 - share and share add up to 1, so the result has length 1: a share of
    // 0.36 gives 0.8 and 0.6.
    const Vec2 a = OnUnitCircle() * std::sqrt(1 - share), b = OnUnitCircle() * std::sqrt(share);
    return {a.x, a.y, b.x, b.y};
}
}  // namespace Rand
}  // namespace foundation

// Distances and angles on the floor: how near somebody stands, and looks where.
namespace AngleExtension {
constexpr float SqrMagnitudeTo(Vec2 offset) {
    return offset.LengthSquared();
}
constexpr float SqrMagnitudeTo(Vec2 from, Vec2 to) {
    return SqrMagnitudeTo(to - from);
}
inline float AngleTo(Vec2 offset) {  // degrees from the right, counter-clockwise
    // Runs from -180 to 180, so straight up is 90 and straight down is -90.
    return std::atan2(offset.y, offset.x) / Degree;
}
inline float AngleTo(Vec2 from, Vec2 to) {
    return AngleTo(to - from);
}
// The longer part becomes 1 or -1. Very short ones grow tenfold only.
inline Vec2 MaxNormalized(Vec2 offset) {
    const Vec2 length{std::abs(offset.x), std::abs(offset.y)},
        sign{offset.x > 0 ? 1.f : -1.f, offset.y > 0 ? 1.f : -1.f};
    // The factor is for the shorter part only: (4, -2) gives (1, -0.5), and (0.05, 0.02) gives (1,
    // 0.2) because of the limit of 10.
    const auto scale = [](float longest) { return longest > 0.1f ? 1 / longest : 10; };
    if (length.x > length.y) return {sign.x, sign.y * length.y * scale(length.x)};
    return {sign.x * length.x * scale(length.y), sign.y};
}
}  // namespace AngleExtension

// A jump from one place to another, so high in its middle.
namespace Parabola {
inline Vec2 ParabolaX(Vec2 start, Vec2 end, float height, float t) {
    t = std::min(t, 1.f);
    // t - t * t peaks at 0.25 for t = 0.5, so the factor 4 makes the top exactly height, and both
    // ends get 0.
    return start + (end - start) * std::max(t, 0.f) + Vec2{0, 4 * height * (t - t * t)};
}
// The same, aside.
inline Vec2 ParabolaY(Vec2 start, Vec2 end, float height, float t) {
    t = std::min(t, 1.f);
    // The bulge goes to the right for a positive height and to the left for a negative one.
    return start + (end - start) * std::max(t, 0.f) + Vec2{4 * height * (t - t * t), 0};
}
}  // namespace Parabola
