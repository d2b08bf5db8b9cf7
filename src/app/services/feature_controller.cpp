/*
 * Keeps a list of features read from JSON and answers by name whether one is switched on and
 * whether this version is new enough. The list is filled at creation and again when the remote
 * config completes, until a test config takes its place for good.
 */
#include "app/services/feature_controller.h"

#include <algorithm>
#include <sstream>

#include "app/services/remote_config_service.h"
#include "core/build_info.h"
#include "core/json.h"
#include "core/observer.h"

namespace {
// "1.10.2" becomes 1, 10, 2, so that 10 counts as more than 9. Reading stops at the first part
// that is not a number.
std::vector<int> PartsOf(std::string_view version) {
    std::vector<int> parts;
    std::istringstream text{std::string(version)};
    for (int part; text >> part; text.ignore(1, '.')) parts.push_back(part);
    return parts;
}
}  // namespace

void FeatureController::OnCreate() {
    Init();
    RegisterListener<EventID::RemoteConfigComplete>({this, &FeatureController::Init});
}

void FeatureController::Init() {
    const auto* values = GetService<IRemoteConfigService>();
    if (values && !isTest) SetFeature(values->GetValue(RemoteConfigKey::feature_remote).String);
}

void FeatureController::TestFeatureConfig(const std::string& featureJson) {
    isTest = true;
    SetFeature(featureJson);
}

void FeatureController::SetFeature(const std::string& featureJson) {
    const JsonValue document = MiniJson::JsonDecode(featureJson);
    // Tested before the list is cleared, so unreadable text leaves the old features standing. An
    // object without lists does clear them.
    if (!document.As<JsonValue::Object>()) return;
    features.clear();
    for (const char* list : {"Events", "Packages", "Rewards"}) {
        const JsonValue* found = document.Find(list);
        const auto* entries = found ? found->As<JsonValue::List>() : nullptr;
        if (!entries) continue;
        for (const JsonValue& entry : *entries)
            features.push_back({MiniJson::GetString(entry, "Name"),
                                MiniJson::GetString(entry, "VersionRequire"),
                                MiniJson::GetBool(entry, "IsOn")});
    }
}

const FeatureModel* FeatureController::Find(const std::string& featureName) const {
    // When a name stands twice the first wins, in the order Events, Packages, Rewards.
    const auto found = std::ranges::find(features, featureName, &FeatureModel::Name);
    return found == features.end() ? nullptr : &*found;
}

bool FeatureController::CheckFeatureEnable(const std::string& featureName) const {
    const FeatureModel* feature = Find(featureName);
    return feature && feature->IsOn;
}

bool FeatureController::CheckFeatureVersion(const std::string& featureName) const {
    const FeatureModel* feature = Find(featureName);
    return feature && CheckVersion(feature->VersionRequire);
}

bool FeatureController::CheckVersion(const std::string& required) {
    // Vectors compare part by part, and a shorter one that is otherwise equal is less: 1.2 does
    // not meet 1.2.0. An empty requirement is met by every version.
    return PartsOf(BuildInfo::Version) >= PartsOf(required);
}

bool FeatureController::Shows(const std::string& feature) {
    const FeatureController* said = S();
    return !said || !said->Find(feature) ||
           (said->CheckFeatureEnable(feature) && said->CheckFeatureVersion(feature));
}
