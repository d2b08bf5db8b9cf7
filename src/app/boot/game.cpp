/*
 * Sets the frame rate, binds each service interface to its implementation, and then wires up what
 * needs finished services. The command bus learns who handles tracking commands, and the remote
 * config's results are turned into an event and a log line.
 */
#include "app/boot/game.h"

#include "app/services/ads/ad_service.h"
#include "app/services/analytics/analytic_services.h"
#include "app/services/analytics/firebase_tracking_handler.h"
#include "app/services/date_time_service.h"
#include "app/services/purchases/purchase_service.h"
#include "app/services/remote_config_service.h"
#include "core/observer.h"
#include "platform/world/engine.h"

void Game::OnPreInitialize() {
    Engine::SetFrameRate(120);
}

// Equal priorities start in this order. None waits for a vendor, nor for the records, which come later.
void Game::InstallServices() {
    Install<IPurchaseService, PurchaseService>();
    Install<IAdService, AdService>();
    Install<IRemoteConfigService, RemoteConfigService>();
    Install<IFirebaseAnalyticService, FirebaseAnalyticService>();
    Install<IAdjustAnalyticService, AdjustAnalyticService>();
    Install<IFirebaseService, FirebaseService>();
    Install<ICommandBusService, CommandBusService>();
    Install<IDateTimeService, DateTimeService>();
}

void Game::OnPostInitialize() {
    // Needs the services installed above, so it can't move into the earlier hooks.
    GetService<ICommandBusService>()->Register<FirebaseTrackingCommand>(
        std::make_shared<FirebaseTrackingHandler>());
    auto* remote = GetService<IRemoteConfigService>();
    remote->OnFetchSuccess.AddListener({this, [] { PostEvent<EventID::RemoteConfigComplete>(); }});
    remote->OnFetchError.AddListener(
        {this, [] { Log::Info("The remote values can't be had: the last ones hold"); }});
    // Posted without waiting for a fetch, so listeners begin with the values at hand; a successful
    // fetch posts it again.
    PostEvent<EventID::RemoteConfigComplete>();
}
