#pragma once
// The online services. Each folder that has one offers it once; they start behind the title, in this order,
// when the player's records are there.
#include <functional>

enum class OnlineService {
    RemoteConfig,
    UserTier,
    Device,
    AppsFlyer,
    Firebase,
    Ads,
    Rate,
    Notification,
    Login,
    Facebook,
    Adjust,
    Cloud,
    InAppUpdate
};

namespace AppManager {
void Offer(OnlineService place, std::function<void()> start);
void Init();
}  // namespace AppManager
