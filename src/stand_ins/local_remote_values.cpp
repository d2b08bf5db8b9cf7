/*
 * Fetch reads the file into a map of texts, from which GetValue answers until the next Fetch.
 */
#include "stand_ins/local_remote_values.h"

#include <nlohmann/json.hpp>

#include "platform/devices/files.h"

Answer<bool> LocalRemoteValues::Fetch() {
    // Without exceptions, bad JSON gives a discarded value, which is no object, so values fetched
    // earlier stay.
    const auto values = nlohmann::ordered_json::parse(Files::Read(file).value_or(""), nullptr, false);
    if (values.is_object()) {
        fetched.clear();
        for (const auto& [name, value] : values.items())
            fetched[name] = value.is_string() ? value.get<std::string>() : value.dump();
    }
    Answer<bool> answer;
    answer.Give(values.is_object());
    return answer;
}

std::optional<std::string> LocalRemoteValues::GetValue(const std::string& key) const {
    const auto found = fetched.find(key);
    return found == fetched.end() ? std::nullopt : std::optional(found->second);
}
