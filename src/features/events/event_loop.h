#pragma once
// The calendar of live events. Some follow one another for ever; special ones have dates of their own and run
// beside them, in the second slot.
namespace EventLoop {
// Puts the event of now into each slot. One that was there before is over: it pays what is still owed, and
// the new one begins with nothing. What can't be read leaves the slots as they are.
void Init();
}  // namespace EventLoop
