/*
 * Keeps the moments at which boosts end, not the time they have left, so they run on while the
 * program is closed. What is left is worked out from the present time when asked. FixClock pulls
 * back ends that a corrected clock would leave too far ahead.
 */
#include "save/boost_save.h"

#include "core/date_time.h"
#include "core/record.h"
#include "tables/datalive_manager.h"

RECORD(MultiplierSave)
RECORD(MultiplierUniverseSave)
RECORD(MultiplierUniverseSpecialSave)
RECORD(OperationSave)

namespace {
// Negative once the end has passed.
TimeSpan Left(DateTime end) {
    return end - DateTimeStatic::UtcNow();
}
// What runs goes on for longer, what has ended starts anew.
void Extend(DateTime& end, double seconds) {
    // With 30 seconds left, adding 60 gives 90 from now; with an end long past it gives 60.
    end = std::max(end, DateTimeStatic::UtcNow()).AddSeconds(seconds);
}
void TurnBack(DateTime& end, DateTime left) {
    // Last seen at 12:00 and now 10:00: an end at 13:00 becomes 11:00, still one hour away.
    if (DateTime now = DateTimeStatic::UtcNow(); now < left && left < end) end = end - (left - now);
}
}  // namespace

TimeSpan BoostSave::TimeBoost() const {
    return Left(LastTime);
}
void BoostSave::Buy(double seconds) {
    Extend(LastTime, seconds);
}

void BoostSave::FixClock(DateTime left) {
    TurnBack(LastTime, left);
}

void MultiplierSave::FixClock(DateTime) {
    const GameConfig& config = DataManager::Live->GameConfig;
    LastTimeBoost = std::min(
        LastTimeBoost, DateTimeStatic::UtcNow().AddSeconds(config.TimeBooster * config.MaxBooster * 60));
}
TimeSpan MultiplierSave::TimeBoost() const {
    return Left(LastTimeBoost);
}
void MultiplierSave::AddBoostTime(int seconds) {
    Extend(LastTimeBoost, seconds);
    // Cuts what was just added back to the longest time allowed; the argument is ignored.
    FixClock({});
    Save();
}

void OperationSave::Fix() {
    // An end in the past becomes the present moment.
    for (DateTime* end : {&LastTime, &TimeReady}) *end = std::max(*end, DateTimeStatic::UtcNow());
}
void OperationSave::FixClock(DateTime left) {
    TurnBack(LastTime, left);
    TurnBack(TimeReady, left);
}
TimeSpan OperationSave::TimeHat() const {
    return Left(LastTime);
}
TimeSpan OperationSave::TimeReadyHat() const {
    return Left(TimeReady);
}
void OperationSave::AddTimeHat(int seconds) {
    Extend(LastTime, seconds);
    SetMilestoneHat();
    Save();
}
void OperationSave::SetLastOpenTime(int64_t seconds) {
    // Counts from now and replaces the former wait instead of adding to it.
    TimeReady = DateTimeStatic::UtcNow().AddSeconds(static_cast<double>(seconds));
}
