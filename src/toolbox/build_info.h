#pragma once
// Which build this is, as the file says that is written when a build is made.
#include <optional>
#include <string>

#include "core/json.h"
#include "platform/devices/files.h"
#include "platform/log.h"

namespace foundation {
struct BuildInfo {
    std::string Version, BuildId;

    static inline std::string Path = "content/settings/BuildInfoSettings.json";
    // Null while there is no such file; the next call looks again.
    static const BuildInfo* Instance() {
        static std::optional<BuildInfo> instance;
        if (instance) return &*instance;
        auto text = Files::Read(Path);
        if (!text) {
            Log::Error(
                "You need create asset file before build from context menu \"Assets/Create/Build info "
                "settings\"");
            return nullptr;
        }
        JsonValue info = MiniJson::JsonDecode(*text);
        return &instance.emplace(
            BuildInfo{MiniJson::GetString(info, "Version"), MiniJson::GetString(info, "BuildId")});
    }
};
}  // namespace foundation
