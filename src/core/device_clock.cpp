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
constexpr TimeSpan Much = Trial - Slack;     // a clock that is set by less is not doubted for it
// For how many seconds others are: a computer that has just started sets its clock soon.
constexpr double AtStart = 120, Later = 600;

bool begun = false, asked = false;
DateTime lastDevice;       // what the device answered last, set right
double askedAt = 0;        // running seconds: when it did
double doubtedUntil = -1;  // the same: nothing ends by it until then
DateTime lastTold;         // to everybody
DateTime toldBeforeSetBack;

// Kept from one start to the next, see the header.
TimeSpan behind;
DateTime sure, since;  // unset when all is sure; the second is the device's own time

double Running() {
    return Time::Real() + Time::Slept();
}

void Keep(TimeSpan newBehind, DateTime newSure, DateTime newSince) {
    behind = newBehind;
    sure = newSure;
    since = newSince;
    Store::Batch all;
    Store::Set("ClockBehind", behind.Ticks);
    Store::Set("ClockBefore", sure.Ticks);
    Store::Set("ClockSince", since.Ticks);
    Store::Set("ClockSeen", (Time::DeviceUtc() + behind).Ticks);
}

void Doubt(double seconds) {
    const bool on = seconds > 0;
    if (on != doubtedUntil > 0) Store::Set("ClockDoubted", on);
    doubtedUntil = on ? Running() + seconds : -1;
}

void Believe() {
    Keep({}, {}, {});
    Doubt(0);
}

// Compares the device with the time that has passed since it was asked last.
void Follow(DateTime device) {
    const DateTime own = lastDevice.AddSeconds(std::max(Running() - askedAt, 0.)) - behind;
    const bool untouched = device >= own - Slack && device <= own + Slack;
    const bool away = !asked && device > own + Slack && device <= own + Far;
    if (since.Set() && device >= since + Trial && (away || untouched)) Believe();
    const DateTime expected = own + behind;
    const bool doubted = askedAt < doubtedUntil;  // a computer that has slept may also have set its clock
    if (!doubted) Doubt(0);
    if (untouched) return;
    if (away) {
        const bool first = !sure.Set();
        return Keep(device < expected ? behind : TimeSpan{}, first ? expected : sure, first ? device : since);
    }

    // The clock was set. When it was believed in play and is now ahead, all before is sure.
    const bool ahead = device > expected, believed = !doubted && behind <= TimeSpan{};
    const DateTime from = !sure.Set() || (believed && asked && ahead) ? expected : sure;
    const bool tooEarly = device < from - Slack;
    Keep(tooEarly ? (doubted ? from : expected) - device : TimeSpan{}, from, device);
    if (device > expected - Much && device < expected + Much) return;  // doubted or not, as before
    const bool doubts = tooEarly ? doubted : device >= from + Much;
    Doubt(!doubts ? 0 : asked || !ahead ? Later : AtStart);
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
    toldBeforeSetBack = {};
    behind = {Store::GetInt("ClockBehind")};
    sure = {Store::GetInt("ClockBefore")};
    since = {Store::GetInt("ClockSince")};
    doubtedUntil = Store::GetInt("ClockDoubted") ? Running() + AtStart : -1;
}

DateTime DeviceClock::Now() {
    const DateTime device = Time::DeviceUtc();
    if (!begun) return device;
    if (lastDevice.Set()) Follow(device);
    askedAt = Running();
    asked = true;
    return lastDevice = device + behind;
}

bool DeviceClock::IsDoubted() {
    return Running() < doubtedUntil;
}
void DeviceClock::Trust() {
    Doubt(0);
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
