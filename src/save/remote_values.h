#pragma once
// Texts by which the game is tuned from outside: what a server answered last, else what content/remote/ says.
#include <string>
#include <utility>
#include <vector>

namespace RemoteValues {
inline std::string Folder = "content/remote/";

// Reads the folder, and what was kept. Throws one clear sentence when the folder can't be read.
void Load();
std::vector<std::pair<std::string, std::string>> All();
std::string Get(const std::string& name);                      // empty: there is none
void Set(const std::string& name, const std::string& value);   // for this run
void Keep(const std::string& name, const std::string& value);  // also for the next ones
}  // namespace RemoteValues
