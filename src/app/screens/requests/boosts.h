#pragma once
// What makes the restaurant faster or richer for a while.
#include <string>

#include "app/screens/requests/request.h"

// The chef's hat, boosts and the jackpot.
template <>
struct Request<class UIOperation> {};
// Says for a moment what has just begun. One message waits for the other.
template <>
struct Request<class UINotificationBoost> {
    std::string Icon;  // atlas/name
    std::string Text;  // translated
};
// Where the profit comes from.
template <>
struct Request<class UITotalBoostProfit> {};
