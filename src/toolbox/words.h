#pragma once
// More odds and ends for texts: names, addresses, digests, and texts packed into a smaller or a closed form.
#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <regex>
#include <stdexcept>
#include <string>

#include "platform/devices/crypto.h"
#include "platform/drawing/letters.h"
#include "toolbox/texts.h"

namespace foundation {
inline std::string ToBase64(std::string_view text) {
    return Crypto::ToBase64({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}
inline std::string FromBase64(std::string_view text) {
    const auto bytes = Crypto::FromBase64(text);
    if (!bytes) throw std::invalid_argument("no Base64");
    return {bytes->begin(), bytes->end()};
}
// Each letter in two bytes, the lower one first.
inline std::vector<uint8_t> ToByteArray(std::string_view text) {
    std::vector<uint8_t> bytes;
    for (char letter : text) bytes.insert(bytes.end(), {static_cast<uint8_t>(letter), 0});
    return bytes;
}
inline int ToInt(std::string_view text) {
    return ToNumber<int>(text);
}
inline float ToFloat(std::string_view text) {
    return ToNumber<float>(text);
}
inline std::string ToAbsolutePath(const std::string& path) {
    return std::filesystem::absolute(path).string();
}
inline std::string ToRelativePath(const std::string& path) {
    return std::filesystem::proximate(path).string();
}
// The room that it takes when it is drawn.
inline Rect GetRect(std::string_view text, const TextStyle& style) {
    const Vec2 size = Letters::Measure(text, style);
    return {0, 0, size.x, size.y};
}
std::string ToMD5(std::string_view text);  // lower-case hex; proves nothing

// "OpenHTTPPort" -> "Open http port"
inline std::string FromCamelCase(const std::string& name) {
    std::string words;
    for (size_t i = 0; i < name.size(); i++) {
        const bool after = i > 0 && IsLower(name[i - 1]),
                   before = i + 1 < name.size() && IsLower(name[i + 1]);
        if (i > 0 && !IsLower(name[i]) && (after || before)) words += ' ';
        words += Lower(name[i]);
    }
    return Capitalized(words);
}
// Each letter of one list becomes that at the same place of the other.
inline std::string ReplaceChars(std::string text, std::string_view from, std::string_view to) {
    for (char& letter : text)
        if (const size_t at = from.find(letter); at != from.npos) {
            if (at >= to.size()) throw std::out_of_range("nothing to put in its place");
            letter = to[at];
        }
    return text;
}
constexpr bool IsIndexValid(std::string_view text, int index) {
    return index >= 0 && static_cast<size_t>(index) < text.size();
}
constexpr char First(std::string_view text) {
    return text.empty() ? '\0' : text.front();
}
constexpr char Last(std::string_view text) {
    return text.empty() ? '\0' : text.back();
}
inline std::string Reverse(std::string text) {
    std::ranges::reverse(text);
    return text;
}
// Begins with a letter, then so many letters or digits at least.
inline bool IsValidLatinUsername(std::string_view name, size_t min) {
    const auto letter = [](char c) { return IsUpper(c) || IsLower(c); };
    if (name.empty() || !letter(name[0])) return false;
    const auto end =
        std::ranges::find_if_not(name.substr(1), [&](char c) { return letter(c) || (c >= '0' && c <= '9'); });
    return static_cast<size_t>(end - name.begin() - 1) >= min;
}
inline bool IsValidEmail(const std::string& text) {
    static const std::regex address(R"([\w.+-]+@[\w.-]+)");
    return std::regex_search(text, address);
}
constexpr uint64_t CalculateHash(std::string_view text) {
    uint64_t hash = 3074457345618258791u;
    for (char letter : text) hash = (hash + static_cast<uint8_t>(letter)) * 3074457345618258799u;
    return hash;
}
inline std::string RemoveInvalidFileCharacters(std::string name) {
    std::erase_if(name, [](char c) { return c == '/' || c == '\0'; });
    return Trimmed(name);
}

// Smaller, as Base64. What was not packed so is refused.
std::string Compress(std::string_view text);
std::string Decompress(std::string_view packed);
// An old way to close a text, which others still write and read. It keeps no secret.
std::string Encrypt(std::string_view text, std::string_view passphrase);
std::string Decrypt(std::string closed, std::string_view passphrase);
}  // namespace foundation
