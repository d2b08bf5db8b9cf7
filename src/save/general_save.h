#pragma once
// What belongs to no single feature: the day's clock, whether ads may show, volumes, and counters that only
// analytics read.
#include "platform/datetime.h"
#include "save/base_data_save.h"

class GeneralSave : public BaseDataSave, public INextDay, public IClock {
  public:
    DateTime CheckInTime;  // last load or day rollover
    DateTime NextDayTime;  // 23:59:59 of that day
    int Day = 0;           // rollovers since the last load
    bool Ads = true;       // interstitial ads may show; off for good with the first purchase
    DateTime LastTimeShowRewardAds;
    int CountInterAds = 0, CountRewardAds = 0;
    bool Reward = true;  // rewards ask for a video; off for good once ads are bought away
    float Sound = 1, Music = 1;
    bool Discord = false;      // the reward for joining the chat is taken
    bool FirtSetting = false;  // the settings were opened once

    // Counts since the last load, by kind of guest.
    Dictionary<TypeVip, uint64_t> appearVip, popupVip;
    Dictionary<TypeVip, uint64_t> rewardVip, rewardVipUniverse;  // of the normal game, of all others
    Dictionary<int, uint64_t> rendspecial, skillSpecial;
    uint64_t Countperiod = 0;  // seconds of play since the last report

    void Fix() override;
    void NextDay() override;
    void FixClock(DateTime left) override;
    bool IsDayOver() const;  // for two seconds at least

    bool IsShowRewardAds() const { return Reward; }
    bool IsShowInterAds() const;
    void SetAds(bool value);
    void ShowRewardAds();  // an ad was shown to its end

    void ClampDiscord();
    void ShowSetting();

    // Count one, and answer how many there are now.
    uint64_t AppearVip(TypeVip type) { return ++appearVip[type]; }
    uint64_t PopupVip(TypeVip type) { return ++popupVip[type]; }
    uint64_t RewardVip(TypeVip type) { return ++rewardVip[type]; }
    uint64_t RewardVipUniverse(TypeVip type) { return ++rewardVipUniverse[type]; }

    uint64_t SetCountperiod() { return Countperiod++; }
    void ResetCountperiod();

  private:
    void CheckIn();
};
MEMBERS(GeneralSave, CheckInTime, NextDayTime, Day, Ads, LastTimeShowRewardAds, CountInterAds, CountRewardAds,
        Reward, Sound, Music, Discord, FirtSetting, appearVip, popupVip, rewardVip, rewardVipUniverse,
        rendspecial, skillSpecial, Countperiod, key)
