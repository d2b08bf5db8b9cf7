/*
 * Stamps the moment of leaving in UTC and measures the absence from it.
 */
#include "save/time_save.h"

#include "core/date_time.h"
#include "core/record.h"

RECORD(TimeNormalSave)
RECORD(TimeUniverseSave)
RECORD(TimeUniverseSpecialSave)

void TimeSave::Fix() {
    // A record without a time starts now, with no absence to pay for.
    if (!LastTimeOut.Set()) SetLastTimeOut();
}

void TimeSave::FixClock(DateTime) {
    // A time in the future is pulled back to now.
    LastTimeOut = std::min(LastTimeOut, DateTimeStatic::UtcNow());
}

TimeSpan TimeSave::TimeOut() const {
    return std::max(DateTimeStatic::UtcNow() - LastTimeOut, TimeSpan{});
}

void TimeSave::SetLastTimeOut() {
    LastTimeOut = DateTimeStatic::UtcNow();
}
