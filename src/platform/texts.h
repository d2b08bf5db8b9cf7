/*
 * Makes a text lower-case or strips the blanks at both ends, in a copy that is returned.
 */
#pragma once
// Texts in small letters and without the blanks around them.
#include <algorithm>
#include <cctype>
#include <string>

inline std::string Lower(std::string text) {
    // Unsigned, for std::tolower is undefined for negative letters.
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
}

inline std::string Trimmed(std::string text) {
    const auto blank = [](unsigned char letter) { return std::isspace(letter); };
    text.erase(text.begin(), std::ranges::find_if_not(text, blank));
    while (!text.empty() && blank(text.back())) text.pop_back();
    return text;
}
