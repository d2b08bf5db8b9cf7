#pragma once
// Content is found by name, and a name that ends in * answers for all that begin so; the longest one counts.
#include <string>
#include <string_view>

template <class Map>
auto FindByName(Map& map, std::string_view name) {
    auto found = map.find(name);
    for (size_t length = name.size(); found == map.end(); length--) {
        found = map.find(std::string(name.substr(0, length)) + "*");
        if (length == 0) break;
    }
    return found;
}
