/*
 * Speaks to the attribution kit directly, with tokens from its own settings: one per finished map
 * and one per count of watched ads.
 */
#include "app/services/analytics/attribution.h"

#include "app/services/device_manager.h"
#include "save/datasave_manager.h"
#include "save/user_analytic_save.h"
#include "tables/settings.h"

AttributionSettings& AttributionSettings::Get() {
    // Loaded at the first call and kept, so later calls share one object.
    static auto settings = Settings::Load<AttributionSettings>("Attribution");
    return settings;
}

namespace {
void Track(const std::string& token) {
    const auto& kit = Vendors::Get().Attribution;
    if (kit && !token.empty() && !DeviceManager::S()->InBlackList) kit->Track(token);
}
}  // namespace

void Attribution::Start() {
    const AttributionSettings& settings = AttributionSettings::Get();
    const auto& kit = Vendors::Get().Attribution;
    // Without an app token the kit is not started at all.
    if (kit && !settings.AppToken.empty()) kit->Start(settings.AppToken, settings.Environment);
}

void Attribution::TrackingCompleteLevel(const std::string& map) {
    for (const auto& milestone : AttributionSettings::Get().Maps)
        if (milestone.Map == map) Track(milestone.Token);
}

void Attribution::TrackingEngageAds() {
    const auto& tokens = AttributionSettings::Get().Ads;
    // The first ad takes tokens[0]. A count of 0 wraps to a huge index, which the test below turns
    // away, as it does counts beyond the list.
    const auto latest = static_cast<size_t>(DataManager::Save->UserAnalytic.AdsCount) - 1;
    if (latest < tokens.size()) Track(tokens[latest]);
}
