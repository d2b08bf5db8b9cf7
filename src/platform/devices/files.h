#pragma once
// Whole text files.
#include <optional>
#include <string>

namespace Files {
std::optional<std::string> Read(const std::string& path);  // none: it can't be read
bool Exists(const std::string& path);                      // a file or a folder
bool HasEntries(const std::string& folder);
// Replaces the file at once: a reader finds the old text or the new one. Makes missing folders.
bool Write(const std::string& path, const std::string& text);
}  // namespace Files
