/*
 * Turns a YAML settings file into the JSON text that ReadMembers takes, and reports a missing or
 * unreadable file as a std::runtime_error with its path.
 */
#include "tables/settings.h"

#include <yaml-cpp/yaml.h>

#include <filesystem>
#include <nlohmann/json.hpp>

namespace {
nlohmann::json ToJson(const YAML::Node& node) {
    // A scalar becomes a JSON string, even 5 or true; ReadCell converts it later, when the
    // member's type is known.
    if (node.IsScalar()) return node.Scalar();
    nlohmann::json json = node.IsSequence() ? nlohmann::json::array() : nlohmann::json::object();
    if (node.IsSequence())
        for (const YAML::Node& item : node) json.push_back(ToJson(item));
    else
        for (const auto& entry : node) json[entry.first.Scalar()] = ToJson(entry.second);
    return json;
}
}  // namespace

std::string Settings::PathOf(std::string_view name) {
    return Folder + std::string(name) + ".yaml";
}

std::string Settings::Read(std::string_view name) {
    std::string path = PathOf(name);
    if (!std::filesystem::exists(path))
        throw std::runtime_error("The game's settings " + path + " are missing.");
    try {
        YAML::Node settings = YAML::LoadFile(path);
        if (settings.IsMap()) return ToJson(settings).dump();
    } catch (const YAML::Exception& error) {
        throw std::runtime_error("The settings in " + path + " can't be read: " + error.what());
    }
    // Reached when the file parses but its top is no map, such as a list or an empty file.
    throw std::runtime_error("The settings in " + path + " can't be read: no value has a name");
}
