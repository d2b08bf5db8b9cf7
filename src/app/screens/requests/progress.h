#pragma once
// How a restaurant grows, and leads to the next one.
#include "app/screens/requests/request.h"
#include "platform/owner.h"

template <>
struct Request<class UIUpgrades> {};

// Covers the way to the next restaurant. Opens before the player moves there.
template <>
struct Request<class UILoadingMap> {
    int Zone;             // where it leads
    bool Abroad;          // the way leads into a new zone
    Callback<> Complete;  // the next restaurant can be shown
};

// What the restaurant earned while nobody looked.
template <>
struct Request<class UIOfflineReward> {
    double Coins = 0;
    float Minutes = 0, Cap = 0;  // how long the player was away, and how much of it is paid at most
};

// Merging has brought a kind of staff to a new level.
template <>
struct Request<class UIUnlockHuman> {
    Ref<class Human> Merged;
};

// Why two of the staff can't be merged any further yet.
template <>
struct Request<class UICondition> {
    int Level;
    int IdMachine;  // its dish; -1: the next restaurant
};
