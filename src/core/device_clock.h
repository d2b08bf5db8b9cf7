#pragma once
// The device's clock, as far as the game can believe it. One that is wrong for a while costs the player
// nothing.
//
// While the game runs or the computer sleeps, it is known how much time passes: a clock that leaps meanwhile
// was set. Only how long a break was, nobody but the clock can tell. So these are kept:
// - the last moment that was told, and how far the device is behind it;
// - the last sure moment, before a break or before the clock was set, and since when nothing is sure. The
//   device is told unless it shows a time before that moment; then time goes on by itself. When it was left
//   alone for a day, breaks included, it is believed in any case;
// - whether it is doubted, since it was set to a day or more after the sure moment, or a break took weeks. It
//   may soon be put right, so nothing ends by it for some minutes.
#include "platform/datetime.h"

namespace DeviceClock {
void Begin();  // the game starts
void Seen();   // the player is there; said now and then, it tells the next start how late it was
DateTime Now();
bool IsDoubted();
void Trust();  // somebody else tells the time from now on

// Everybody who asks the time is told it through this.
DateTime Tell(DateTime now);
bool WentBack();      // since somebody asked for the last moment
DateTime TakeLast();  // the last moment that was told before the clock was put back, or the one of now
}  // namespace DeviceClock
