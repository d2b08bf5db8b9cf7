#pragma once
// Colours as people write them: Hex(0xFF8000) in sources full of them, "#FF8000" in files and texts.
#include <algorithm>
#include <array>
#include <charconv>
#include <cstdio>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/geometry.h"

constexpr Color Hex(uint32_t rgb, float alpha = 1) {
    return Color::Hex(rgb, alpha);
}

// "#FF8000", "0xFF8000" or "FF8000", with two more digits for alpha; none for any other text.
inline std::optional<Color> ReadHex(std::string_view text) {
    text.remove_prefix(text.starts_with("#") ? 1 : text.starts_with("0x") ? 2 : 0);
    const char* end = text.data() + text.size();
    uint32_t value = 0;
    if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, value, 16).ptr != end)
        return std::nullopt;
    return text.size() == 6 ? Hex(value) : Hex(value >> 8, static_cast<float>(value & 255) / 255);
}
// The same for texts that must be right, and "(0.5,0.5,0.5,1)", which is transparent without its last part.
inline Color ToColor(std::string_view text) {
    if (auto color = ReadHex(text)) return *color;
    std::array<float, 4> parts{};
    if (std::sscanf(std::string(text).c_str(), "(%f,%f,%f,%f)", &parts[0], &parts[1], &parts[2], &parts[3]) >
        2) {
        const auto part = [&](size_t i) {
            return static_cast<uint8_t>(std::clamp(parts[i], 0.f, 1.f) * 255 + 0.5f);
        };
        return {part(0), part(1), part(2), part(3)};
    }
    throw std::invalid_argument("'" + std::string(text) + "' is no colour");
}

inline std::string ToHex(Color color) {
    char text[8];
    std::snprintf(text, sizeof(text), "#%02X%02X%02X", color.r, color.g, color.b);
    return text;
}
