/*
 * Keeps an event's ladder in line with its table and moves points, gifts and ads through it. Fix
 * gives the record one step per pack; Collect then fills the step at Milestone, and BuySuccess
 * closes a step and moves on. Clear leaves no steps at all, so Fix has to run after it before a
 * step is touched. WatchAd, BuySuccess and SetCountAds save by themselves, while after Collect and
 * ReceiveDaily that is left to the caller.
 */
#include "save/events/event_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/record.h"
#include "save/waits.h"
#include "tables/database_manager.h"

RECORD(EasterSave)
RECORD(HelloSummerSave)
RECORD(HollyJollySave)
RECORD(ValentineSave)

const MilestoneEventTable& EasterSave::Table() const {
    return DataManager::Base->Easter;
}
const MilestoneEventTable& HelloSummerSave::Table() const {
    return DataManager::Base->HelloSummer;
}
const MilestoneEventTable& HollyJollySave::Table() const {
    return DataManager::Base->HollyJolly;
}
const MilestoneEventTable& ValentineSave::Table() const {
    return DataManager::Base->Valentine;
}

double MilestoneEventSave::Target(int step) const {
    return Table().Packs[static_cast<size_t>(step)].Milestone;
}

void MilestoneEventSave::Fix() {
    SetSteps(static_cast<int>(Table().Packs.size()));
    // The stored Milestone is not used: walking down leaves the lowest step not yet received. With
    // steps 0 and 1 of four received it ends at 2; with all received it stays at the last.
    Milestone = Steps() - 1;
    for (int step = Steps() - 1; step >= 0; step--) {
        const double collected = Collected(step);
        // A negative or NaN amount fails the comparison and becomes 0.
        Set(step, collected > 0 ? std::min(collected, Target(step)) : 0, IsReceived(step));
        if (!IsReceived(step)) Milestone = step;
    }
    // May equal the number of days, which means that all gifts are taken.
    DayCurrent = std::clamp(DayCurrent, 0, static_cast<int>(Table().Dailies.size()));
    // Clear switches the gift off; this makes the first one available at once instead of on the
    // next day.
    if (DayCurrent == 0) IsReceivableDaily = !Table().Dailies.empty();
    std::erase_if(ListExtraDaily, [&](const DailyExtraRewardSave& extra) {
        return std::ranges::none_of(Table().Dailies, [&](const EventDailyEntity& day) {
            return day.Id == extra.Id && day.ExtraReward;
        });
    });
    // Only missing days are added, so entries that stay keep their isReceived.
    for (const EventDailyEntity& day : Table().Dailies)
        if (day.ExtraReward && !std::ranges::count(ListExtraDaily, day.Id, &DailyExtraRewardSave::Id))
            ListExtraDaily.push_back({day.Id});
}

void MilestoneEventSave::FixClock(DateTime) {
    int longest = 0;
    for (const EventShopEntity& row : Table().Shop) longest = std::max(longest, row.Own.Seconds);
    // Cuts the wait to the longest one in the shop; an earlier time stays as it is.
    LastOpenTime = std::min(LastOpenTime, In(longest));
}

void MilestoneEventSave::Clear() {
    SetSteps(0);
    ListExtraDaily.clear();
    Milestone = TimeWatchAdInDay = DayCurrent = CountAds = 0;
    LastOpenTime = {};
    IsReceivableDaily = false;
}

void MilestoneEventSave::NextDay() {
    TimeWatchAdInDay = 0;
    LastOpenTime = DateTimeStatic::UtcNow();
    // A missed day loses no gift, since only ReceiveDaily moves DayCurrent.
    IsReceivableDaily = DayCurrent < static_cast<int>(Table().Dailies.size());
}

void MilestoneEventSave::Collect(double points) {
    // What exceeds the target is lost: 8 of 10 plus 5 gives 10. Milestone stays until BuySuccess.
    Set(Milestone, std::min(Collected(Milestone) + points, Target(Milestone)), IsReceived(Milestone));
}

void MilestoneEventSave::BuySuccess(int step) {
    Set(step, Target(step), true);
    // The last step keeps Milestone on itself, so it remains a valid index.
    Milestone = std::min(step + 1, Steps() - 1);
    CountAds = 0;
    Save();
}

void MilestoneEventSave::SetCountAds() {
    CountAds++;
    Save();
}

void EventShopSave::WatchAd(int64_t seconds) {
    TimeWatchAdInDay++;
    LastOpenTime = In(static_cast<double>(seconds));
    Save();
}

void MilestoneEventSave::ReceiveDaily() {
    IsReceivableDaily = false;
    DayCurrent++;
}

bool MilestoneEventSave::Waits() const {
    return IsReceivableDaily || std::ranges::any_of(ListExtraDaily, [&](const DailyExtraRewardSave& extra) {
               // With DayCurrent at 3, an extra gift with Id 2 waits, one with Id 3 does not yet.
               return extra.Id < DayCurrent && !extra.isReceived;
           });
}
