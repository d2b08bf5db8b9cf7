#pragma once
// Where something is sold.
#include "app/screens/requests/request.h"
#include "core/enums.h"

template <>
struct Request<class UIShop> {
    ShopStatus Page;  // what it opens with
};

template <>
struct Request<class UIX2Profit> {};
