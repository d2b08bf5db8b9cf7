#include "stand_ins/local_remote_values.h"

#include "core/json.h"
#include "platform/devices/files.h"

void LocalRemoteValues::SetDefaults(std::vector<std::pair<std::string, std::string>> values) {
    defaults = {values.begin(), values.end()};
}

Answer<bool> LocalRemoteValues::Fetch() {
    const auto text = Files::Read(file);
    const JsonValue document = text ? MiniJson::JsonDecode(*text) : JsonValue();
    const auto* values = document.As<JsonValue::Object>();
    if (values) {
        fetched.clear();
        for (const auto& [name, value] : *values)
            if (const auto* said = value.As<std::string>()) fetched[name] = *said;
    }
    Answer<bool> answer;
    answer.Give(values != nullptr);
    return answer;
}

std::string LocalRemoteValues::Get(const std::string& key) {
    for (const auto* values : {&fetched, &defaults})
        if (auto found = values->find(key); found != values->end()) return found->second;
    return "";
}
