#pragma once
// Guests of honour.
#include <memory>

#include "app/screens/requests/request.h"
#include "core/rewards.h"

// What a guest would give, who may have left meanwhile.
struct VipData {
    TypeVip Guest;
    CurrencyData Reward;
    std::shared_ptr<bool> Paid = std::make_shared<bool>(false);  // it is only given once
};
template <>
struct Request<class UIRewards> : VipData {};
