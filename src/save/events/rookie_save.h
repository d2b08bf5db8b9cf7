#pragma once
// The programme for a new player: missions for each of seven days, which pay points, and gifts for those.
#include "save/base_data_save.h"
#include "save/deeds.h"

struct RookieMissionEntity;

class RookieSave : public BaseDataSave, public IClock, public ICounts {
  public:
    Dictionary<RookieMissionType, double>
        Mission;                     // how far each one is; a map counts as zone * 10000 + level
    Dictionary<int, int> Equipment;  // pieces that have reached a level
    Dictionary<RookieMissionType, std::vector<int>> Received;  // on which days it was paid
    std::vector<int> Rewarded;                                 // gifts taken
    int Point = 0;
    bool IsOpen = false;
    DateTime LastTime, OpenTime;  // its end, its beginning
    DateTime CheckInTime;         // the last day on which the player came
    int Day = 0;                  // since it began

    void Fix() override;
    void FixClock(DateTime left) override;

    bool Enable() const;  // it runs
    // Which of its variants this player has, for good: "a" pays other diamonds, "c" more for an ad.
    static std::string Ab_7_Days_Value();
    static void TestAB(const std::string& variant);  // another one, for developers

    void Open();
    // Something has happened that a mission may count. Saves.
    void Tracking(RookieMissionType type, double value);
    void Happened(Deed deed, double count) override;
    void Spent(CurrencyType type, double value) override;
    void CheckDay();  // the player is here today
    // Pays its points, once for each day. False: it was paid.
    bool Receive(const RookieMissionEntity& mission, int day);
    void Reward(int id) { Rewarded.push_back(id); }

  private:
    void InitMission();
};
MEMBERS(RookieSave, Mission, Equipment, Received, Rewarded, Point, IsOpen, LastTime, OpenTime, CheckInTime,
        Day, key)
