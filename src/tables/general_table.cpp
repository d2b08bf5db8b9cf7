/*
 * Turns the text of a setting into a value, by reading it or by drawing from a range. ReadSetting
 * picks its branch by the type asked for and calls itself on each item of a list; DrawSetting
 * reads both ends of a range through it. The bodies live here, so other sources can use only the
 * types instantiated at the end.
 */
#include "tables/general_table.h"

#include <cctype>

#include "platform/random.h"

template <class T>
T GeneralTable::ReadSetting(std::string_view text) {
    if constexpr (requires { typename cells::Kind<T>::List; }) {
        T list;
        for (std::string_view item : Split(text, ','))
            list.push_back(ReadSetting<typename T::value_type>(item));
        return list;
    } else if constexpr (std::same_as<T, bool>) {
        // Blanks and capitals go first, as ReadBool takes only the exact words: " True" becomes
        // "true".
        std::string word;
        for (unsigned char letter : text)
            if (!std::isspace(letter)) word += static_cast<char>(std::tolower(letter));
        return cells::ReadBool(word);
    } else if constexpr (std::same_as<T, float>) {
        return static_cast<float>(Fields(text).Number(0));
    } else {
        return ReadCell<T>(text);
    }
}

template <class T>
T GeneralTable::DrawSetting(std::string_view text) {
    auto bounds = Split(text, '-');
    // "3-8" gives the bounds 3 and 8; a text without a dash is refused.
    if (bounds.size() < 2) cells::Refuse(text, "is no range");
    T from = ReadSetting<T>(bounds[0]), to = ReadSetting<T>(bounds[1]);
    if constexpr (std::same_as<T, int>)
        return Random::IntTo(from, to);
    else
        return static_cast<T>(Random::Number(from, to));
}

template int GeneralTable::ReadSetting(std::string_view);
template float GeneralTable::ReadSetting(std::string_view);
template bool GeneralTable::ReadSetting(std::string_view);
template std::string GeneralTable::ReadSetting(std::string_view);
template std::vector<int> GeneralTable::ReadSetting(std::string_view);
template std::vector<float> GeneralTable::ReadSetting(std::string_view);
template std::vector<bool> GeneralTable::ReadSetting(std::string_view);
template std::vector<std::string> GeneralTable::ReadSetting(std::string_view);
template int GeneralTable::DrawSetting(std::string_view);
template float GeneralTable::DrawSetting(std::string_view);
