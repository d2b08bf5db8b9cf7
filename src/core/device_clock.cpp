#include "core/device_clock.h"

#include <algorithm>
#include <utility>

#include "core/date_time.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"

namespace {
constexpr TimeSpan Slack{TimeSpan::Minute}, Far{3 * TimeSpan::Day}, Trial{TimeSpan::Day};
constexpr double Soon = 600;  // seconds

bool begun = false, playing = false;  // once it was asked
DateTime last;                        // what it answered
double when = 0, until = -1;          // running seconds: when it did; nothing ends by it until then
DateTime told, left;                  // to everybody; before the clock was put back

// Kept from one start to the next.
TimeSpan behind;  // how far the device is set back
DateTime before;  // the last moment before it leapt ahead
DateTime since;   // the device's own time when either began

double Running() {
    return Time::Real() + Time::Slept();
}

void Keep(TimeSpan newBehind = {}, DateTime newBefore = {}, DateTime newSince = {}) {
    behind = newBehind;
    before = newBefore;
    since = newSince;
    Store::Batch all;
    Store::Set("ClockBehind", behind.Ticks);
    Store::Set("ClockBefore", before.Ticks);
    Store::Set("ClockSince", since.Ticks);
    Store::Set("ClockSeen", (Time::DeviceUtc() + behind).Ticks);
}

void Follow(DateTime device) {
    const DateTime expected = last.AddSeconds(std::max(Running() - when, 0.));
    const DateTime own = expected - behind;  // as the device would show it
    if (since.Set() && device >= since + Trial) {
        Keep();
        if (device < expected) return;
    }
    if (device > expected + Far) {
        Keep({}, own, device);
        until = Running() + Soon;
    } else if (device + behind < expected - Slack) {
        // Back where it was before it leapt ahead, it is right again.
        const bool right = before.Set() && device >= before - Slack && device < since - Trial - Trial;
        right ? Keep() : Keep(expected - device, {}, device);
        until = -1;
    } else if (behind > TimeSpan{} && device >= expected) {
        Keep();
    } else if (behind > TimeSpan{} && playing && device > own + Slack) {
        Keep(expected - device, {}, device);  // set anew, but still behind
    }
}
}  // namespace

void DeviceClock::Seen() {
    Store::Set("ClockSeen", DateTimeStatic::UtcNow().Ticks);
}

void DeviceClock::Begin() {
    begun = true;
    playing = false;
    last = told = {Store::GetInt("ClockSeen"), DateKind::Utc};
    when = Running();
    until = -1;
    left = {};
    behind = {Store::GetInt("ClockBehind")};
    before = {Store::GetInt("ClockBefore")};
    since = {Store::GetInt("ClockSince")};
}

DateTime DeviceClock::Now() {
    const DateTime device = Time::DeviceUtc();
    if (!begun) return device;
    if (last.Set()) Follow(device);
    when = Running();
    playing = true;
    return last = device + behind;
}

bool DeviceClock::IsDoubted() {
    return Running() < until;
}
void DeviceClock::Trust() {
    until = -1;
}

DateTime DeviceClock::Tell(DateTime now) {
    if (now < told - Slack) left = std::max(left, told);
    return told = now;
}
bool DeviceClock::WentBack() {
    DateTimeStatic::UtcNow();
    return left.Set();
}
DateTime DeviceClock::TakeLast() {
    const DateTime now = DateTimeStatic::UtcNow();
    return std::max(std::exchange(left, {}), now);
}
