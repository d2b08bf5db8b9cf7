/*
 * Reports the earnings of an ad impression to Firebase and to Adjust, each with its own spelling
 * of the platform that served the ad. Either report is silently dropped when its receiver, the
 * analytics service or the attribution kit, is absent.
 */
#include "app/services/ads/ad_revenue.h"

#include "app/services/analytics/analytic_services.h"
#include "app/services/analytics/events.h"

namespace {
// The enum's value is the index and nothing checks its range, so each list needs a name for every
// platform in the enum's order: value 2 gives "AppLovin" in one list and "applovin_max_sdk" in the
// other.
std::string NameIn(std::initializer_list<const char*> names, AdPlatform platform) {
    return names.begin()[static_cast<int>(platform)];
}
}  // namespace

std::string FirebaseMeasureAdRevenue::ToAdRevenueSource(AdPlatform platform) {
    return NameIn({"", "ironSource", "AppLovin", "AdMob"}, platform);
}

void FirebaseMeasureAdRevenue::LogAdRevenueEvent(const ImpressionData& paid) {
    if (const auto* analytics = GetService<IFirebaseAnalyticService>())
        analytics->LogEvent(
            FirebaseTracking::ad_impression{ToAdRevenueSource(paid.AdPlatform), paid.AdNetwork, paid.AdUnit,
                                            std::string(EnumName(paid.AdFormat)), paid.AdPlacement,
                                            paid.Currency, static_cast<float>(paid.Revenue)});
}

std::string AdjustMeasureAdRevenue::ToAdRevenueSource(AdPlatform platform) {
    return NameIn({"", "ironsource_sdk", "applovin_max_sdk", "admob_sdk"}, platform);
}

void AdjustMeasureAdRevenue::LogAdRevenueEvent(const ImpressionData& paid) {
    if (const auto& kit = Vendors::Get().Attribution)
        kit->TrackRevenue(ToAdRevenueSource(paid.AdPlatform), paid);
}
