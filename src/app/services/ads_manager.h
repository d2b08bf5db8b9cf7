#pragma once
// The one way to ask for an ad:
//
//     AdsManager::S().ShowRewardedAd({this, &UIBoost::Booster}, "R_Booster");
//
// The callback is called once, when the reward is earned, at the end of a frame, never inside the call. When
// there is no ad, or another one runs, the player is told so; a video that the player breaks off is no news
// to anybody. The callback's owner grants the reward: a record, or a screen that lasts, never a figure that
// may have left.
#include <functional>

#include "app/services/ads/ad_adapters.h"
#include "platform/world/routine.h"

class IAdService;

class AdsManager : public Owner {
  public:
    static AdsManager& S();

    // Who has bought ads away gets the reward without one.
    void ShowRewardedAd(Callback<> earned, const std::string& placement);
    // Always shows a video, even to players who have bought ads away.
    void IsShowRewardedAd(Callback<> earned, const std::string& placement);
    bool IsShowing() const;
    bool IsRewardedAdReady();
    // An ad that comes by itself; closing it is enough. Who has ever bought something sees none, and nobody
    // does within a minute of another ad: then nothing happens at all.
    void ShowInterstitialAd(Callback<> closed, const std::string& placement);

    // Shows where ads can be bought away; false when they can't be. Asked after ads, not too often.
    std::function<bool()> OfferRemoveAds;

  private:
    IAdService& Service();
    template <AdFormat format>
    void Show(AdAdapter<format>& ad, Callback<> earned, const std::string& placement);
    void OnRewardedHandler(const AdPlacement& placement);
    void OnInterstitialClosedHandler();
    void OnVideoClosed();
    template <AdFormat format>
    void OnShowFailed(const AdError& error);
    void Free();
    Routine InvokeEventAd(Callback<> earned, bool isComplete);

    Ref<IAdService> adService;        // the service whose ads are listened to
    std::optional<AdFormat> showing;  // from the request until the ad is closed
    double asked = 0;                 // real time of that request
    Callback<> onCompleteShowAd;      // of the ad that runs
    RoutineHandle free;               // gives a reward without an ad: once, however fast the player taps
};
