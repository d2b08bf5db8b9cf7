#include "app/services/analytics/analytics.h"

#include <cmath>

#include "app/services/device_manager.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/user_analytic_save.h"
#include "save/user_save.h"

namespace {
Answer<bool> runs;

std::string Text(float number) {
    char text[32];
    std::snprintf(text, sizeof(text), "%.7G", static_cast<double>(number));
    return text;
}
std::string Whole(double number) {
    return Text(static_cast<float>(std::nearbyint(number)));
}

// Each event is stored with the player as he is by then.
void UpdateUserProperties(AnalyticsKit& kit) {
    const UserSave& user = DataManager::Save->User;
    const UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
    const std::string& device = DeviceManager::S()->Id;
    kit.SetUserId(device);
    for (const auto& [name, value] : std::initializer_list<std::pair<const char*, std::string>>{
             {"player_id", user.uId.empty() ? device : user.uId},
             {"online_time", std::to_string(std::lrint(analytic.OnlineTime))},
             {"iaa_count", std::to_string(analytic.AdsCount)},
             {"iap_count", std::to_string(analytic.PurchaseCount)},
             {"level", Analytics::Level('.')},
             {"iap_revenue", Text(analytic.PurchaseRevenue)},
             {"remaining_gold", Whole(user.Balance(CurrencyType::Coin))},
             {"remaining_gem", Whole(user.Balance(CurrencyType::Diamond))}})
        if (!value.empty()) kit.SetUserProperty(name, value);
}
}  // namespace

void Analytics::Start() {
    if (const auto& kit = Vendors::Get().Analytics) runs = kit->Start();
}

void Analytics::Log(const std::string& event, const Parameters& parameters) {
    const auto& kit = Vendors::Get().Analytics;
    if (!kit || !runs.Given() || !runs.Value()) return;
    UpdateUserProperties(*kit);
    kit->LogEvent(event, parameters);
}

std::string Analytics::Level(char between) {
    const MapSave& map = DataManager::Save->Map;
    return std::to_string(map.Zone) + between + std::to_string(map.Level);
}
