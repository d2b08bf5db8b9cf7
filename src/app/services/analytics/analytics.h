#pragma once
// Tells how the game is played:
//
//     Analytics::Log(FirebaseTracking::ads_click{placement});
//
// What the game's events already say is heard by firebase_tracking_listener.h.
#include "app/services/analytics/analytic_tracker.h"
#include "app/services/analytics/events.h"

namespace Analytics {
void Log(IEventData event);
// The map on which the player is, say 3_12.
std::string Level(char between);
}  // namespace Analytics
