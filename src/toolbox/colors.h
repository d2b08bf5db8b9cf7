/*
 * Derives new colours from given ones, which are passed by value and stay unchanged. Simple
 * changes work on the byte channels directly. Changes of hue, saturation or value go through Hsv:
 * the colour is split, one part is replaced, and the bytes are computed anew, which makes the
 * result opaque whatever alpha came in.
 */
#pragma once
// Colours made from others.
#include <algorithm>
#include <cmath>

#include "platform/drawing/hex.h"
#include "platform/random.h"

namespace foundation {
// The channel is a template argument, so one body serves all four setters below.
template <uint8_t Color::*part>
constexpr Color With(Color color, uint8_t value) {
    color.*part = value;
    return color;
}
inline constexpr auto SetR = &With<&Color::r>, SetG = &With<&Color::g>, SetB = &With<&Color::b>,
                      SetA = &With<&Color::a>;
constexpr Color WithAlpha(Color color, float alpha) {
    // Adding 0.5 before the cast rounds to the nearest byte: alpha 0.5 gives 127.5 and is stored
    // as 128.
    color.a = static_cast<uint8_t>(std::clamp(alpha, 0.f, 1.f) * 255 + 0.5f);
    return color;
}
constexpr Color Opaque(Color color) {
    return WithAlpha(color, 1);
}
constexpr Color Invert(Color color) {
    return {static_cast<uint8_t>(255 - color.r), static_cast<uint8_t>(255 - color.g),
            static_cast<uint8_t>(255 - color.b), color.a};
}
// The factor goes from -1, black, over 0, the colour itself, to 1, white.
constexpr Color ChangeBrightness(Color color, float factor) {
    // Alpha is left out on purpose of the loop and survives. A channel of 100 becomes 50 at factor
    // -0.5 and 178 at 0.5.
    for (uint8_t* part : {&color.r, &color.g, &color.b}) {
        const auto value = static_cast<float>(*part);
        *part = static_cast<uint8_t>(
            std::clamp(factor < 0 ? value * (1 + factor) : value + (255 - value) * factor, 0.f, 255.f) +
            0.5f);
    }
    return color;
}
// Compares exactly and ignores alpha: a single channel at 1 already makes it false.
constexpr bool IsApproximatelyBlack(Color color) {
    return color.r == 0 && color.g == 0 && color.b == 0;
}
constexpr bool IsApproximatelyWhite(Color color) {
    return color.r == 255 && color.g == 255 && color.b == 255;
}

// Each from 0 to 1.
struct Hsv {
    float Hue = 0, Saturation = 0, Value = 0;

    static Hsv Of(Color color) {
        const float r = color.r / 255.f, g = color.g / 255.f, b = color.b / 255.f;
        const float most = std::max({r, g, b}), range = most - std::min({r, g, b});
        // Greys have no hue; returning here also avoids dividing by zero below.
        if (range <= 0) return {0, 0, most};
        const float sixth = most == r   ? (g - b) / range
                            : most == g ? 2 + (b - r) / range
                                        : 4 + (r - g) / range;
        // When red is largest and blue exceeds green, sixth is negative; adding 6 wraps it round
        // the circle, so -0.5 becomes 5.5.
        return {(sixth < 0 ? sixth + 6 : sixth) / 6, range / most, most};
    }
    Color ToColor() const {
        const auto part = [this](float shift) {
            const float at = std::fmod(Hue * 6 + shift, 6.f);
            // Tells how far the channel drops from full value. For pure green, hue 1/3, the shifts
            // 5, 3 and 1 give at = 1, 5 and 3, so less is 1, 0 and 1, and only green stays at 255.
            const float less = std::clamp(std::min(at, 4 - at), 0.f, 1.f);
            return static_cast<uint8_t>(std::lround(255 * Value * (1 - Saturation * less)));
        };
        return {part(5), part(3), part(1), 255};
    }
};
inline Color SetHue(Color color, float hue) {
    Hsv parts = Hsv::Of(color);
    parts.Hue = hue;
    return parts.ToColor();
}
// A grey comes out of Hsv::Of with hue 0, so raising its saturation tints it red.
inline Color SetSaturation(Color color, float saturation) {
    Hsv parts = Hsv::Of(color);
    parts.Saturation = saturation;
    return parts.ToColor();
}
inline Color SetValue(Color color, float value) {
    Hsv parts = Hsv::Of(color);
    parts.Value = value;
    return parts.ToColor();
}
// "#FF8000"; what can't be read is transparent.
inline Color FromHex(std::string_view text) {
    return ReadHex(text).value_or(Color{0, 0, 0, 0});
}
inline Color RandomColor() {
    const auto part = [] { return static_cast<uint8_t>(Random::IntTo(0, 255)); };
    return {part(), part(), part(), 255};
}
}  // namespace foundation
