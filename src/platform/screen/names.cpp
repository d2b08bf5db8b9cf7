/*
 * Splits names into words and joins or compares these, so that names written differently, such as
 * btnClaimAd and onClickClaimAd, can be matched.
 */
#include "platform/screen/names.h"

#include <algorithm>
#include <cctype>

#include "platform/texts.h"

std::vector<std::string> WordsOf(std::string_view name) {
    constexpr std::string_view kinds =
        " btn button on click txt text img ui popup obj lst list bar tabs switch toggle input drop dropdown ";
    auto lower = [](char c) { return std::islower(static_cast<unsigned char>(c)) != 0; };
    auto letter = [](char c) {
        return std::isalnum(static_cast<unsigned char>(c)) || (c & 0x80) || c == '\'';
    };
    std::vector<std::string> words;
    for (size_t i = 0, start = 0; i <= name.size(); i++) {
        bool upper = i < name.size() && std::isupper(static_cast<unsigned char>(name[i]));
        // A capital begins a word, but not inside "UI" or "VIP".
        bool begins = upper && i > 0 && (lower(name[i - 1]) || (i + 1 < name.size() && lower(name[i + 1])));
        if (i < name.size() && letter(name[i]) && !begins) continue;
        std::string word = Lower(std::string(name.substr(start, i - start)));
        if (!word.empty() && kinds.find(" " + word + " ") == kinds.npos) words.push_back(std::move(word));
        // A capital belongs to the word it begins, a separator to none.
        start = begins ? i : i + 1;
    }
    return words;
}

std::string SpokenName(std::string_view name) {
    std::string spoken;
    for (const std::string& word : WordsOf(name)) spoken += (spoken.empty() ? "" : " ") + word;
    if (!spoken.empty()) spoken[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(spoken[0])));
    return spoken;
}

bool HasWord(const std::vector<std::string>& words, std::string_view spaceSeparated) {
    // The spaces make whole words match: unlock doesn't count as lock.
    std::string among = " " + std::string(spaceSeparated) + " ";
    return std::ranges::any_of(
        words, [&](const std::string& word) { return among.find(" " + word + " ") != among.npos; });
}
