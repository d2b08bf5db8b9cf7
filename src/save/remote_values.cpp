#include "save/remote_values.h"

#include <yaml-cpp/yaml.h>

#include <map>

#include "platform/devices/documents.h"
#include "platform/devices/store.h"

namespace {
std::map<std::string, std::string> values;
}

void RemoteValues::Load() {
    values.clear();
    ReadFolder(Folder, "remote values", [](const std::string&, const YAML::Node& document) {
        for (const auto& line : document)
            values[line.first.as<std::string>()] = line.second.as<std::string>();
    });
    if (!Store::IsOpen()) return;
    for (auto& [name, value] : values) value = Store::GetText(name, value);
}

std::vector<std::pair<std::string, std::string>> RemoteValues::All() {
    return {values.begin(), values.end()};
}

std::string RemoteValues::Get(const std::string& name) {
    auto found = values.find(name);
    return found == values.end() ? "" : found->second;
}

void RemoteValues::Set(const std::string& name, const std::string& value) {
    values[name] = value;
}

void RemoteValues::Keep(const std::string& name, const std::string& value) {
    Set(name, value);
    Store::Set(name, value);
}
