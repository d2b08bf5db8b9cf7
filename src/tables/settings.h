#pragma once
// Tuning files: content/settings/Name.yaml has a line a member. What the file leaves out keeps its default.
#include "tables/read_cell.h"

namespace Settings {
inline std::string Folder = "content/settings/";

std::string PathOf(std::string_view name);
// The whole file as a text for ReadMembers. Throws one clear sentence when it is missing or damaged.
std::string Read(std::string_view name);

template <Described T>
T Load(std::string_view name) {
    std::string text = Read(name);
    T settings;
    try {
        ReadMembers(text, settings);
    } catch (const std::invalid_argument& error) {
        throw std::runtime_error("The settings in " + PathOf(name) + " can't be read: " + error.what());
    }
    return settings;
}
}  // namespace Settings

// What a service is tuned by, in the file of its name, read once. The game goes on without the service, so
// a missing or damaged file is logged and leaves the defaults:
//
//     struct AdServiceSettings : ServiceSettingsSingleton<AdServiceSettings> { int BaseRetryDelay = 1; };
//     AdServiceSettings::Instance().BaseRetryDelay
template <class T>
struct ServiceSettingsSingleton {
    static T& Instance() {
        static T settings = [] {
            T loaded;
            Log::Guard(typeid(T), [&] { loaded = Settings::Load<T>(TypeName<T>()); });
            return loaded;
        }();
        return settings;
    }
};
