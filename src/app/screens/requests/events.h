#pragma once
// The windows of live events.
#include <optional>

#include "app/screens/requests/request.h"
#include "core/rewards.h"
#include "platform/datetime.h"

// An event that is still to open.
template <>
struct Request<class UIWaitEvent> {
    EventType Event;
    DateTime Opens;
};

// A ladder into which the player pours the event's points; what it is like stands in
// features/events/season.h.
struct SeasonRequest {
    EventType Event;
    bool Is(EventType event) const { return Event == event; }
};
template <>
struct Request<class UIEventPack> : SeasonRequest {};
// Easter and the summer are two games each: their ladder, and what is buried.
struct SeasonGame {
    EventType Event;
    bool Digging = false;
    bool operator==(const SeasonGame& other) const = default;
    bool Is(const SeasonGame& game) const { return *this == game; }
};
template <>
struct Request<class UIEventShop> : SeasonGame {};  // sells points, or shovels
template <>
struct Request<class UIEventDaily> : SeasonRequest {};
template <>
struct Request<class UIEventInfo> : SeasonGame {};

// A shop where the points of Noel, and jewels, buy presents.
template <>
struct Request<class UIPointShop> : SeasonRequest {};
// What an event is about.
template <>
struct Request<class UIInforEvent> : SeasonRequest {};

// What lies buried at Easter, and in summer.
template <>
struct Request<class UIDigging> : SeasonRequest {};
template <>
struct Request<class UIFoundIt> : SeasonRequest {
    int Number = 0;                  // of the basket
    std::vector<int> Basket{};       // the last thing is new
    std::optional<LootData> Gift{};  // the basket is full
};
