/*
 * Turns YAML files into trees of Layout, keeps them by type and answers questions about them. Load
 * has to run before LoadView can find anything.
 */
#include "platform/screen/layout.h"

#include <yaml-cpp/yaml.h>

#include <map>

#include "platform/devices/documents.h"
#include "platform/resource_manager.h"

namespace {
// Reading a type again overwrites its entry in place: pointers from LoadView stay valid, but those
// that Find gave into its old Items don't.
std::map<std::string, Layout, std::less<>> files;

Layout Read(std::string name, const YAML::Node& node) {
    Layout layout{std::move(name), node.IsScalar() ? node.Scalar() : "", {}};
    for (const auto& item : node)
        layout.Items.push_back(node.IsMap() ? Read(item.first.Scalar(), item.second) : Read("", item));
    return layout;
}
}  // namespace

const Layout* Layout::Find(std::string_view name) const {
    for (const Layout& item : Items)
        if (item.Name == name) return &item;
    return nullptr;
}

std::string Layout::Text(std::string_view name, std::string_view fallback) const {
    const Layout* found = Find(name);
    // The fallback stands in for a missing name only; an entry without a scalar gives an empty
    // text.
    return found ? found->Value : std::string(fallback);
}

float Layout::Number(std::string_view name, float fallback) const {
    const Layout* found = Find(name);
    // Text that isn't a number gives 0, not the fallback.
    return found ? std::strtof(found->Value.c_str(), nullptr) : fallback;
}

std::optional<Vec2> Layout::Point(std::string_view name) const {
    const Layout* found = Find(name);
    if (!found || found->Items.size() != 2) return std::nullopt;
    return Vec2{std::strtof(found->Items[0].Value.c_str(), nullptr),
                std::strtof(found->Items[1].Value.c_str(), nullptr)};
}

void Layout::Load(const std::string& folder) {
    ReadFolder(folder, "layouts", [](const std::string& type, const YAML::Node& document) {
        files[type] = Read(type, document);
    });
}

const Layout* ResourceManager::LoadView(std::string_view type) {
    auto found = files.find(type);
    return found == files.end() ? nullptr : &found->second;
}
