/*
 * Measures the span between two moments in whole units and writes moments as text. Spans are the
 * first moment minus the second, so they are positive when the first is later. The shorter texts
 * are cut out of the full pattern by position, so its layout must not change without them.
 */
#pragma once
// Spans between moments in whole units, and moments as texts.
#include <cstdio>

#include "core/date_time.h"

namespace DateTimeExtensions {
constexpr DateTime UnixEpoch() {
    return UNIX_EPOCH;
}
constexpr TimeSpan ToUnixTimeDate(DateTime a, DateTime b) {
    return a - b;
}
// What is left over is dropped, also of negative ones.
constexpr int64_t TotalDaysForTime(DateTime a, DateTime b) {
    return (a - b).Ticks / TimeSpan::Day;
}
// Division goes towards zero: 90 minutes give 1 and -90 minutes give -1.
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
// The end is excluded, so adjoining ranges share no moment, and a range whose start equals its end
// holds none.
constexpr bool InRange(DateTime value, DateTime start, DateTime end) {
    return start <= value && value < end;
}

// 2024/03/05 07:08:09
inline std::string ToPattern(DateTime time) {
    auto [year, month, day, hour, minute, second] = time.Split();
    char text[80];
    std::snprintf(text, sizeof(text), "%04d/%02d/%02d %02d:%02d:%02d", year, month, day, hour, minute,
                  second);
    return text;
}
inline std::string ToShortDatePattern(DateTime time) {  // 2024/03/05
    return ToPattern(time).substr(0, 10);
}
inline std::string ToLongTimePattern(DateTime time) {  // 07:08:09
    return ToPattern(time).substr(11);
}
inline std::string ToShortTimePattern(DateTime time) {  // 07:08
    // Seconds are cut off, not rounded: 07:08:59 gives 07:08.
    return ToPattern(time).substr(11, 5);
}
}  // namespace DateTimeExtensions
