#include "save/remote_values.h"

#include <yaml-cpp/yaml.h>

#include <map>

#include "platform/devices/documents.h"

namespace {
std::map<std::string, std::string> values;
}

void RemoteValues::Load() {
    values.clear();
    ReadFolder(Folder, "remote values", [](const std::string&, const YAML::Node& document) {
        for (const auto& line : document)
            values[line.first.as<std::string>()] = line.second.as<std::string>();
    });
}

void RemoteValues::Set(const std::string& name, const std::string& value) {
    values[name] = value;
}

std::string RemoteValues::Get(const std::string& name) {
    auto found = values.find(name);
    return found == values.end() ? "" : found->second;
}
