#pragma once
// Content is found by name, and a name that ends in * answers for all that begin so; the longest one counts.
#include <string>

template <class Map>
auto FindByName(Map& map, const std::string& name, size_t least = 0) {
    auto found = map.find(name);
    for (size_t length = name.size(); found == map.end(); length--) {
        found = map.find(name.substr(0, length) + "*");
        if (length <= least) break;
    }
    return found;
}
