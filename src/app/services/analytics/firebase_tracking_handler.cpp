/*
 * Sends an event to analytics after refreshing what they know of the player, so that both fit
 * together. Nothing is sent while analytics are not ready or no save is loaded.
 */
#include "app/services/analytics/firebase_tracking_handler.h"

#include <cmath>

#include "app/services/analytics/analytic_services.h"
#include "app/services/analytics/analytics.h"
#include "app/services/device_manager.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "save/user_analytic_save.h"

namespace {
std::string Short(float number) {
    char text[32];
    // At most seven significant digits: 1234567 stays as it is, 12345678 becomes 1.234568E+07.
    std::snprintf(text, sizeof(text), "%.7G", static_cast<double>(number));
    return text;
}
std::string Whole(double number) {
    // Rounds before shortening, so a balance of 41.7 is told as 42.
    return Short(static_cast<float>(std::nearbyint(number)));
}
}  // namespace

void FirebaseTrackingHandler::Execute(const FirebaseTrackingCommand& command) {
    const auto* analytics = GetService<IFirebaseAnalyticService>();
    if (!analytics || !analytics->IsReady() || !DataManager::Save) return;
    // Must come before the event, or it would be seen with the player's former level and balances.
    UpdateUserProperties();
    analytics->LogEvent(command.EventData);
}

void FirebaseTrackingHandler::UpdateUserProperties() {
    const UserSave& user = DataManager::Save->User;
    const UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
    const std::string& device = DeviceManager::S()->Id;
    // Dereferenced without a test, because Execute has just found the service and the save.
    const auto& analytics = *GetService<IFirebaseAnalyticService>();
    analytics.SetUserId(device);
    analytics.SetUserProperty(
        FirebaseUserProperty{.player_id = user.uId.empty() ? device : user.uId,
                             .online_time = std::to_string(std::lrint(analytic.OnlineTime)),
                             .iaa_count = std::to_string(analytic.AdsCount),
                             .iap_count = std::to_string(analytic.PurchaseCount),
                             .level = Analytics::Level('.'),
                             .iap_revenue = Short(analytic.PurchaseRevenue),
                             .remaining_gold = Whole(user.Balance(CurrencyType::Coin)),
                             .remaining_gem = Whole(user.Balance(CurrencyType::Diamond))});
}
