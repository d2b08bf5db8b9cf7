#pragma once
// Guests of honour.
#include "app/screens/requests/request.h"
#include "platform/owner.h"

// What one of them would give.
template <>
struct Request<class UIRewards> {
    Ref<class Vip> Guest;
};
