#pragma once
// Values by which the game is tuned from outside: what a server said last, else what content/remote/ says.
// Each line there declares one, with its type as YAML has it: a and "0" are texts, 0 is an Int, 0.5 a Float,
// true a Boolean.
//
//     RemoteValues::Get(RemoteConfigKey::ab_season)
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/describe.h"

namespace RemoteConfigKey {
constexpr const char *EventLoop = "EventLoop", *feature_remote = "feature_remote",
                     *ab_ui_main_game = "ab_ui_main_game", *ab_tasks_main = "ab_tasks_main",
                     *ab_multiplier = "ab_multiplier", *ab_reward_ads = "ab_reward_ads",
                     *ab_7_days = "ab_7_days", *ab_stater_pack = "ab_stater_pack",
                     *event_tier3 = "event_tier3", *summer_event_tier3 = "summer_event_tier3",
                     *ab_rexmond = "ab_rexmond", *ab_rexmund_inter_ads = "ab_rexmund_inter_ads",
                     *ab_season = "ab_season", *enable_gift_code_android = "enable_gift_code_android",
                     *ab_black_list_device = "ab_black_list_device";
}  // namespace RemoteConfigKey

ENUM(ValueType, Int, Float, String, Boolean)

// One value as it was written; none where that reads as nothing of the kind.
struct IConfigValue {
    std::string String;
    std::optional<int> Int() const;
    std::optional<float> Float() const;
    std::optional<bool> Boolean() const;  // true or false
    bool Is(ValueType type) const;
};

struct ConfigData {
    ValueType Type = ValueType::String;
    IConfigValue DefaultValue;
};

// All declared values, with what holds now.
class ConfigBlueprint {
  public:
    ConfigBlueprint() = default;
    explicit ConfigBlueprint(std::map<std::string, ConfigData> configs) : Configs(std::move(configs)) {}

    std::map<std::string, ConfigData> Configs;
    IConfigValue GetValue(const std::string& name) const;  // empty: there is none
    // One that is not of the declared type is logged, and the old one goes on.
    bool Set(const std::string& name, const std::string& value);
    void Reset(const std::string& name) { values.erase(name); }

  private:
    std::map<std::string, IConfigValue> values;  // where they are not the default
};

// What the server said, in the player's store: each value under its own name and as its own type.
namespace ConfigLocalCache {
void Cache(const ConfigBlueprint& blueprint, const std::string& name);  // only what is declared
void Load(ConfigBlueprint& blueprint);
}  // namespace ConfigLocalCache

namespace RemoteValues {
inline std::string Folder = "content/remote/";

// Reads the folder, and what was kept. Throws one clear sentence when the folder can't be read.
void Load();
std::vector<std::string> Names();  // of all that are declared
std::string Get(const std::string& name);
void Set(const std::string& name, const std::string& value);   // for this run
void Keep(const std::string& name, const std::string& value);  // for this run and the next ones
void Forget(const std::string& name);                          // the default holds again
}  // namespace RemoteValues
