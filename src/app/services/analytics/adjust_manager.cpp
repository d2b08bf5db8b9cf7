/*
 * Picks the attribution token for a finished map or for the number of ads watched, and sends it as
 * an event without parameters. Empty tokens and devices on the black list send nothing.
 */
#include "app/services/analytics/adjust_manager.h"

#include "app/services/analytics/analytic_services.h"
#include "app/services/device_manager.h"
#include "save/datasave_manager.h"
#include "save/user_analytic_save.h"

namespace {
void Track(const std::string& token) {
    const auto* attribution = GetService<IAdjustAnalyticService>();
    if (attribution && !token.empty() && !DeviceManager::S()->InBlackList)
        attribution->LogEvent(IEventData(token));
}
}  // namespace

void AdjustManager::TrackingCompleteLevel(const std::string& map) {
    for (const auto& milestone : AdjustAnalyticServiceSettings::Instance().TrackingAnalytic)
        if (milestone.Map == map) Track(milestone.Token);
}

void AdjustManager::TrackingEngageAds() {
    const auto& tokens = AdjustAnalyticServiceSettings::Instance().TrackingEngage;
    // The count starts at 1 and the tokens at 0: the third ad takes tokens[2]. A count of 0 wraps
    // to the largest size_t and fails the test below.
    const auto latest = static_cast<size_t>(DataManager::Save->UserAnalytic.AdsCount) - 1;
    if (latest < tokens.size()) Track(tokens[latest]);
}
