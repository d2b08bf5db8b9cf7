#pragma once
// The files written by hand, of which a folder of content/ is full.
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace YAML {
class Node;
}

// What goes wrong is thrown as one clear sentence: "The sprites in content/sprites/Gem.yaml can't be read:
// ..."

// Reads every .yaml file of a folder; its name comes without the ending.
void ReadFolder(const std::string& folder, std::string_view what,
                const std::function<void(const std::string& name, const YAML::Node& document)>& read);
// The same in two steps, for whoever does not need them all.
std::vector<std::string> DocumentsIn(const std::string& folder, std::string_view what);
void ReadDocument(const std::string& folder, const std::string& name, std::string_view what,
                  const std::function<void(const YAML::Node& document)>& read);
// Holds thousands of lines "name: text". They need no reader of everything that YAML can say: theirs is ten
// times as fast.
using Texts = std::unordered_map<std::string, std::string>;
Texts ReadTexts(const std::string& folder, const std::string& name, std::string_view what);
