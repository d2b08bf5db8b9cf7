#pragma once
// Tells attribution how far the player came. Testers don't count.
#include <string>
#include <vector>

#include "platform/devices/vendors.h"
#include "tables/settings.h"

// content/settings/AdjustAnalyticServiceSettings.yaml
struct AdjustAnalyticServiceSettings : ServiceSettingsSingleton<AdjustAnalyticServiceSettings> {
    struct Milestone {
        std::string Map, Token;
    };
    std::string AppToken;
    TrackingEnvironment Environment = TrackingEnvironment::Sandbox;
    std::vector<Milestone> TrackingAnalytic;
    std::vector<std::string> TrackingEngage;
};
MEMBERS(AdjustAnalyticServiceSettings::Milestone, Map, Token)
MEMBERS(AdjustAnalyticServiceSettings, AppToken, Environment, TrackingAnalytic, TrackingEngage)

namespace AdjustManager {
void TrackingCompleteLevel(const std::string& map);  // say 1.3
void TrackingEngageAds();                            // one more ad was watched to its reward
}  // namespace AdjustManager
