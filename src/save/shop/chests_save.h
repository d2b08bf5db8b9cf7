#pragma once
// The chests that the player has won but not opened yet, when the next free one comes, and how long until a
// chest holds something good for sure.
#include "core/rewards.h"
#include "platform/datetime.h"
#include "save/base_data_save.h"

// Whom season chests bring, and how often.
struct SeasonData {
    int Id = -1;  // special staff; -1: there is no season
    float Rate = 0;
};

class ChestsSave : public BaseDataSave, public INextDay, public IClock {
  public:
    Dictionary<ChestType, ChestData> Rewards;  // won and not opened
    // Chests until one holds it for sure: equipment or special staff in golden ones, any special staff or the
    // season's own in season ones.
    int CountEquipmentGolden = -1, CountSpecialGolden = -1, CountRewardSeason = -1, CountSpecialSeason = -1;
    DateTime LastOpenTime, LastOpenAdsTime;  // the next wooden one is free, or had for an ad, from then on
    DateTime LastSeasonTime;                 // the season ends
    int Season = 0;
    int NotiChest = 0;  // free ones opened so far
    int Ads = -1;       // to be had for an ad today
    int Level = 0;      // of the wooden chest
    int Count = 0;      // wooden ones opened on this level

    void Fix() override;
    void FixClock(DateTime left) override;
    void NextDay() override;  // also brings a wooden key

    // --- The wooden chest.
    void InitOpenTime();  // the waits begin, once
    void NextOpenTime();  // the free one is taken
    void SetLastOpenTime(int64_t seconds);
    void SetLastOpenAdsTime(int64_t seconds);
    void OpenAds();      // one is taken for an ad; saves
    void ReciveChest();  // counts one for its level; saves
    void TimesNotiChest() { NotiChest++; }

    // --- Seasons.
    void InitSeasonTime();
    void SetLastSeasonTime(int64_t seconds);
    void NextSeasonTime();
    void FollowSeason();  // the next one as soon as the last is over, whoever notices first
    SeasonData GetSeason() const;

    // --- What a chest holds for sure. Each counts a chest, and is true when it is the one.
    bool OpenEquipmentGoldren();
    bool OpenSpecialGoldren();
    bool OpenRewardSeason();
    bool OpenSpecialSeason();
    // Something such came by chance.
    void ResetSpecialGoldren();
    void ResetRewardSeason();
    void ResetSpecialSeason();

    // --- Won chests.
    void ReciveReward(const ChestData& reward);  // saves
    bool OpenReward(ChestType type);             // takes one; false: there is none
    const ChestData* GetReward() const;          // the next to be opened, never a season one; or null
};
MEMBERS(ChestsSave, Rewards, CountEquipmentGolden, CountSpecialGolden, CountRewardSeason, CountSpecialSeason,
        LastOpenTime, LastOpenAdsTime, LastSeasonTime, Season, NotiChest, Ads, Level, Count, key)
