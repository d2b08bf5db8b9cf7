/*
 * Collects small free functions for comparing, clamping, bit work, rounding, formatting,
 * trigonometry and random draws. Almost all are pure and depend only on their arguments; those in
 * Rand draw from the shared Random and so move its state. Larger helpers are built from smaller
 * ones: the layer tests rest on GetMask, the float conversions on Ceil and Round, and the random
 * directions on Angle and AngToDir. Where an int and a float overload share a name, the argument
 * type decides which rounding and which limits apply.
 */
#pragma once
// Numbers, bits and chance under short names. Where the standard library has the same, it does the work.
#include <algorithm>
#include <bit>
#include <bitset>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <limits>
#include <numbers>
#include <string>

#include "platform/geometry.h"
#include "platform/random.h"

namespace foundation {
namespace MathConstants {
constexpr float Pi = std::numbers::pi_v<float>, PiHalf = Pi / 2, Pi2 = 2 * Pi, Tau = Pi2,
                E = std::numbers::e_v<float>, GoldenRatio = std::numbers::phi_v<float>, Deg2Rad = Pi / 180,
                Rad2Deg = 180 / Pi, OneThird = 1 / 3.f, TwoThirds = 2 / 3.f, OneSixth = 1 / 6.f,
                Epsilon = 1.4e-32f, Infinity = std::numeric_limits<float>::infinity(),
                NegativeInfinity = -Infinity, NaN = std::numeric_limits<float>::quiet_NaN();
}  // namespace MathConstants

template <class T>
constexpr bool IsBetween(const T& value, const T& min, const T& max, bool includeMin = true,
                         bool includeMax = true) {
    // A bound that is left out only matters on equality: 5 is between 5 and 10 by default, but not
    // with includeMin false.
    return !(value < min || max < value || (value == min && !includeMin) || (value == max && !includeMax));
}
template <class T>
constexpr bool IsBetweenExclusive(const T& value, const T& min, const T& max) {
    return IsBetween(value, min, max, false, false);
}
// Unlike std::clamp also for crossed bounds, which give the lower one to what lies below it.
template <class T>
constexpr T Clamp(T value, T min, T max) {
    return value < min ? min : max < value ? max : value;
}
template <class T>
constexpr T Max(T a, T b) {
    return std::max(a, b);
}
template <class T>
constexpr T Min(T a, T b) {
    return std::min(a, b);
}
template <class T>
requires std::is_arithmetic_v<T> T Abs(T value) {
    return std::abs(value);
}

// --- Bits. Positions above 7 never test as set and change nothing.
constexpr bool IsBitSet(uint8_t byte, unsigned at) {
    // The range test comes first, so the shift is not even tried for a large position.
    return at < 8 && (byte >> at & 1);
}
constexpr uint8_t SetBit(uint8_t byte, unsigned at) {
    return at < 8 ? byte | 1 << at : byte;
}
constexpr uint8_t UnsetBit(uint8_t byte, unsigned at) {
    // The complement is an int with the high bits set, too; the byte masks them away again.
    // Clearing bit 1 of 00001111 gives 00001101.
    return at < 8 ? byte & ~(1 << at) : byte;
}
constexpr uint8_t ToggleBit(uint8_t byte, unsigned at) {
    return at < 8 ? byte ^ 1 << at : byte;
}
inline std::string ToBinaryString(uint8_t byte) {
    return std::bitset<8>(byte).to_string();
}
constexpr uint32_t GetMask(int layer) {
    // Only the low five bits of the layer count, which keeps the shift within 32 bits: layer 32
    // shares the mask of layer 0, and -1 that of layer 31.
    return 1u << (layer & 31);
}
constexpr uint32_t GetMask(std::initializer_list<int> layers) {
    uint32_t mask = 0;
    for (int layer : layers) mask |= GetMask(layer);
    return mask;
}
constexpr bool IsInLayerMask(int layer, uint32_t mask) {
    return mask & GetMask(layer);
}
constexpr bool CheckLayerMask(uint32_t mask, int layer) {
    return IsInLayerMask(layer, mask);
}

// --- Whole numbers.
constexpr int Sign(int value) {
    // Zero counts as positive, so the result can be used as a factor without wiping out the other
    // one.
    return value < 0 ? -1 : 1;
}
inline int Snap(int value, int step) {
    // Halves go to the even multiple: with step 2, 5 is 2.5 steps and becomes 4, while 7 is 3.5
    // steps and becomes 8. A step below 1 leaves the value alone.
    return step < 1 ? value : step * static_cast<int>(std::nearbyint(static_cast<float>(value) / step));
}
constexpr int Pow(int value, int exponent) {
    // Multiplied as unsigned, so a result that is too large wraps around instead of being
    // undefined. An exponent of 0 or less gives 1.
    uint32_t result = 1;
    for (; exponent > 0; exponent--) result *= static_cast<uint32_t>(value);
    return static_cast<int>(result);
}
constexpr bool IsOdd(int value) {
    // The lowest bit also works for negative numbers, where value % 2 would give -1 for -3.
    return value & 1;
}
constexpr bool IsEven(int value) {
    return !IsOdd(value);
}
constexpr uint32_t NextPowerOfTwo(int value) {
    // Works on the magnitude, negated as unsigned so that the lowest int has one, too. 5 and -5
    // both give 8, and 8 stays 8.
    uint32_t size = value < 0 ? 0u - static_cast<uint32_t>(value) : static_cast<uint32_t>(value);
    // Zero is kept apart because std::bit_ceil would make it 1.
    return size == 0 ? 0 : std::bit_ceil(size);
}
inline int NumDigits(int value) {
    // The minus sign is not counted, and the wider type holds the magnitude of the lowest int:
    // -120 has 3 digits, 0 has 1.
    return static_cast<int>(std::to_string(std::llabs(value)).size());
}
// "512 bytes", "2 KB"
inline std::string BytesToHumanReadable(int64_t count) {
    if (count < 0) return "-" + BytesToHumanReadable(-count);
    constexpr const char* units[] = {"bytes", "KB", "MB", "GB", "TB", "PB", "EB"};
    int unit = 0;
    // The unit changes at every factor of 1000, while the number shown is divided by 1024: 999 is
    // still "999 bytes", 1000 is "0.9765625 KB". The largest int64_t stops at unit 6, the last in
    // the list.
    for (int64_t rest = count; rest >= 1000; rest /= 1000) unit++;
    char text[32];
    std::snprintf(text, sizeof(text), "%.7g %s", static_cast<double>(count) / std::pow(1024., unit),
                  units[unit]);
    return text;
}
// "01:02:05"
inline std::string SecondsToHumanReadable(int seconds) {
    char text[40];
    // Hours are not wrapped into days and simply grow wider: 360000 seconds give "100:00:00".
    std::snprintf(text, sizeof(text), "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text;
}

// --- Numbers with a fraction. Halves are rounded to the even neighbour.
constexpr float Sign(float value) {
    return value >= 0 ? 1 : -1;
}
inline float Ceil(float value) {
    return std::ceil(value);
}
inline float Round(float value) {
    return std::nearbyint(value);
}
inline float Frac(float value) {
    // Measured from the whole number below, so a negative value has a positive rest: -0.25 gives
    // 0.75.
    return value - std::floor(value);
}
inline int ToIntFloor(float value) {
    return static_cast<int>(std::floor(value));
}
inline int ToIntCeil(float value) {
    return static_cast<int>(Ceil(value));
}
inline int ToIntRound(float value) {
    return static_cast<int>(Round(value));
}
inline float Snap(float value, float step) {
    // 7.3 with step 0.5 is 14.6 steps, rounded to 15, thus 7.5. A step of 0 would divide by zero,
    // so it returns the value as it is.
    return step > 0 ? Round(value / step) * step : value;
}
constexpr float Clamp01(float value) {
    return Clamp(value, 0.f, 1.f);
}
inline bool NearlyEquals(float a, float b, float epsilon = MathConstants::Epsilon) {
    // The comparison is strict: with an epsilon of 0 not even equal numbers pass.
    return std::abs(a - b) < epsilon;
}
inline std::string ToInvariantCulture(float value) {
    char text[24];
    std::snprintf(text, sizeof(text), "%.7g", value);
    return text;
}

// --- Angles, in radians.
namespace MathUtils {
inline Vec2 AngToDir(float angle) {
    return {std::cos(angle), std::sin(angle)};
}
inline float Sin(float angle) {
    return std::sin(angle);
}
inline float Cos(float angle) {
    return std::cos(angle);
}
inline float Tan(float angle) {
    return std::tan(angle);
}
inline float Asin(float value) {
    return std::asin(value);
}
inline float Acos(float value) {
    return std::acos(value);
}
inline float Atan(float value) {
    return std::atan(value);
}
inline float Atan2(float y, float x) {
    return std::atan2(y, x);
}
inline float Csc(float angle) {
    return 1 / Sin(angle);
}
inline float Sec(float angle) {
    return 1 / Cos(angle);
}
inline float Cot(float angle) {
    return 1 / Tan(angle);
}
inline float Ver(float angle) {
    return 1 - Cos(angle);
}
inline float Cvs(float angle) {
    return 1 - Sin(angle);
}
inline float Crd(float angle) {
    // Length of the chord that the angle cuts from the unit circle; half a turn gives the
    // diameter, 2.
    return 2 * Sin(angle / 2);
}
}  // namespace MathUtils

// --- Chance.
namespace Rand {
inline int Range(int min, int below) {
    return Random::IntBelow(min, below);
}
inline float Range(float min, float max) {
    return static_cast<float>(Random::Number(min, max));
}
inline float Value() {
    return static_cast<float>(Random::Uniform());
}
inline float Sign() {
    return Value() > 0.5f ? 1 : -1;
}
inline float Direction1D() {
    return Sign();
}
inline float Angle() {
    return Value() * MathConstants::Tau;
}
inline Vec2 OnUnitCircle() {
    return MathUtils::AngToDir(Angle());
}
inline Vec2 Direction2D() {
    return OnUnitCircle();
}
inline Vec2 InUnitCircle() {
    // The root spreads the points evenly over the area; without it they would crowd at the centre.
    // A value of 0.25 gives radius 0.5, and the circle within that radius holds just a quarter of
    // the area.
    return OnUnitCircle() * std::sqrt(Value());
}
inline Vec2 InUnitSquare() {
    const float x = Value();
    return {x, Value()};
}
}  // namespace Rand
}  // namespace foundation
