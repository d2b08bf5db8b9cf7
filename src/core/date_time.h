#pragma once
// The one clock for the game's rules: days, calendars, countdowns. It does not follow a device clock that the
// player has moved, once the true time is known.
#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>

#include "core/architecture.h"
#include "platform/datetime.h"

class IDateTimeService : public IService {
  public:
    virtual DateTime NowUtc() const = 0;
};

// The device's time until a trusted one is set, from then on that one and the real time since.
class TrustedClock : public Component, public IDateTimeService {
  public:
    int Priority() const override { return -1; }
    DateTime NowUtc() const override;
    void Set(DateTime utc);

  private:
    std::optional<DateTime> start;  // the trusted time at real time 0
};

namespace DateTimeStatic {
DateTime UtcNow();  // the service's, or the device's before there is one
DateTime Now();     // the same in the device's time zone
}  // namespace DateTimeStatic

namespace DateTimeExtensions {
constexpr DateTime UNIX_EPOCH{DateTime::UnixEpoch, DateKind::Utc};

DateTime ToLocalTime(DateTime utc);  // in the device's time zone
DateTime ToUniversalTime(DateTime local);

// Whole units between two moments; what is left over is dropped, also of negative ones.
constexpr int64_t TotalDaysForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / TimeSpan::Day;
}
constexpr int64_t TotalHoursForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / TimeSpan::Hour;
}
constexpr int64_t TotalMinutesForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / TimeSpan::Minute;
}
constexpr int64_t TotalSecondsForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / TimeSpan::Second;
}
constexpr int64_t TotalMillisecondsForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / (TimeSpan::Second / 1000);
}
constexpr int64_t ToUnixTime(DateTime time) {
    return TotalSecondsForTime(time, UNIX_EPOCH);
}
// Within the years 1 to 9999, whatever a remote document says.
constexpr DateTime FromUnixTime(int64_t seconds) {
    return UNIX_EPOCH + TimeSpan{std::clamp(seconds, ToUnixTime(DateTime::Utc(1, 1, 1)),
                                            ToUnixTime(DateTime::Utc(9999, 12, 31, 23, 59, 59))) *
                                 TimeSpan::Second};
}
constexpr bool InRange(DateTime value, DateTime start, DateTime end) {
    return start <= value && value < end;
}

std::string ToPattern(DateTime time);           // 2024/03/05 07:08:09
std::string ToShortDatePattern(DateTime time);  // 2024/03/05
std::string ToLongTimePattern(DateTime time);   // 07:08:09
std::string ToShortTimePattern(DateTime time);  // 07:08
}  // namespace DateTimeExtensions
