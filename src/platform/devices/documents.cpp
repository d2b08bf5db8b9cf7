#include "platform/devices/documents.h"

#include <yaml-cpp/yaml.h>

#include <filesystem>
#include <stdexcept>

std::vector<std::string> DocumentsIn(const std::string& folder, std::string_view what) {
    std::vector<std::string> names;
    try {
        for (const auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.path().extension() == ".yaml") names.push_back(entry.path().stem().string());
    } catch (const std::filesystem::filesystem_error& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + folder +
                                 " can't be read: " + error.code().message());
    }
    if (names.empty())
        throw std::runtime_error("The " + std::string(what) + " in " + folder + " are missing.");
    return names;
}

void ReadDocument(const std::string& folder, const std::string& name, std::string_view what,
                  const std::function<void(const YAML::Node& document)>& read) {
    std::string file = folder + "/" + name + ".yaml";
    try {
        read(YAML::LoadFile(file));
    } catch (const std::exception& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + file +
                                 " can't be read: " + error.what());
    }
}

void ReadFolder(const std::string& folder, std::string_view what,
                const std::function<void(const std::string& name, const YAML::Node& document)>& read) {
    for (const std::string& name : DocumentsIn(folder, what))
        ReadDocument(folder, name, what, [&](const YAML::Node& document) { read(name, document); });
}
