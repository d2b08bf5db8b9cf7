/*
 * Keeps the frame's clocks in one shared `clocks`, which Advance moves on once a frame and the
 * getters only read. Game time is scaled on the way in, and the fixed clock follows it in whole
 * steps through NextFixedStep. Device time and sleep time come from the system unless a function
 * is set in their place.
 */
#include "platform/world/time.h"

#include <chrono>
#include <ctime>
#include <utility>

namespace {
struct Clocks {
    double Now = 0, Real = 0, Fixed = 0;
    float Delta = 0, RealDelta = 0, Scale = 1;
    bool Paused = false;
    int Frames = 0;
    double Slept = 0;
    int SleptRead = -1;  // in which frame
} clocks;
std::function<DateTime()> device;
std::function<double()> slept;

double SecondsOf(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
}  // namespace

double Time::Now() {
    return clocks.Now;
}
double Time::Real() {
    return clocks.Real;
}
double Time::Fixed() {
    return clocks.Fixed;
}
float Time::Delta() {
    return clocks.Delta;
}
float Time::RealDelta() {
    return clocks.RealDelta;
}
int Time::FrameCount() {
    return clocks.Frames;
}
float Time::Scale() {
    return clocks.Paused ? 0 : clocks.Scale;
}
void Time::SetScale(float scale) {
    clocks.Scale = std::max(scale, 0.f);
}
void Time::SetPaused(bool on) {
    clocks.Paused = on;
}

DateTime Time::DeviceUtc() {
    if (device) return device();
    auto now = std::chrono::system_clock::now().time_since_epoch();
    // DateTime counts in steps of 100 nanoseconds.
    int64_t steps = std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
    return {DateTime::UnixEpoch + steps, DateKind::Utc};
}

void Time::SetDeviceClock(std::function<DateTime()> clock) {
    device = std::move(clock);
}

// All that counts down asks, many times a frame.
double Time::Slept() {
    // Read at most once per frame. The boot clock runs on during sleep and the monotonic one
    // doesn't, so their difference is the time slept.
    if (std::exchange(clocks.SleptRead, clocks.Frames) != clocks.Frames)
        clocks.Slept = slept ? slept() : SecondsOf(CLOCK_BOOTTIME) - SecondsOf(CLOCK_MONOTONIC);
    return clocks.Slept;
}

void Time::SetSleepClock(std::function<double()> clock) {
    slept = std::move(clock);
    // No frame has this number, so the next call reads the new clock even within the same frame.
    clocks.SleptRead = -1;
}

void Time::Advance(double realSeconds, double gameSeconds) {
    clocks.Frames++;
    clocks.Real += realSeconds;
    clocks.RealDelta = static_cast<float>(realSeconds);
    double step = gameSeconds * static_cast<double>(Scale());
    clocks.Now += step;
    clocks.Delta = static_cast<float>(step);
}

bool Time::NextFixedStep() {
    // Meant to be called until it answers false. With Fixed at 0 and Now at 0.05 it steps to 0.02
    // and 0.04; the remaining 0.01 waits for a later frame.
    if (clocks.Fixed + FixedStep > clocks.Now) return false;
    clocks.Fixed += FixedStep;
    return true;
}

void Time::Reset() {
    clocks = {};
    device = nullptr;
    slept = nullptr;
}
