#pragma once
// The clocks of a frame. Game time can be slowed down or stopped; real time can't. Seconds since the start.
#include <functional>

#include "platform/datetime.h"

namespace Time {
constexpr float FixedStep = 0.02f;

double Now();  // game time
double Real();
double Fixed();  // game time in whole steps
float Delta();   // what the current frame adds to each
float RealDelta();
int FrameCount();
float Scale();               // 0 while it is paused
void SetScale(float scale);  // 0 stops game time, 1 is normal
void SetPaused(bool on);     // stops it too; it goes on at its scale of then

// The device's own clock; a test sets another.
DateTime DeviceUtc();
void SetDeviceClock(std::function<DateTime()> clock);  // none: the real one

// Seconds for which the machine has slept since it was switched on: real time stands still then.
double Slept();
void SetSleepClock(std::function<double()> clock);  // none: the real one

// Called by the frame loop alone.
void Advance(double realSeconds, double gameSeconds);  // game time still to be scaled
bool NextFixedStep();                                  // false: the fixed clock has caught up
void Reset();
}  // namespace Time
