#pragma once
// Guests of honour.
#include "app/screens/requests/request.h"
#include "core/rewards.h"

// What one of them would give. He may have left meanwhile.
template <>
struct Request<class UIRewards> {
    TypeVip Guest;
    CurrencyData Reward;
};
