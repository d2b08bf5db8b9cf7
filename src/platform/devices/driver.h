#pragma once
// Plays by itself: lets time pass as fast as it can, taps by name, reads what the player would read. A name
// is that of an object, or of several on the way to it: "UIShop/btnClose". Only what is switched on counts.
// What can't be done is thrown as a sentence that says why.
#include <functional>
#include <string>

#include "platform/datetime.h"
#include "platform/world/object.h"

namespace Driver {
constexpr double Frame = 1.0 / 60;

// The device's clock from now on; it goes on with the frames.
void SetClock(DateTime utc);
void Pass(double seconds, double frame = Frame);
// False: it did not happen within that time.
bool PassUntil(const std::function<bool()>& happened, double seconds = 60, double frame = Frame);

bool Sees(std::string_view name);
Object& Find(std::string_view name);
void Tap(std::string_view name);  // in its middle; then a frame passes
void Press(std::string_view name);
void Release();
void Drag(std::string_view name, Vec2 by);  // pixels

// Everything below it, in drawing order, a line each.
std::string Read(std::string_view name);
std::string ReadAll();

// A line each: "tap btnPlay", "pass 5", "read txtLevel", "expect txtLevel 3". Stops at what can't be done.
void Follow(std::istream& script, std::ostream& report);
}  // namespace Driver
