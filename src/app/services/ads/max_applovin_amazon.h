#pragma once
// Speaks with the network: its numbers and words on one side, those of ad_adapters.h on the other.
#include "app/services/ads/ad_adapters.h"
#include "platform/world/routine.h"

namespace MaxApplovinExtensions {
AdError ToErrorCode(int error, const AdPlacement& placement);
ImpressionData ToImpressionData(const AdReport& ad, AdFormat format);
}  // namespace MaxApplovinExtensions

template <AdFormat format>
class MaxApplovinAmazon : public AdAdapter<format> {
  public:
    MaxApplovinAmazon(std::shared_ptr<IAdAdapter> network, std::string maxUnitId, std::string amazonUnitId);
    void Load() override;
    bool IsReady() const override { return network->IsReady(MaxUnitId); }
    void Show(const AdPlacement& placement) override;

  private:
    Routine LoadWithBid();
    void Hear(const AdReport& ad);

    const std::shared_ptr<IAdAdapter> network;
    const std::string MaxUnitId, AmazonUnitId;
    AdPlacement placement;  // where an ad was shown last
    bool bidden = false;    // only a banner is bidden for each time
};
using MaxApplovinAmazonBanner = MaxApplovinAmazon<AdFormat::Banner>;
using MaxApplovinAmazonInterstitial = MaxApplovinAmazon<AdFormat::Interstitial>;
using MaxApplovinAmazonRewardVideo = MaxApplovinAmazon<AdFormat::RewardedVideo>;
