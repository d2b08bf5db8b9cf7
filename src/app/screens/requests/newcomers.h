#pragma once
// The programme for new players, and the gifts for watching ads.
#include "app/screens/requests/request.h"
#include "platform/owner.h"

template <>
struct Request<class UIRookie> {};
// A mission is paid; an ad pays three times as much.
template <>
struct Request<class UIRookieClaimReward> {
    int Diamonds;
    Callback<int> Pay;  // takes how many times to pay
};

template <>
struct Request<class UIRewardsAds> {};
