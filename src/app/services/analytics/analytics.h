#pragma once
// Tells how the game is played:
//
//     Analytics::Log(Tracking::ads_click{placement});
//
// What the game's events already say is heard by firebase_tracking_listener.h.
#include "app/services/analytics/events.h"
#include "platform/devices/vendors.h"

namespace Analytics {
using Parameters = std::vector<std::pair<std::string, AnalyticsKit::Value>>;

void Start();  // behind the title; what is logged before the vendor has answered is lost
void Log(const std::string& event, const Parameters& parameters);

template <Described Event>
void Log(const Event& event) {
    Parameters parameters;
    ForEachMember<Event>(
        [&](std::string_view name, auto member) { parameters.emplace_back(name, event.*member); });
    Log(std::string(TypeName<Event>()), parameters);
}

// The map on which the player is, say 3_12.
std::string Level(char between);
}  // namespace Analytics
