#pragma once
// Tells what an impression has earned, once the game has heard of it.
#include "app/services/ads/ad_adapters.h"

namespace FirebaseMeasureAdRevenue {
std::string ToAdRevenueSource(AdPlatform platform);
void LogAdRevenueEvent(const ImpressionData& paid);
}  // namespace FirebaseMeasureAdRevenue

namespace AdjustMeasureAdRevenue {
std::string ToAdRevenueSource(AdPlatform platform);
void LogAdRevenueEvent(const ImpressionData& paid);
}  // namespace AdjustMeasureAdRevenue

template <AdFormat format, void (*logAdRevenueEvent)(const ImpressionData&)>
class AdRevenue : public AdDecorator<format> {
  public:
    explicit AdRevenue(AdLink<format> inner) : AdDecorator<format>(inner) {
        inner->OnImpressionSuccess.AddListener({this, logAdRevenueEvent});
    }
};
template <AdFormat format>
using FirebaseAdRevenue = AdRevenue<format, &FirebaseMeasureAdRevenue::LogAdRevenueEvent>;
using FirebaseAdRevenueBanner = FirebaseAdRevenue<AdFormat::Banner>;
using FirebaseAdRevenueInterstitial = FirebaseAdRevenue<AdFormat::Interstitial>;
using FirebaseAdRevenueRewardVideo = FirebaseAdRevenue<AdFormat::RewardedVideo>;
template <AdFormat format>
using AdjustAdRevenue = AdRevenue<format, &AdjustMeasureAdRevenue::LogAdRevenueEvent>;
using AdjustAdRevenueBanner = AdjustAdRevenue<AdFormat::Banner>;
using AdjustAdRevenueInterstitial = AdjustAdRevenue<AdFormat::Interstitial>;
using AdjustAdRevenueRewardVideo = AdjustAdRevenue<AdFormat::RewardedVideo>;
