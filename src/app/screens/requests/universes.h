#pragma once
// Journeys to other worlds. A window that shows one of the two slots asks for it; all others speak of the one
// in which the player is.
#include "app/screens/requests/request.h"
#include "core/enums.h"
#include "platform/owner.h"

// The way there and home again. The window that covers it tells when the player has arrived.
struct JourneyRequest {
    ::Universe World;
    bool Entering;  // false: on the way home
    Callback<> Arrived;
};
template <>
struct Request<class UILoadingMoon> : JourneyRequest {};
template <>
struct Request<class UILoadingFarm> : JourneyRequest {};

struct SlotRequest {
    bool Special = false;
    bool Is(bool special) const { return Special == special; }
};
enum class JourneyState { Running, End, NextLevel };
template <>
struct Request<class UIEventUniverse> : SlotRequest {
    JourneyState State = JourneyState::Running;
};
// The board and the milestones; of the journey that has ended, if asked.
template <>
struct Request<class UIRewardsEvent> : SlotRequest {
    bool End = false;
    Callback<> Closed{};
};
template <>
struct Request<class UISantaFactory> : SlotRequest {};
template <>
struct Request<class UIInfoRewardUniverse> {
    ::Universe World;
};
template <>
struct Request<class UIWelcomeUniverse> : SlotRequest {};
template <>
struct Request<class UIRenovateUniverse> {};

template <>
struct Request<class UISlotMachine> {};

template <>
struct Request<class UITaskComplete> {
    int Task;
};

// The race of spaceships.
template <>
struct Request<class UISpaceShipRace> {
    Callback<> Closed{};
};
