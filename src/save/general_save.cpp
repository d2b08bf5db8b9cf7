/*
 * Holds the player's general settings and the clock by which a day ends. CheckIn() sets the end of
 * the current day, IsDayOver() compares it with the time, and NextDay() counts the rollover and
 * checks in again. Fix() starts the counters of a session anew but leaves NextDayTime alone, so a
 * day that ended meanwhile is still noticed.
 */
#include "save/general_save.h"

#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"

RECORD(GeneralSave)

namespace {
DateTime EndOf(DateTime day) {
    return day.Date() + TimeSpan{TimeSpan::Day - TimeSpan::Second};
}
}  // namespace

void GeneralSave::CheckIn() {
    CheckInTime = DateTimeStatic::UtcNow();
    NextDayTime = EndOf(CheckInTime);
}

bool GeneralSave::IsDayOver() const {
    // The day ends at 23:59:59, so this turns true at 00:00:01 UTC.
    return DateTimeStatic::UtcNow() - NextDayTime >= TimeSpan{2 * TimeSpan::Second};
}

void GeneralSave::FixClock(DateTime) {
    const DateTime now = DateTimeStatic::UtcNow();
    // An end beyond today would keep the day from turning.
    NextDayTime = std::min(NextDayTime, EndOf(now));
    LastTimeShowRewardAds = std::min(LastTimeShowRewardAds, now);
}

void GeneralSave::Fix() {
    for (auto* counts : {&appearVip, &popupVip, &rewardVip, &rewardVipUniverse}) counts->Clear();
    rendspecial.Clear();
    Day = 0;
    CheckInTime = DateTimeStatic::UtcNow();  // a day that has just ended is still to be turned
    Save();
}

void GeneralSave::NextDay() {
    Day++;
    // Sets the end of today, so an absence of several days counts as one rollover.
    CheckIn();
}

bool GeneralSave::IsShowInterAds() const {
    // An interstitial keeps a minute's distance from the last rewarded ad.
    return Ads && DateTimeStatic::UtcNow() - LastTimeShowRewardAds >= TimeSpan{TimeSpan::Minute};
}

void GeneralSave::SetAds(bool value) {
    Ads = value;
    PostEvent<EventID::ChangeAds>(value);
}

void GeneralSave::ShowRewardAds() {
    LastTimeShowRewardAds = DateTimeStatic::UtcNow();
}

void GeneralSave::ClampDiscord() {
    Discord = true;
    Save();
}

void GeneralSave::ShowSetting() {
    FirtSetting = true;
    Save();
}

void GeneralSave::ResetCountperiod() {
    Countperiod = 0;
    Save();
}
