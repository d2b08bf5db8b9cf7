/*
 * Adds revenue reports to a chain of ad links without changing how ads load or show. AdRevenue
 * joins a format's decorator with one logging function, and the aliases name these pairs for
 * banners, interstitials and rewarded videos.
 */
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

template <class Decorator, void (*logAdRevenueEvent)(const ImpressionData&)>
class AdRevenue : public Decorator {
  public:
    // The link is copied into the base, not moved, because the body still needs it. The base has
    // already subscribed its forwarding to the same event, so listeners further out hear of an
    // impression before it is logged.
    explicit AdRevenue(typename Decorator::Link inner) : Decorator(inner) {
        inner->OnImpressionSuccess.AddListener({this, logAdRevenueEvent});
    }
};
template <class Decorator>
using FirebaseAdRevenue = AdRevenue<Decorator, &FirebaseMeasureAdRevenue::LogAdRevenueEvent>;
using FirebaseAdRevenueBanner = FirebaseAdRevenue<BannerDecorator>;
using FirebaseAdRevenueInterstitial = FirebaseAdRevenue<InterstitialDecorator>;
using FirebaseAdRevenueRewardVideo = FirebaseAdRevenue<RewardVideoDecorator>;
template <class Decorator>
using AdjustAdRevenue = AdRevenue<Decorator, &AdjustMeasureAdRevenue::LogAdRevenueEvent>;
using AdjustAdRevenueBanner = AdjustAdRevenue<BannerDecorator>;
using AdjustAdRevenueInterstitial = AdjustAdRevenue<InterstitialDecorator>;
using AdjustAdRevenueRewardVideo = AdjustAdRevenue<RewardVideoDecorator>;
