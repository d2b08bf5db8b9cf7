/*
 * Builds colours from a packed number or from text; Darker scales 200 by 0.5 to 100 and leaves
 * alpha as it is.
 */
#pragma once
// A colour as scene files write it: "#FF8000".
#include "platform/drawing/hex.h"

struct Hue : Color {
    Hue() = default;
    explicit constexpr Hue(uint32_t rgb) : Color(Hex(rgb)) {}
    explicit Hue(std::string_view text) : Color(ToColor(text)) {}

    Color Darker(float by) const {
        auto part = [by](uint8_t value) { return static_cast<uint8_t>(static_cast<float>(value) * by); };
        return {part(r), part(g), part(b), a};
    }
};
