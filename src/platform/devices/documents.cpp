#include "platform/devices/documents.h"

#include <yaml-cpp/yaml.h>

#include <filesystem>
#include <stdexcept>

void ReadFolder(const std::string& folder, std::string_view what,
                const std::function<void(const std::string& name, const YAML::Node& document)>& read) {
    std::string file = folder;
    bool any = false;
    try {
        for (const auto& entry : std::filesystem::directory_iterator(folder)) {
            if (entry.path().extension() != ".yaml") continue;
            file = entry.path().string();
            any = true;
            read(entry.path().stem().string(), YAML::LoadFile(file));
        }
    } catch (const std::filesystem::filesystem_error& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + folder +
                                 " can't be read: " + error.code().message());
    } catch (const std::exception& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + file +
                                 " can't be read: " + error.what());
    }
    if (!any) throw std::runtime_error("The " + std::string(what) + " in " + folder + " are missing.");
}
