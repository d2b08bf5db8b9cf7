#include "app/services/feature_controller.h"

#include <sstream>
#include <vector>

#include "app/boot/program.h"
#include "core/json.h"
#include "save/remote_values.h"

namespace {
std::vector<int> PartsOf(std::string_view version) {
    std::vector<int> parts;
    std::istringstream text{std::string(version)};
    for (int part; text >> part; text.ignore(1, '.')) parts.push_back(part);
    return parts;
}

// An empty answer from outside takes back nothing that was said before.
const JsonValue& Features() {
    static std::string read;
    static JsonValue document;
    const std::string text = RemoteValues::Get(RemoteConfigKey::feature_remote);
    if (!text.empty() && text != read) document = MiniJson::JsonDecode(read = text);
    return document;
}
}  // namespace

bool FeatureController::CheckVersion(const std::string& required) {
    return PartsOf(Program::Version) >= PartsOf(required);
}

bool FeatureController::Shows(const std::string& feature) {
    for (const char* list : {"Events", "Packages", "Rewards"}) {
        const JsonValue* found = Features().Find(list);
        const auto* entries = found ? found->As<JsonValue::List>() : nullptr;
        if (!entries) continue;
        for (const JsonValue& entry : *entries)
            if (MiniJson::GetString(entry, "Name") == feature)
                return MiniJson::GetBool(entry, "IsOn") &&
                       CheckVersion(MiniJson::GetString(entry, "VersionRequire"));
    }
    return true;
}
