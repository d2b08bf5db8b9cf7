/*
 * Cuts a text into fields and reads each as text, number or enumeration value. The constructor
 * splits once and keeps views; the readers then go through Text, which refuses a missing field.
 * ReadNumber answers with an empty optional, which Int and Number turn into an exception that
 * quotes the whole text and the field.
 */
#include "core/fields.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace {
[[noreturn]] void Refuse(std::string_view text, const char* what, size_t field) {
    throw std::invalid_argument("'" + std::string(text) + "': field " + std::to_string(field + 1) + what);
}
}  // namespace

template <class T>
std::optional<T> ReadNumber(std::string_view text) {
    size_t from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    if (from == text.npos) return std::nullopt;
    text = text.substr(from, to - from + 1);
    if (text.front() == '+') text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // A leftover such as the x in 5x, or a value beyond the range of T, gives none.
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    // from_chars also accepts the words inf and nan.
    if (!std::isfinite(static_cast<double>(value))) return std::nullopt;
    return value;
}
// The template's body stands here, so other files can link only the types listed.
template std::optional<int> ReadNumber(std::string_view);
template std::optional<int64_t> ReadNumber(std::string_view);
template std::optional<uint64_t> ReadNumber(std::string_view);
template std::optional<float> ReadNumber(std::string_view);
template std::optional<double> ReadNumber(std::string_view);

int ReadEnumValue(const describe::EnumTable& table, std::string_view text, UnknownNames names) {
    for (size_t i = 0; i < table.Names.size(); i++)
        if (table.Names[i] == text) return table.Values[i];
    std::optional<int> number = ReadNumber<int>(text);
    // Here a number passes even if no name has that value; the strict way below takes only values
    // of the table.
    if (names == UnknownNames::CountAsZero) return number.value_or(0);
    if (!number || std::ranges::find(table.Values, *number) == table.Values.end())
        throw std::invalid_argument("'" + std::string(text) + "' is none of the known names");
    return *number;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    // An empty text, or one that ends in the separator, still yields a last empty part.
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

Fields::Fields(std::string_view text, UnknownNames names)
    : text(text), fields(Split(text, ';')), names(names) {}

std::string_view Fields::Text(size_t at) const {
    if (at >= fields.size()) Refuse(text, " is missing", at);
    return fields[at];
}

bool Fields::IsInt(size_t at) const {
    return ReadNumber<int>(Text(at)).has_value();
}

int Fields::Int(size_t at) const {
    if (auto value = ReadNumber<int>(Text(at))) return *value;
    Refuse(text, " is no whole number", at);
}

double Fields::Number(size_t at) const {
    // 1,250 reads as 1250 here, while Int refuses it.
    std::string digits(Text(at));
    std::erase(digits, ',');
    if (auto value = ReadNumber<double>(digits)) return *value;
    Refuse(text, " is no number", at);
}
