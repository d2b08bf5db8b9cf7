#pragma once
// What the player has reached in the four events with a ladder: the event's points are poured into its steps,
// one after the other, and each full one pays a gift.
#include "save/base_data_save.h"

struct MilestoneEventTable;

struct DailyExtraRewardSave {
    int Id = 0;  // of the day
    bool isReceived = false;
};
MEMBERS(DailyExtraRewardSave, Id, isReceived)

// The shops of events pay for a few ads a day.
class EventShopSave : public BaseDataSave {
  public:
    int TimeWatchAdInDay = 0;
    DateTime LastOpenTime;  // from then on the next one

    void WatchAd(int64_t seconds);  // saves
};

class MilestoneEventSave : public EventShopSave, public INextDay, public IClock {
  public:
    int Milestone = 0;   // the step that takes points
    int DayCurrent = 0;  // gifts of a day that were taken
    bool IsReceivableDaily = false;
    std::vector<DailyExtraRewardSave> ListExtraDaily;
    int CountAds = 0;  // watched for the step whose gift is being taken

    void Fix() override;
    void FixClock(DateTime left) override;
    void Clear() override;
    void NextDay() override;

    virtual const MilestoneEventTable& Table() const = 0;
    virtual int Steps() const = 0;
    virtual double Collected(int step) const = 0;
    virtual bool IsReceived(int step) const = 0;
    bool IsCollectedFull(int step) const { return Collected(step) >= Target(step); }
    double Target(int step) const;
    bool IsCollectAllMilestones() const { return Steps() > 0 && IsReceived(Steps() - 1); }

    void Collect(double points);  // into its step
    void BuySuccess(int step);    // its gift is taken; saves
    void SetCountAds();           // one more is watched; saves
    void ReceiveDaily();
    bool Waits() const;  // a gift of today, or an extra one of a day before

  protected:
    virtual void SetSteps(int count) = 0;
    virtual void Set(int step, double points, bool received) = 0;
};

// Each event stores its points under a name of its own.
struct EasterMilestoneSave {
    int Id = 0;
    double CarrotCollected = 0;
    bool IsReceived = false;
};
struct HelloSummerMilestoneSave {
    int Id = 0;
    double WaterMelonCollected = 0;
    bool IsReceived = false;
};
struct HollyJollyMilestoneSave {
    int Id = 0;
    double SockCollected = 0;
    bool IsReceived = false;
};
struct ValentineMilestoneSave {
    int Id = 0;
    double HeartCollected = 0;
    bool IsReceived = false;
};
MEMBERS(EasterMilestoneSave, Id, CarrotCollected, IsReceived)
MEMBERS(HelloSummerMilestoneSave, Id, WaterMelonCollected, IsReceived)
MEMBERS(HollyJollyMilestoneSave, Id, SockCollected, IsReceived)
MEMBERS(ValentineMilestoneSave, Id, HeartCollected, IsReceived)

template <class Entry, double Entry::*collected>
class MilestonesOf : public MilestoneEventSave {
  public:
    std::vector<Entry> ListMilestone;

    int Steps() const override { return static_cast<int>(ListMilestone.size()); }
    double Collected(int step) const override { return At(step).*collected; }
    bool IsReceived(int step) const override { return At(step).IsReceived; }

  protected:
    void SetSteps(int count) override {
        ListMilestone.resize(static_cast<size_t>(count));
        for (int step = 0; step < count; step++) ListMilestone[static_cast<size_t>(step)].Id = step;
    }
    void Set(int step, double points, bool received) override {
        Entry& entry = ListMilestone[static_cast<size_t>(step)];
        entry.*collected = points;
        entry.IsReceived = received;
    }

  private:
    const Entry& At(int step) const { return ListMilestone[static_cast<size_t>(step)]; }
};

class EasterSave : public MilestonesOf<EasterMilestoneSave, &EasterMilestoneSave::CarrotCollected> {
  public:
    const MilestoneEventTable& Table() const override;
};
class HelloSummerSave
    : public MilestonesOf<HelloSummerMilestoneSave, &HelloSummerMilestoneSave::WaterMelonCollected> {
  public:
    const MilestoneEventTable& Table() const override;
};
class HollyJollySave : public MilestonesOf<HollyJollyMilestoneSave, &HollyJollyMilestoneSave::SockCollected> {
  public:
    const MilestoneEventTable& Table() const override;
};
class ValentineSave : public MilestonesOf<ValentineMilestoneSave, &ValentineMilestoneSave::HeartCollected> {
  public:
    const MilestoneEventTable& Table() const override;
};
MEMBERS(EasterSave, TimeWatchAdInDay, LastOpenTime, Milestone, ListMilestone, DayCurrent, IsReceivableDaily,
        ListExtraDaily, key)
MEMBERS(HelloSummerSave, TimeWatchAdInDay, LastOpenTime, Milestone, ListMilestone, DayCurrent,
        IsReceivableDaily, ListExtraDaily, CountAds, key)
MEMBERS(HollyJollySave, TimeWatchAdInDay, LastOpenTime, Milestone, ListMilestone, key)
MEMBERS(ValentineSave, TimeWatchAdInDay, LastOpenTime, Milestone, ListMilestone, key)
