#pragma once
// The clocks of a frame. Game time can be slowed down or stopped; real time can't. Seconds since the start.
#include <functional>

#include "platform/datetime.h"

namespace Time {
constexpr float FixedStep = 0.02f;

double Now();  // game time
double Real();
float Delta();  // what the current frame adds to each
float RealDelta();
int FrameCount();
float Scale();
void SetScale(float scale);  // 0 stops game time, 1 is normal

// The device's own clock; a test sets another.
DateTime DeviceUtc();
void SetDeviceClock(std::function<DateTime()> clock);  // none: the real one

// Called by the frame loop alone.
void Advance(double realSeconds);
void Reset();
}  // namespace Time
