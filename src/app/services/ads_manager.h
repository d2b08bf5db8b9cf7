#pragma once
// The one way to ask for an ad:
//
//     AdsManager::S().ShowRewardedAd({this, &UIBoost::Booster}, "R_Booster");
//
// Who asks is called back once the reward is earned, at the end of a frame, never inside the call. When there
// is no ad the player is told so; a video that he breaks off is no news to anybody.
#include "platform/devices/vendors.h"
#include "platform/world/routine.h"

class AdsManager : public Owner {
  public:
    static AdsManager& S();

    // Who has bought ads away gets the reward without one.
    void ShowRewardedAd(Callback<> earned, const std::string& placement);
    // Always with a video.
    void IsShowRewardedAd(Callback<> earned, const std::string& placement);
    bool IsRewardedAdReady() const;

  private:
    void OnNews(const AdReport& report);
    Routine InvokeEventAd(bool isComplete);

    Callback<> onCompleteShowAd;  // of the latest request; a new one takes over
};
