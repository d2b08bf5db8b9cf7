#pragma once
// What runs for a while, kept as the moment when it ends. Times left are negative once it has.
#include "platform/datetime.h"
#include "save/base_data_save.h"

// A boost from the shop, whose record holds it.
struct BoostSave {
    DateTime LastTime;

    TimeSpan TimeBoost() const;
    void Buy(double seconds);
    // See IClock. One that had run out by the wrong clock comes back for as long as a boost lasts at most.
    void FixClock(DateTime left, double once);
};
MEMBERS(BoostSave, LastTime)

// More profit for watching ads.
class MultiplierSave : public BaseDataSave, public IClock {
  public:
    DateTime LastTimeBoost;

    void Clear() override { LastTimeBoost = {}; }
    void FixClock(DateTime left) override;
    TimeSpan TimeBoost() const;
    void AddBoostTime(int seconds);  // up to the most that can wait; saves
};
MEMBERS(MultiplierSave, LastTimeBoost, key)

class MultiplierUniverseSave : public OfUniverse<MultiplierSave, IUniverse> {};
class MultiplierUniverseSpecialSave : public OfUniverse<MultiplierSave, IUniverseSpecial> {};
MEMBERS_OF(MultiplierUniverseSave, MultiplierSave)
MEMBERS_OF(MultiplierUniverseSpecialSave, MultiplierSave)

// The chef's hat, and the rest it needs after its time.
class OperationSave : public BaseDataSave, public IClock {
  public:
    DateTime LastTime;     // of the hat
    DateTime TimeReady;    // of the rest
    int MilestoneHat = 0;  // counts hats, from 0 to 5 and again

    void Fix() override;
    void Clear() override { LastTime = {}; }
    void FixClock(DateTime left) override;
    TimeSpan TimeHat() const;
    TimeSpan TimeReadyHat() const;
    bool ReadyHat() const;         // the next one can be had
    void AddTimeHat(int seconds);  // saves
    void SetMilestoneHat() { MilestoneHat = (MilestoneHat + 1) % 6; }
    void SetLastOpenTime(int64_t seconds);  // the rest begins
};
MEMBERS(OperationSave, LastTime, TimeReady, MilestoneHat, key)
