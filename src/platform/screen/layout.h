#pragma once
// What the layout files say: content/views/<type>.yaml, read once. See widgets.h for what may stand in them.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

struct Layout {
    std::string Name;           // in a mapping
    std::string Value;          // of a scalar
    std::vector<Layout> Items;  // of a list or mapping

    const Layout* Find(std::string_view name) const;
    // What stands under a name, or the fallback.
    std::string Text(std::string_view name, std::string_view fallback = {}) const;
    float Number(std::string_view name, float fallback) const;
    std::optional<Vec2> Point(std::string_view name) const;

    // Throws one clear sentence when a file can't be read.
    static void Load(const std::string& folder);
};
