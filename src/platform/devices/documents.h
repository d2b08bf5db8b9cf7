#pragma once
// The files written by hand, of which a folder of content/ is full.
#include <functional>
#include <string>
#include <string_view>

namespace YAML {
class Node;
}

// Reads every .yaml file of a folder; its name comes without the ending. What goes wrong is thrown as one
// clear sentence: "The sprites in content/sprites/Gem.yaml can't be read: ..."
void ReadFolder(const std::string& folder, std::string_view what,
                const std::function<void(const std::string& name, const YAML::Node& document)>& read);
