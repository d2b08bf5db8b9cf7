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
// False: the computer has lost its time, and its clock began somewhere in the past. It may soon get it back,
// so nothing ends by it yet.
bool IsKnown();
}  // namespace DateTimeStatic

namespace DateTimeExtensions {
constexpr DateTime UNIX_EPOCH{DateTime::UnixEpoch, DateKind::Utc};

DateTime ToLocalTime(DateTime utc);  // in the device's time zone
DateTime ToUniversalTime(DateTime local);

// Whole seconds since 1970; what is left over is dropped, also before it.
constexpr int64_t ToUnixTime(DateTime time) {
    return (time - UNIX_EPOCH).Ticks / TimeSpan::Second;
}
// Stays within the years 1 to 9999, whatever a remote document says.
constexpr DateTime FromUnixTime(int64_t seconds) {
    return UNIX_EPOCH + TimeSpan{std::clamp(seconds, ToUnixTime(DateTime::Utc(1, 1, 1)),
                                            ToUnixTime(DateTime::Utc(9999, 12, 31, 23, 59, 59))) *
                                 TimeSpan::Second};
}
}  // namespace DateTimeExtensions
