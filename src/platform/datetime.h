/*
 * Does calendar and time arithmetic on a single 64-bit tick count, without reading a clock.
 * TimeSpan is a length and DateTime a moment; subtracting two moments gives a span, and adding a
 * span gives a moment of the same Kind. DateTime::Utc turns a calendar date into ticks and Split
 * turns ticks back, both by the same March-based count. Nothing checks ranges or overflow.
 */
#pragma once
// Moments and spans, counted in steps of 100 ns; a moment counts from the start of year 1, which is what
// "unset" means in stored records.
#include <cmath>
#include <compare>
#include <cstdint>

struct TimeSpan {
    static constexpr int64_t Second = 10'000'000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;

    int64_t Ticks = 0;

    // Cuts off towards zero to whole ticks: 1.5 gives 15'000'000. A double holds whole ticks
    // exactly up to 2^53, which is about 28 years.
    static constexpr TimeSpan FromSeconds(double seconds) {
        return {static_cast<int64_t>(seconds * static_cast<double>(Second))};
    }
    constexpr double TotalSeconds() const { return static_cast<double>(Ticks) / Second; }
    constexpr double TotalMinutes() const { return static_cast<double>(Ticks) / Minute; }
    constexpr double TotalHours() const { return static_cast<double>(Ticks) / Hour; }
    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
    constexpr TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }
};

// How a moment was read off the clock. Stored with it, ignored when moments are compared or subtracted.
enum class DateKind { Unspecified, Utc, Local };

struct DateTime {
    // The ticks at the start of 1970: 719162 days of 864'000'000'000 ticks.
    static constexpr int64_t UnixEpoch = 621'355'968'000'000'000;

    int64_t Ticks = 0;
    DateKind Kind = DateKind::Unspecified;

    static constexpr DateTime Utc(int year, int month, int day, int hour = 0, int minute = 0,
                                  int second = 0) {
        // Days since year 1, counting years from March so that a leap day comes last.
        int64_t y = year - (month <= 2), era = y / 400, of = y - era * 400;
        // With March as month 0, (153 * m + 2) / 5 is the number of days before month m: 31 for
        // April, 306 for January. A day past the end of its month runs on, so April 31 becomes May
        // 1.
        int64_t dayOfYear = (153 * (month + (month > 2 ? -3 : 9)) + 2) / 5 + day - 1;
        // 400 years have 146097 days, and 306 days lie between March 1 of year 0 and the start of
        // year 1. For 1970-01-01, y is 1969, era 4 and of 369: 584388 + 134685 + 92 - 3 + 306 -
        // 306 = 719162.
        int64_t days = era * 146097 + of * 365 + of / 4 - of / 100 + dayOfYear - 306;
        return {days * TimeSpan::Day + hour * TimeSpan::Hour + minute * TimeSpan::Minute +
                    second * TimeSpan::Second,
                DateKind::Utc};
    }
    constexpr bool Set() const { return Ticks != 0; }
    // Seconds since 1970.
    constexpr double Unix() const { return static_cast<double>(Ticks - UnixEpoch) / TimeSpan::Second; }
    constexpr DateTime Date() const { return {Ticks - Ticks % TimeSpan::Day, Kind}; }
    constexpr DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    // Fractions work: 0.5 adds 43200 seconds.
    constexpr DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
    constexpr DateTime operator+(TimeSpan span) const { return {Ticks + span.Ticks, Kind}; }
    constexpr DateTime operator-(TimeSpan span) const { return {Ticks - span.Ticks, Kind}; }
    constexpr TimeSpan operator-(DateTime other) const { return {Ticks - other.Ticks}; }
    // Written by hand because a defaulted comparison would include Kind. A custom <=> does not
    // bring == with it, so both are needed.
    constexpr bool operator==(DateTime other) const { return Ticks == other.Ticks; }
    constexpr auto operator<=>(DateTime other) const { return Ticks <=> other.Ticks; }

    struct Parts {
        int Year, Month, Day, Hour, Minute, Second;
    };
    // Undoes Utc for moments from year 1 on. Day 719162 becomes 719468 after adding 306, which is
    // era 4 and day 135080 in it.
    constexpr Parts Split() const {
        int64_t days = Ticks / TimeSpan::Day + 306, rest = Ticks % TimeSpan::Day;
        int64_t era = days / 146097, ofEra = days - era * 146097;
        // Takes out the leap days before dividing by 365, so that they don't push a date into the
        // next year: (135080 - 92 + 3 - 0) / 365 = 369. Day 306 of that year is then month 10,
        // which is January, so 1 is added to 1969.
        int64_t year = (ofEra - ofEra / 1460 + ofEra / 36524 - ofEra / 146096) / 365;
        int64_t dayOfYear = ofEra - (365 * year + year / 4 - year / 100);
        int64_t month = (5 * dayOfYear + 2) / 153;
        int day = static_cast<int>(dayOfYear - (153 * month + 2) / 5 + 1);
        int of = static_cast<int>(month < 10 ? month + 3 : month - 9);
        return {static_cast<int>(year + era * 400 + (of <= 2)),
                of,
                day,
                static_cast<int>(rest / TimeSpan::Hour),
                static_cast<int>(rest / TimeSpan::Minute % 60),
                static_cast<int>(rest / TimeSpan::Second % 60)};
    }
};
