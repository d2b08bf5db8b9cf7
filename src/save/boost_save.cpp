#include "save/boost_save.h"

#include "core/date_time.h"
#include "core/record.h"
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
    end = std::max(end, DateTimeStatic::UtcNow()).AddSeconds(seconds);
}
}  // namespace

TimeSpan BoostSave::TimeBoost() const {
    return Left(LastTime);
}
void BoostSave::Buy(double seconds) {
    Extend(LastTime, seconds);
}

TimeSpan MultiplierSave::TimeBoost() const {
    return Left(LastTimeBoost);
}
void MultiplierSave::AddBoostTime(int seconds) {
    const GameConfig& config = DataManager::Live->GameConfig;
    Extend(LastTimeBoost, seconds);
    LastTimeBoost = std::min(
        LastTimeBoost, DateTimeStatic::UtcNow().AddSeconds(config.TimeBooster * config.MaxBooster * 60));
    Save();
}

void OperationSave::Fix() {
    for (DateTime* end : {&LastTime, &TimeReady}) *end = std::max(*end, DateTimeStatic::UtcNow());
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
    TimeReady = DateTimeStatic::UtcNow().AddSeconds(static_cast<double>(seconds));
}
