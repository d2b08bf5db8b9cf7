/*
 * Keeps boosts and the chef's hat as end times, so nothing has to tick: the time left is the end
 * minus the current UTC time. Extend lengthens them, and the FixClock methods pull back ends that
 * lie too far ahead.
 */
#include "save/purse/boost_save.h"

#include "core/date_time.h"
#include "core/record.h"
#include "save/waits.h"
#include "tables/datalive_manager.h"

RECORD(MultiplierSave)
RECORD(MultiplierUniverseSave)
RECORD(MultiplierUniverseSpecialSave)
RECORD(OperationSave)

namespace {
TimeSpan Left(DateTime end) {
    return end - DateTimeStatic::UtcNow();
}
// What runs goes on for longer, what has ended starts anew.
void Extend(DateTime& end, double seconds) {
    // An end 10 minutes away plus 300 seconds gives 15 minutes; one that passed an hour ago gives
    // 5.
    end = std::max(end, DateTimeStatic::UtcNow()).AddSeconds(seconds);
}
}  // namespace

TimeSpan BoostSave::TimeBoost() const {
    return Left(LastTime);
}
void BoostSave::Buy(double seconds) {
    Extend(LastTime, seconds);
}

void BoostSave::FixClock(DateTime left, double once) {
    const DateTime now = DateTimeStatic::UtcNow();
    if (left <= now) return;
    // Here the clock has gone back. With left at 12:00 and now at 10:00, an end at 12:30 moves to
    // 10:30 and keeps its 30 minutes; one at 11:50 had run out and is held to now plus once.
    LastTime = left < LastTime ? LastTime - (left - now) : std::min(LastTime, In(once));
}

void MultiplierSave::FixClock(DateTime left) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const DateTime now = DateTimeStatic::UtcNow();
    if (now < left && left < LastTimeBoost) LastTimeBoost = LastTimeBoost - (left - now);
    LastTimeBoost = std::min(LastTimeBoost, In(config.TimeBooster * config.MaxBooster * 60));
}
TimeSpan MultiplierSave::TimeBoost() const {
    return Left(LastTimeBoost);
}
void MultiplierSave::AddBoostTime(int seconds) {
    Extend(LastTimeBoost, seconds);
    // An empty moment is not later than now, so nothing is shifted and only the upper limit
    // applies.
    FixClock({});
    Save();
}

void OperationSave::Fix() {
    for (DateTime* end : {&LastTime, &TimeReady}) *end = std::max(*end, DateTimeStatic::UtcNow());
}
void OperationSave::FixClock(DateTime) {
    const GameConfig& config = DataManager::Live->GameConfig;
    LastTime = std::min(LastTime, In(config.TimeHat * 60 * 2));
    TimeReady = std::min(TimeReady, In(config.TimeReadyHat));
}
TimeSpan OperationSave::TimeHat() const {
    return Left(LastTime);
}
TimeSpan OperationSave::TimeReadyHat() const {
    return Left(TimeReady);
}
bool OperationSave::ReadyHat() const {
    return TimeHat() <= TimeSpan{} && TimeReadyHat() <= TimeSpan{};
}
void OperationSave::AddTimeHat(int seconds) {
    Extend(LastTime, seconds);
    // Counts each call, also one that lengthens a running hat; after 5 comes 0.
    SetMilestoneHat();
    Save();
}
void OperationSave::SetLastOpenTime(int64_t seconds) {
    // Replaces the end instead of extending it, and does not save.
    TimeReady = In(static_cast<double>(seconds));
}
