#pragma once
// What arrives from outside when something went wrong on the way.
#include <string>

#include "platform/random.h"

// The text with a few letters changed, lost or doubled.
inline std::string Damaged(std::string text) {
    for (int faults = Random::IntBelow(1, 5); faults > 0 && !text.empty(); faults--) {
        const auto at = static_cast<size_t>(Random::IntBelow(0, static_cast<int>(text.size())));
        switch (Random::IntBelow(0, 4)) {
            case 0:
                text[at] = static_cast<char>(Random::IntBelow(0, 256));
                break;
            case 1:
                text.resize(at);
                break;
            case 2:
                text.erase(at, 1);
                break;
            default:
                text.insert(at, text.substr(at));
        }
    }
    return text;
}
