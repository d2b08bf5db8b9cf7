#pragma once
// Odds and ends for numbers that the standard library lacks.
#include <bit>
#include <bitset>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <numbers>
#include <string>

#include "platform/geometry.h"
#include "platform/random.h"

namespace foundation {
constexpr float Pi = std::numbers::pi_v<float>, Tau = 2 * Pi, GoldenRatio = std::numbers::phi_v<float>;

template <class T>
constexpr bool IsBetween(const T& value, const T& min, const T& max, bool includeMin = true,
                         bool includeMax = true) {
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

// --- Bits. Positions above 7 never test as set and change nothing.
constexpr bool IsBitSet(uint8_t byte, unsigned at) {
    return at < 8 && (byte >> at & 1);
}
constexpr uint8_t SetBit(uint8_t byte, unsigned at) {
    return at < 8 ? byte | 1 << at : byte;
}
constexpr uint8_t UnsetBit(uint8_t byte, unsigned at) {
    return at < 8 ? byte & ~(1 << at) : byte;
}
constexpr uint8_t ToggleBit(uint8_t byte, unsigned at) {
    return at < 8 ? byte ^ 1 << at : byte;
}
inline std::string ToBinaryString(uint8_t byte) {
    return std::bitset<8>(byte).to_string();
}
constexpr uint32_t GetMask(int layer) {
    return 1u << (layer & 31);
}
constexpr bool IsInLayerMask(int layer, uint32_t mask) {
    return mask & GetMask(layer);
}

// --- Whole numbers.
constexpr int Sign(int value) {
    return value < 0 ? -1 : 1;
}
inline int Snap(int value, int step) {
    return step < 1 ? value : step * static_cast<int>(std::nearbyint(static_cast<float>(value) / step));
}
constexpr int Pow(int value, int exponent) {
    uint32_t result = 1;
    for (; exponent > 0; exponent--) result *= static_cast<uint32_t>(value);
    return static_cast<int>(result);
}
constexpr uint32_t NextPowerOfTwo(int value) {
    uint32_t size = value < 0 ? 0u - static_cast<uint32_t>(value) : static_cast<uint32_t>(value);
    return size == 0 ? 0 : std::bit_ceil(size);
}
inline int NumDigits(int value) {
    return static_cast<int>(std::to_string(std::llabs(value)).size());
}
// "512 bytes", "2 KB"
inline std::string BytesToHumanReadable(int64_t count) {
    if (count < 0) return "-" + BytesToHumanReadable(-count);
    constexpr const char* units[] = {"bytes", "KB", "MB", "GB", "TB", "PB", "EB"};
    int unit = 0;
    for (int64_t rest = count; rest >= 1000; rest /= 1000) unit++;
    char text[32];
    std::snprintf(text, sizeof(text), "%.7g %s", static_cast<double>(count) / std::pow(1024., unit),
                  units[unit]);
    return text;
}
// "01:02:05"
inline std::string SecondsToHumanReadable(int seconds) {
    char text[40];
    std::snprintf(text, sizeof(text), "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text;
}

// --- Numbers with a fraction. Halves are rounded to the even neighbour.
constexpr float Sign(float value) {
    return value >= 0 ? 1 : -1;
}
inline float Frac(float value) {
    return value - std::floor(value);
}
inline float Snap(float value, float step) {
    return step > 0 ? std::nearbyint(value / step) * step : value;
}
constexpr float Clamp01(float value) {
    return Clamp(value, 0.f, 1.f);
}
inline bool NearlyEquals(float a, float b, float epsilon) {
    return std::abs(a - b) < epsilon;
}

// --- Directions, in radians.
inline Vec2 AngToDir(float angle) {
    return {std::cos(angle), std::sin(angle)};
}
inline Vec2 OnUnitCircle() {
    return AngToDir(static_cast<float>(Random::Uniform()) * Tau);
}
inline Vec2 InUnitCircle() {
    return OnUnitCircle() * std::sqrt(static_cast<float>(Random::Uniform()));
}
}  // namespace foundation
