#pragma once
// The ads of each format, kept loaded, with what they earn reported:
//
//     if (auto* ads = GetService<IAdService>(); ads && ads->RewardVideo->IsReady()) ...
//
// Screens ask ads_manager.h, which knows the game's own rules.
#include "app/services/ads/auto_request.h"
#include "core/architecture.h"
#include "tables/settings.h"

class IAdService : public IService, public IInitializable {
  public:
    // Never null: what the settings leave out has nothing to show.
    AdLink<AdFormat::Banner> Banner = std::make_shared<NullBannerAdapter>();
    AdLink<AdFormat::Interstitial> Interstitial = std::make_shared<NullInterstitialAdapter>();
    AdLink<AdFormat::RewardedVideo> RewardVideo = std::make_shared<NullRewardVideoAdapter>();
    AdLink<AdFormat::AppOpen> AppOpen = std::make_shared<NullAppOpenAdapter>();
};

// content/settings/AdServiceSettings.yaml
struct AdServiceSettings : ServiceSettingsSingleton<AdServiceSettings> {
    std::string AndroidMaxApplovinAppKey;
    // A format has both ids, or it is left out.
    std::string AndroidMaxApplovinBannerUnitId, AndroidAmazonBannerUnitId;
    std::string AndroidMaxApplovinInterstitialUnitId, AndroidAmazonInterstitialUnitId;
    std::string AndroidMaxApplovinRewardedVideoUnitId, AndroidAmazonRewardedVideoUnitId;
    int BaseRetryDelay = 1;  // seconds
    int MaxRetryAttemptRequest = 3;
};
MEMBERS(AdServiceSettings, AndroidMaxApplovinAppKey, AndroidMaxApplovinBannerUnitId,
        AndroidAmazonBannerUnitId, AndroidMaxApplovinInterstitialUnitId, AndroidAmazonInterstitialUnitId,
        AndroidMaxApplovinRewardedVideoUnitId, AndroidAmazonRewardedVideoUnitId, BaseRetryDelay,
        MaxRetryAttemptRequest)

class AdService : public Component, public IAdService {
  public:
    Routine OnInitialize(IArchitecture&) override;

  private:
    template <class Network, class AutoRequest, class... Measures, class Ad>
    void Chain(Ad& ad, const std::string& maxUnitId, const std::string& amazonUnitId);
    Routine Begin(std::string key);

    std::shared_ptr<IAdAdapter> adapter;
    std::unique_ptr<IRequestStrategy> strategy;  // one for all formats
};
