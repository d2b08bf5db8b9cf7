#pragma once
// What the player has reached at the fair: goals that pay tickets, what its merchant gave, and how often
// the wheel was turned.
#include "save/base_data_save.h"
#include "save/deeds.h"

struct AchievementLottoEntity;

class AchievementLottoSave : public BaseDataSave, public ICounts {
  public:
    Dictionary<LottoMissionType, int> Milestone;   // steps paid
    Dictionary<LottoMissionType, double> Mission;  // towards the next one
    // The mission Online has so many minutes of its step so far, counted until LastTimeOut.
    DateTime LastTimeOut;
    bool IsCheckOnline = true;
    double Minute = 0;

    void Fix() override;
    void Clear() override;

    // Something has happened that a goal may count, as long as the fair is open. Saves.
    void Tracking(LottoMissionType type, double value);
    void Happened(Deed deed, double count) override;
    void Spent(CurrencyType type, double value) override;
    void CheckOnline();  // saves
    bool CanClaim(const AchievementLottoEntity& row) const;
    void Claim(const AchievementLottoEntity& row);  // what is beyond the step counts for the next one
};
MEMBERS(AchievementLottoSave, Milestone, Mission, LastTimeOut, IsCheckOnline, Minute, key)

class MerchantLottoSave : public BaseDataSave, public INextDay {
  public:
    Dictionary<int, int> Count;  // taken, by position in the merchant's table; 0 is free once a day

    void Fix() override { Count.Add(0, 0); }
    void Clear() override { Count.Clear(); }
    void NextDay() override;
    int GetCount(int id) const;
    void Buy(int id) { Count[id]++; }
};
MEMBERS(MerchantLottoSave, Count, key)

class SpinLottoSave : public BaseDataSave {
  public:
    int Level = 0;
    int Count = 0;  // turns since it rose

    void Clear() override { Level = Count = 0; }
    void ReciveSpin();  // saves
};
MEMBERS(SpinLottoSave, Level, Count, key)
