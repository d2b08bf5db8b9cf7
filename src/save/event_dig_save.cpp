/*
 * Keeps the boards of the two digging mini games playable and resets them for a new day or a new
 * start. Fix judges the stored board as a whole, while FixClock only pulls times back and never
 * moves them forward.
 */
#include "save/event_dig_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/record.h"
#include "tables/data_manager.h"
#include "tables/datalive_manager.h"

RECORD(MiniGameEasterSave)
RECORD(MiniGameHelloSummerSave)

void MiniGamePointSave::Fix() {
    Milestone = std::max(Milestone, 0);
    // An entry of -1 is an empty place, not a find.
    std::erase(ListEggs, -1);
    // A board without anything to find would never end.
    bool hides = false, fits = true;
    for (const auto& [id, plot] : Dictionary) {
        hides |= plot.Egg >= 0 && plot.Type == LandPlotType::Lock;
        fits &= id >= 0 && id < Plots;
    }
    if (!hides || !fits) Dictionary.Clear();
}

void MiniGamePointSave::FixClock(DateTime) {
    const DateTime now = DateTimeStatic::UtcNow();
    TimeAddShovel = std::min(TimeAddShovel, now.AddSeconds(DataManager::Live->GameConfig.TimeAddShovel));
    // 86400 seconds are one day, the furthest that this time may lie ahead.
    LastOpenTime = std::min(LastOpenTime, now.AddSeconds(86400));
}

void MiniGamePointSave::Clear() {
    Dictionary.Clear();
    ListEggs.clear();
    Milestone = TimeWatchAdInDay = 0;
    TimeAddShovel = LastOpenTime = {};
}

void MiniGamePointSave::NextDay() {
    TimeWatchAdInDay = 0;
    LastOpenTime = DateTimeStatic::UtcNow();
}
