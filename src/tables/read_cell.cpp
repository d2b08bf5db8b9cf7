/*
 * Splits texts into smaller texts that ReadCell can read in turn. ReadList and ReadObject parse
 * JSON and turn each value back into text, so a nested value is parsed again one level down. A
 * text of the wrong shape ends in Refuse.
 */
#include "tables/read_cell.h"

#include <nlohmann/json.hpp>

namespace {
using nlohmann::json;

json Parse(std::string_view text) {
    // With false, bad JSON yields a discarded value instead of an exception; that is neither array
    // nor object, so the callers refuse it.
    return json::parse(text, nullptr, false);
}
// What a cell of its own would hold.
std::string Text(const json& value) {
    // A string loses its quotes, the rest stays JSON: "a" becomes a, while [1,2] stays as it is.
    return value.is_string() ? value.get<std::string>() : value.dump();
}
}  // namespace

void cells::Refuse(std::string_view text, std::string_view what) {
    throw std::invalid_argument("'" + std::string(text) + "' " + std::string(what));
}

bool cells::ReadBool(std::string_view text) {
    if (text != "true" && text != "false") Refuse(text, "is neither true nor false");
    return text == "true";
}

std::vector<std::string> cells::ReadList(std::string_view text) {
    std::vector<std::string> items;
    if (text.empty()) return items;
    if (text.front() == '[') {
        json list = Parse(text);
        if (!list.is_array()) Refuse(text, "is no list");
        for (const json& item : list) items.push_back(Text(item));
    } else {
        for (std::string_view item : Split(text, ',')) items.emplace_back(item);
    }
    return items;
}

std::vector<cells::Entry> cells::ReadObject(std::string_view text) {
    json object = Parse(text);
    if (!object.is_object()) Refuse(text, "does not name its values");
    std::vector<Entry> entries;
    for (const auto& [name, value] : object.items()) entries.push_back({name, Text(value)});
    return entries;
}
