#pragma once
// The one way to ask for an ad:
//
//     AdsManager::S().ShowRewardedAd({this, &UIBoost::Booster}, "R_Booster");
//
// The callback is called once, when the reward is earned, at the end of a frame, never inside the call. When
// there is no ad, or another one runs, the player is told so; a video that he breaks off is no news to
// anybody. The callback's owner grants the reward: a record, or a screen that lasts, never a figure that may
// have left.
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
    Routine InvokeEventAd(Callback<> earned, bool isComplete);

    bool showing = false;         // from the request until its video is closed
    Callback<> onCompleteShowAd;  // of the video that runs
};
