#include "core/device_clock.h"

#include <algorithm>
#include <utility>

#include "core/date_time.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"

namespace {
constexpr TimeSpan Slack{TimeSpan::Minute};
constexpr TimeSpan Far{14 * TimeSpan::Day};  // who comes back after a shorter time finds the events of today
constexpr TimeSpan Trial{TimeSpan::Day};     // then the device is believed, whatever it says
// For how many seconds a leap is doubted: a computer that has just started sets its clock soon.
constexpr double AtStart = 120, Later = 600;

bool begun = false, asked = false;
DateTime lastDevice;       // what the device answered last, set right
double askedAt = 0;        // running seconds: when it did
double doubtedUntil = -1;  // the same: nothing ends by it until then
DateTime lastTold;         // to everybody
DateTime toldBeforeSetBack;

// Kept from one start to the next.
TimeSpan setBackBy;
DateTime beforeLeap;  // the last moment before it leapt ahead
DateTime changedAt;   // the device's own time when either began

double Running() {
    return Time::Real() + Time::Slept();
}

void Keep(TimeSpan newSetBackBy = {}, DateTime newBeforeLeap = {}, DateTime newChangedAt = {}) {
    setBackBy = newSetBackBy;
    beforeLeap = newBeforeLeap;
    changedAt = newChangedAt;
    Store::Batch all;
    Store::Set("ClockBehind", setBackBy.Ticks);
    Store::Set("ClockBefore", beforeLeap.Ticks);
    Store::Set("ClockSince", changedAt.Ticks);
    Store::Set("ClockSeen", (Time::DeviceUtc() + setBackBy).Ticks);
}

// Compares the device with the time that has passed since it was asked last.
void Follow(DateTime device) {
    const DateTime expected = lastDevice.AddSeconds(std::max(Running() - askedAt, 0.));
    const DateTime own = expected - setBackBy;  // as the device would show it
    // A clock that stays wrong for a day is the one that the player lives by.
    if (changedAt.Set() && device >= changedAt + Trial) {
        Keep();
        doubtedUntil = -1;
        if (device < expected) return;
    }
    if (device > expected + (asked ? Trial : Far)) {
        // It leapt ahead, by a day in the middle of play or by weeks: it may be right, or soon be put right.
        Keep({}, beforeLeap.Set() ? beforeLeap : own, device);
        doubtedUntil = Running() + (asked ? Later : AtStart);
    } else if (setBackBy <= TimeSpan{} && device > expected + Slack) {
        // The player was away, or the clock is some hours ahead.
        beforeLeap.Set() ? Keep({}, beforeLeap, changedAt) : Keep({}, own, device);
    } else if (device + setBackBy < expected - Slack) {
        // It was set back: either it is right again after a leap, or time goes on from where it was.
        // The first holds when the time before the leap is nearer.
        const bool right =
            beforeLeap.Set() && device >= beforeLeap - Slack && device - beforeLeap < changedAt - device;
        right ? Keep() : Keep(expected - device, {}, device);
        doubtedUntil = -1;
    } else if (setBackBy > TimeSpan{} && device >= expected) {
        Keep();  // it has been put right
    } else if (setBackBy > TimeSpan{} && asked && device > own + Slack) {
        Keep(expected - device, {}, device);  // set anew, but still behind
    }
}
}  // namespace

void DeviceClock::Seen() {
    Store::Set("ClockSeen", DateTimeStatic::UtcNow().Ticks);
}

void DeviceClock::Begin() {
    begun = true;
    asked = false;
    lastDevice = lastTold = {Store::GetInt("ClockSeen"), DateKind::Utc};
    askedAt = Running();
    doubtedUntil = -1;
    toldBeforeSetBack = {};
    setBackBy = {Store::GetInt("ClockBehind")};
    beforeLeap = {Store::GetInt("ClockBefore")};
    changedAt = {Store::GetInt("ClockSince")};
    if (beforeLeap.Set() && changedAt > beforeLeap + Far) doubtedUntil = Running() + AtStart;
}

DateTime DeviceClock::Now() {
    const DateTime device = Time::DeviceUtc();
    if (!begun) return device;
    if (lastDevice.Set()) Follow(device);
    askedAt = Running();
    asked = true;
    return lastDevice = device + setBackBy;
}

bool DeviceClock::IsDoubted() {
    return Running() < doubtedUntil;
}
void DeviceClock::Trust() {
    doubtedUntil = -1;
}

DateTime DeviceClock::Tell(DateTime now) {
    if (now < lastTold - Slack) toldBeforeSetBack = std::max(toldBeforeSetBack, lastTold);
    return lastTold = now;
}
bool DeviceClock::WentBack() {
    DateTimeStatic::UtcNow();
    return toldBeforeSetBack.Set();
}
DateTime DeviceClock::TakeLast() {
    const DateTime now = DateTimeStatic::UtcNow();
    return std::max(std::exchange(toldBeforeSetBack, {}), now);
}
