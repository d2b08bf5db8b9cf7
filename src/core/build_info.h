#pragma once
// Which build of the game this is; CMakeLists.txt says it.
#include <string_view>

struct BuildInfo {
    static const std::string_view Version;  // 1.0.0
    static const std::string_view
        BuildId;  // of its sources, say 45b1cdf; empty when they stand in no repository
};
