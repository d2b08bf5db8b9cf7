/*
 * Listens to the game's events from its creation on and turns them into analytics records.
 * Currencies pass a filter first and are sent with the balance left at that moment; lessons are
 * sent only if the table of tracked tutorials names them. The records are then passed to
 * Analytics::Log.
 */
#include "app/services/analytics/firebase_tracking_listener.h"

#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/services/analytics/analytics.h"
#include "app/services/purchases/purchase_service.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/user_save.h"
#include "save/staff/special_save.h"

namespace {
bool Counts(CurrencyType type) {
    using enum CurrencyType;
    // Other currencies, Coin among them, are not reported when they come or go.
    return type == Diamond || type == Water || type == Dish || type == Potion;
}
int RoundUp(double value) {
    // Clamped before the cast, since a double beyond the range of int must not be converted. 0.2
    // becomes 1, -3 becomes 0 and 5e9 becomes 2000000000.
    return static_cast<int>(std::ceil(std::clamp(value, 0., 2e9)));
}
// Works for earning and spending alike, as both events have the same members. The values stand in
// the order of Resource's members and must follow it.
template <class Event>
FirebaseTracking::Resource ResourceOf(const Event& event) {
    return {std::string(EnumName(LootType::Currency)),
            std::string(EnumName(event.CurrencyType)),
            std::to_string(static_cast<int>(event.CurrencyType)),
            event.Location,
            event.LocationId,
            RoundUp(event.Value),
            RoundUp(DataManager::Save->User.Balance(event.CurrencyType))};
}
}  // namespace

void FirebaseTrackingListener::OnCreate() {
    RegisterListener<EventID::EarnResource>({this, &FirebaseTrackingListener::OnEarn});
    RegisterListener<EventID::SpendResource>({this, &FirebaseTrackingListener::OnSpend});
    RegisterListener<EventID::LootSpecial>({this, &FirebaseTrackingListener::OnLootSpecial});
    RegisterListener<EventID::StartTutorial>({this, &FirebaseTrackingListener::OnStartTutorial});
    RegisterListener<EventID::CompleteTutorial>({this, &FirebaseTrackingListener::OnCompleteTutorial});
}

// What a product has brought is reported by its purchase.
void FirebaseTrackingListener::OnEarn(const EarnResourceEvent& earned) {
    const auto* shop = GetService<IPurchaseService>();  // none any more while the game closes
    // An empty id means that the location is no product of the shop. Without this test a purchase
    // would be reported here a second time.
    if (shop && Counts(earned.CurrencyType) && shop->GetProductData(earned.LocationId).Id.empty())
        Analytics::Log(FirebaseTracking::earn_resource{ResourceOf(earned)});
}

void FirebaseTrackingListener::OnSpend(const SpendResourceEvent& spent) {
    if (!Counts(spent.CurrencyType)) return;
    // An owned text, because the record stores a string and not the view that EnumName gives.
    const std::string universe(EnumName(DataManager::Save->RemoteConfig.Universe()));
    Analytics::Log(FirebaseTracking::spend_resource{ResourceOf(spent), universe});
}

void FirebaseTrackingListener::OnLootSpecial(const EarnSpecialResourceEvent& cards) {
    const HumanSave& special = *DataManager::Save->Special->Dictionary.Find(cards.Id);
    Analytics::Log(FirebaseTracking::open_special{cards.Id, cards.Location, cards.LocationId, cards.Value,
                                                  special.MilestoneStar, special.Star});
}

void FirebaseTrackingListener::OnStartTutorial(int tut) {
    const std::string_view* known = Constant::TrackingTutorial.Find(tut);
    if (!known) return;
    std::string name(*known);
    // These two lessons also carry the name of the current point event in lower case, so that
    // analytics can tell its runs apart.
    if (tut == Lesson::PointEvent || tut == Lesson::Digging)
        name += "_" + Lower(std::string(EnumName(DataManager::Save->RemoteConfig.Point())));
    Analytics::Log(FirebaseTracking::start_tutorial{name, Analytics::Level('.')});
}

void FirebaseTrackingListener::OnCompleteTutorial(int tut) {
    if (const std::string_view* name = Constant::TrackingTutorial.Find(tut))
        Analytics::Log(FirebaseTracking::complete_tutorial{std::string(*name), Analytics::Level('.')});
}

void OfferAnalytics() {
    // The listener is added only when the lambda is given a scene; its OnCreate then registers for
    // the events.
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<FirebaseTrackingListener>(); },
                             true);
}
