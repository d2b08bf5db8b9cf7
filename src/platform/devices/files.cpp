/*
 * Reads and replaces whole files and looks whether paths exist, telling of failure by the returned
 * value. A new text goes to a neighbour ending in ".new", which then takes the old file's name in
 * one step.
 */
#include "platform/devices/files.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

std::optional<std::string> Files::Read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    std::error_code error;
    if (fs::is_directory(path, error) || !file) return std::nullopt;
    text << file.rdbuf();
    return file.bad() ? std::nullopt : std::optional(text.str());
}

bool Files::Exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool Files::HasEntries(const std::string& folder) {
    std::error_code error;
    return fs::directory_iterator(folder, error) != fs::directory_iterator();
}

bool Files::Write(const std::string& path, const std::string& text) {
    std::error_code error;
    if (fs::path(path).has_parent_path()) fs::create_directories(fs::path(path).parent_path(), error);
    const std::string fresh = path + ".new";
    {
        std::ofstream file(fresh, std::ios::binary);
        file << text;
        // Flushed before the rename, so that a full disk is noticed while the old file still
        // stands.
        if (!file.flush()) return false;
    }
    fs::rename(fresh, path, error);
    return !error;
}
