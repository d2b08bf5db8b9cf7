/*
 * Builds the chain of links for each ad format, then starts the vendor in the background. All
 * chains share one retry strategy, which is told to request ads only when the vendor has
 * initialized successfully. Without a vendor, every format keeps its null adapter.
 */
#include "app/services/ads/ad_service.h"

#include "app/services/ads/ad_revenue.h"
#include "app/services/ads/max_applovin_amazon.h"

Routine AdService::OnInitialize(IArchitecture&) {
    adapter = Vendors::Get().Ads;
    if (!adapter) co_return;
    const AdServiceSettings& set = AdServiceSettings::Instance();
    // Must exist before the chains are built, as their auto-request links are given a reference to
    // it.
    strategy = std::make_unique<ExponentialCooldown>(set.MaxRetryAttemptRequest, set.BaseRetryDelay);
    // Links are named from the network outwards.
    Chain<MaxApplovinAmazonBanner, AutoRequestBanner, FirebaseAdRevenueBanner, AdjustAdRevenueBanner>(
        Banner, set.AndroidMaxApplovinBannerUnitId, set.AndroidAmazonBannerUnitId);
    Chain<MaxApplovinAmazonInterstitial, AutoRequestInterstitial, FirebaseAdRevenueInterstitial,
          AdjustAdRevenueInterstitial>(Interstitial, set.AndroidMaxApplovinInterstitialUnitId,
                                       set.AndroidAmazonInterstitialUnitId);
    Chain<MaxApplovinAmazonRewardVideo, AutoRequestRewardVideo, FirebaseAdRevenueRewardVideo,
          AdjustAdRevenueRewardVideo>(RewardVideo, set.AndroidMaxApplovinRewardedVideoUnitId,
                                      set.AndroidAmazonRewardedVideoUnitId);
    // Wraps the null adapter that AppOpen already holds, whose Load reports success at once.
    AppOpen = std::make_shared<AutoRequestAppOpen>(*strategy, AppOpen);
    Routines::StartFor(this, Begin(set.AndroidMaxApplovinAppKey));  // the title waits for no vendor
}

template <class Network, class AutoRequest, class... Measures, class Ad>
void AdService::Chain(Ad& ad, const std::string& maxUnitId, const std::string& amazonUnitId) {
    // A single missing id is enough to leave the format with its null adapter.
    if (maxUnitId.empty() || amazonUnitId.empty()) return;
    ad = std::make_shared<Network>(adapter, maxUnitId, amazonUnitId);
    // Each step wraps the link held so far and puts the result back, so callers end up with the
    // last one named: for banners, the Adjust report.
    ad = std::make_shared<AutoRequest>(*strategy, ad);
    ((ad = std::make_shared<Measures>(ad)), ...);
}

// The key is taken by value, so the coroutine has its own copy while it waits.
Routine AdService::Begin(std::string key) {
    if (co_await adapter->Initialize(key)) strategy->Request();
}
