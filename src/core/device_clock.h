#pragma once
// The device's clock, as far as the game can believe it. One that is wrong for a while costs the player
// nothing: when it is set back, time goes on from where it was; when it is days ahead, nothing ends by it
// before it has proved right. After a day it is believed in any case.
#include "platform/datetime.h"

namespace DeviceClock {
void Begin();  // the game starts
void Seen();   // the player is there; said now and then, it tells the next start how late it was
DateTime Now();
bool IsDoubted();  // it has leapt ahead, and may soon be put right
void Trust();      // somebody else tells the time from now on

// Everybody who asks the time is told it through this.
DateTime Tell(DateTime now);
bool WentBack();      // since somebody asked for the last moment
DateTime TakeLast();  // the last moment that was told before the clock was put back, or the one of now
}  // namespace DeviceClock
