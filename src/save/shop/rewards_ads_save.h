#pragma once
// The gifts of a day for watching ads.
#include "save/base_data_save.h"

class RewardsAdsSave : public BaseDataSave, public INextDay, public IClock {
  public:
    DateTime LastTimeShowRemoveAds;  // from then on the offer to be rid of ads may be shown again
    std::vector<int> Rewarded;       // gifts taken today, by their position in the table
    int Point = 0;                   // ads watched today
    bool isOpen = false;             // the player has looked at the gifts once

    void Fix() override;
    void FixClock(DateTime left) override;
    void NextDay() override;

    TimeSpan TimeCoolDown() const;
    bool Enable() const;  // the player has come far enough for them
    void Receive();       // an ad was watched; saves
    void Reward(int id);  // a gift is taken
    void ShowFirts();     // saves, as does the next one
    void SetLastTimeShowRemoveAds(int64_t seconds);
};
MEMBERS(RewardsAdsSave, LastTimeShowRemoveAds, Rewarded, Point, isOpen, key)
