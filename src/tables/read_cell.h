#pragma once
// Values from texts: cells of tables and entries of tuning files. What can't be read throws
// std::invalid_argument.
#include <concepts>
#include <optional>
#include <stdexcept>
#include <string>

#include "core/fields.h"
#include "platform/log.h"

namespace cells {
[[noreturn]] void Refuse(std::string_view text, std::string_view what);
bool ReadBool(std::string_view text);
// Reads a JSON array, or "a,b" inside such an array. An empty text is an empty list.
std::vector<std::string> ReadList(std::string_view text);
struct Entry {
    std::string Name, Value;
};
std::vector<Entry> ReadObject(std::string_view text);

template <class T>
struct Kind {};
template <class T>
struct Kind<std::vector<T>> {
    using List = T;
};
template <class T>
struct Kind<std::optional<T>> {
    using Optional = T;
};
}  // namespace cells

template <class T>
T ReadCell(std::string_view text);

// Sets the listed members that the text {"Name": value, ...} names. Others keep their values; unknown names
// are logged and passed over.
template <Described T>
void ReadMembers(std::string_view text, T& into) {
    for (const cells::Entry& entry : cells::ReadObject(text)) {
        bool known = false;
        ForEachMember<T>([&](std::string_view name, auto member) {
            if (name != entry.Name) return;
            known = true;
            try {
                into.*member = ReadCell<std::remove_cvref_t<decltype(into.*member)>>(entry.Value);
            } catch (const std::invalid_argument& error) {
                throw std::invalid_argument(entry.Name + ": " + error.what());
            }
        });
        if (!known) Log::Error("'" + entry.Name + "' is not known and counts for nothing");
    }
}

// Numbers, bool, text, enumerations by name or number, lists of these, optional values (none for an empty
// text), every type that can be made from a text (rewards, prices, tasks, skills), and structs by the names
// of their members.
template <class T>
T ReadCell(std::string_view text) {
    if constexpr (requires { typename cells::Kind<T>::List; }) {
        T list;
        for (const std::string& item : cells::ReadList(text))
            list.push_back(ReadCell<typename T::value_type>(item));
        return list;
    } else if constexpr (requires { typename cells::Kind<T>::Optional; }) {
        return text.empty() ? T{} : T{ReadCell<typename T::value_type>(text)};
    } else if constexpr (DescribedEnum<T>) {
        return ReadEnum<T>(text);
    } else if constexpr (std::same_as<T, bool>) {
        return cells::ReadBool(text);
    } else if constexpr (std::is_arithmetic_v<T>) {
        if (auto number = ReadNumber<T>(text)) return *number;
        cells::Refuse(text, std::is_integral_v<T> ? "is no whole number" : "is no number");
    } else if constexpr (std::constructible_from<T, std::string_view>) {
        return T(text);
    } else {
        T value;
        ReadMembers(text, value);
        return value;
    }
}
