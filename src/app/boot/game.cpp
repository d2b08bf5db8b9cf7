#include "app/boot/game.h"

#include "app/services/analytics/analytic_services.h"
#include "app/services/analytics/firebase_tracking_handler.h"
#include "app/services/date_time_service.h"
#include "app/services/remote_config_service.h"
#include "core/observer.h"
#include "platform/world/engine.h"

namespace {
std::vector<std::function<void(Game&)>>& Offers() {
    static std::vector<std::function<void(Game&)>> offers;
    return offers;
}
}  // namespace

void Game::Offer(std::function<void(Game&)> install) {
    Offers().push_back(std::move(install));
}

void Game::OnPreInitialize() {
    Engine::SetFrameRate(120);
}

void Game::InstallServices() {
    for (auto& install : Offers()) install(*this);
    Install<IAdjustAnalyticService, AdjustAnalyticService>();
    Install<IFirebaseService, FirebaseService>();
    Install<ICommandBusService, CommandBusService>();
    Install<IRemoteConfigService, RemoteConfigService>();
    Install<IFirebaseAnalyticService, FirebaseAnalyticService>();
    Install<IDateTimeService, DateTimeService>();
}

void Game::OnPostInitialize() {
    GetService<ICommandBusService>()->Register<FirebaseTrackingCommand>(
        std::make_shared<FirebaseTrackingHandler>());
    GetService<IRemoteConfigService>()->OnFetchSuccess.AddListener(
        {this, [] { PostEvent<EventID::RemoteConfigComplete>(); }});
    PostEvent<EventID::RemoteConfigComplete>();
}
