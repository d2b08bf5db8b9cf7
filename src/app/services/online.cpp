/*
 * Registers the game's online services with the app manager as functions to be called later, and
 * gives the main scene a part that starts a flexible update once it is clear.
 */
#include "app/services/online.h"

#include "app/boot/app_manager.h"
#include "app/screens/main_game_scene.h"
#include "app/services/device_manager.h"
#include "app/services/facebook_manager.h"
#include "app/services/in_app_update.h"
#include "app/services/notification_manager.h"
#include "app/services/servers.h"
#include "app/services/user_tier.h"
#include "tables/settings.h"

void OfferOnlineServices() {
    // Loaded before the services are offered, so that they find the addresses whenever they are
    // started.
    Servers::Get() = Settings::Load<Servers>("Servers");
    AppManager::Offer(OnlineService::UserTier, [] { UserTierDefinition::S(); });
    AppManager::Offer(OnlineService::Device, [] { DeviceManager::S(); });
    AppManager::Offer(OnlineService::Facebook, [] { FacebookManager::S(); });
    AppManager::Offer(OnlineService::Notification, [] { NotificationManager::S(); });
    AppManager::Offer(OnlineService::InAppUpdate, [] { InAppUpdate::S(); });
    MainGameScene::OfferPart([](MainGameScene& scene) {
        scene.WhenClear({InAppUpdate::S(), [] { InAppUpdate::S()->StartUpdate(AppUpdateType::Flexible); }});
    });
}
