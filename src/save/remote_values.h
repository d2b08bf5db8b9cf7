#pragma once
// Texts by which the game is tuned from outside. Until a server answers them, content/remote/ does.
#include <string>

namespace RemoteValues {
inline std::string Folder = "content/remote/";

// Reads the folder. Throws one clear sentence when it can't be read.
void Load();
std::string Get(const std::string& name);  // empty: there is none
void Set(const std::string& name, const std::string& value);
}  // namespace RemoteValues
