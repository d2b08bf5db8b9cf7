#pragma once
// Odds and ends for texts: values written as text and read back, names of code made readable.
#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <numeric>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/fields.h"
#include "platform/devices/crypto.h"
#include "platform/geometry.h"
#include "platform/texts.h"

namespace foundation {
inline bool IsUpper(char c) {
    return c >= 'A' && c <= 'Z';
}
inline bool IsLower(char c) {
    return c >= 'a' && c <= 'z';
}
inline char Upper(char c) {
    return IsLower(c) ? static_cast<char>(c - 32) : c;
}
inline char Lower(char c) {
    return IsUpper(c) ? static_cast<char>(c + 32) : c;
}
using ::Lower, ::Trimmed;

// --- Values. What can't be read is false or 0.
inline bool ToBoolean(std::string_view text) {
    std::string lower = Lower(std::string(text));
    return lower == "true" || lower == "ok" || lower == "yes" || lower == "1";
}
template <class Number>
Number ToNumber(std::string_view text) {
    return ReadNumber<Number>(text).value_or(Number{});
}
inline std::string ToString(Vec2 v) {
    char text[40];
    std::snprintf(text, sizeof(text), "%.7g,%.7g", v.x, v.y);
    return text;
}
inline Vec2 ToVector2(std::string text) {
    std::erase(text, 'f');
    const std::vector<std::string_view> parts = Split(text, ',');
    return parts.size() == 2 ? Vec2{ToNumber<float>(parts[0]), ToNumber<float>(parts[1])} : Vec2{};
}

// --- Names.
inline std::string Capitalized(std::string text) {
    if (!text.empty()) text[0] = Upper(text[0]);
    return text;
}
// "open-golden_chest" -> "OpenGoldenChest"
inline std::string ToCamelCase(std::string_view text) {
    std::string name;
    bool start = true;
    for (char c : text) {
        bool gap = c == '-' || c == '_' || c == ' ';
        if (!gap) name += start ? Upper(c) : c;
        start = gap;
    }
    return name;
}
// "openGoldenChest" -> "Open Golden Chest"
inline std::string ToWords(std::string_view text) {
    std::string words;
    for (char c : text) {
        if (IsUpper(c) && !words.empty() && words.back() != ' ') words += ' ';
        words += c;
    }
    return Capitalized(words);
}

// --- The rest.
// Byte by byte with the key, over and over; the same again gives the text back. Hides nothing from anyone.
inline std::string Xor(std::string text, std::string_view key) {
    if (key.empty()) throw std::invalid_argument("an empty key");
    for (size_t i = 0; i < text.size(); i++) text[i] ^= key[i % key.size()];
    return text;
}
// Unpredictable, of letters, digits and "-._".
inline std::string GenerateRandomString(int length) {
    constexpr std::string_view letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
    std::string text;
    for (uint8_t byte : Crypto::Random(static_cast<size_t>(length))) text += letters[byte % letters.size()];
    return text;
}
// How many letters to insert, delete or replace to make one text the other.
inline int Similarity(std::string_view a, std::string_view b) {
    std::vector<int> costs(b.size() + 1);
    std::iota(costs.begin(), costs.end(), 0);
    for (size_t i = 0; i < a.size(); i++) {
        int diagonal = costs[0]++;
        for (size_t j = 0; j < b.size(); j++) {
            int replaced = diagonal + (a[i] != b[j]);
            diagonal = costs[j + 1];
            costs[j + 1] = std::min({replaced, diagonal + 1, costs[j] + 1});
        }
    }
    return costs.back();
}
}  // namespace foundation
