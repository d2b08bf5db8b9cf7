/*
 * Gives the game one time, from a trusted clock or else from the device. Every reading goes
 * through UtcNow, which reports it to DeviceClock; local time and IsKnown build on that. Until Set
 * is called, TrustedClock passes the device's time on.
 */
#include "core/date_time.h"

#include <ctime>

#include "core/device_clock.h"
#include "platform/world/time.h"

namespace {
constexpr DateTime FirstDay = DateTime::Utc(2024, 1, 1);  // nobody played before
double lastKnown = 0;                                     // real time
}  // namespace

DateTime TrustedClock::NowUtc() const {
    return start ? start->AddSeconds(Time::Real() + Time::Slept()) : DeviceClock::Now();
}

void TrustedClock::Set(DateTime utc) {
    // Taking off the running and sleeping time lets NowUtc add it again: 12:00 set after 300
    // seconds is kept as 11:55.
    start = utc.AddSeconds(-Time::Real() - Time::Slept());
    DeviceClock::Trust();
}

DateTime DateTimeStatic::UtcNow() {
    auto* service = GetService<IDateTimeService>();
    const DateTime now = DeviceClock::Tell(service ? service->NowUtc() : DeviceClock::Now());
    if (now >= FirstDay) lastKnown = Time::Real();
    return now;
}

DateTime DateTimeStatic::Now() {
    return DateTimeExtensions::ToLocalTime(UtcNow());
}
bool DateTimeStatic::IsKnown() {
    constexpr double soon = 600;
    // A time before FirstDay is accepted after ten minutes without a plausible one.
    const bool set = UtcNow() >= FirstDay || Time::Real() - std::min(lastKnown, Time::Real()) > soon;
    return set && !DeviceClock::IsDoubted();
}

DateTime DateTimeExtensions::ToLocalTime(DateTime utc) {
    std::time_t seconds = ToUnixTime(utc);
    std::tm local{};
    localtime_r(&seconds, &local);
    return {utc.Ticks + local.tm_gmtoff * TimeSpan::Second, DateKind::Local};
}

DateTime DateTimeExtensions::ToUniversalTime(DateTime local) {
    auto [year, month, day, hour, minute, second] = local.Split();
    // The -1 lets mktime work out daylight saving; fractions of a second are added back
    // afterwards.
    std::tm parts{second, minute, hour, day, month - 1, year - 1900, 0, 0, -1, 0, nullptr};
    return FromUnixTime(std::mktime(&parts)) + TimeSpan{local.Ticks % TimeSpan::Second};
}
