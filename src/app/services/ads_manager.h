#pragma once
// The one way to ask for an ad:
//
//     AdsManager::S().ShowRewardedAd({this, &UIBoost::Watched}, "R_Booster");  // takes a bool
//
// The answer comes once, at the end of a frame, never inside the call. True: the reward is earned, and who
// asked gives it. False: there is no ad, and he says "Ads unavailable". A video that the player breaks off
// answers nothing, so nobody waits for it.
#include "platform/routine.h"
#include "platform/vendors.h"

class AdsManager : public Owner {
  public:
    static AdsManager& S();

    // Who has bought ads away gets the reward without one.
    void ShowRewardedAd(Callback<bool> done, const std::string& placement);
    // Always with a video.
    void IsShowRewardedAd(Callback<bool> done, const std::string& placement);
    bool IsRewardedAdReady() const;

  private:
    void OnNews(const AdReport& report);
    Routine InvokeEventAd(bool earned);

    Callback<bool> onCompleteShowAd;  // of the latest request; a new one takes over
};
