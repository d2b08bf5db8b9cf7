/*
 * Calls S() on the managers one after another, in the order of the list, each inside a Log::Guard
 * under its own type.
 */
#include "app/boot/app_manager.h"

#include "app/boot/login_manager.h"
#include "app/services/cloud/cloud_save_manager.h"
#include "app/services/device_manager.h"
#include "app/services/facebook_manager.h"
#include "app/services/in_app_update.h"
#include "app/services/notification_manager.h"
#include "app/services/user_tier.h"

namespace {
// The fold over the comma runs strictly from left to right, so the order of the template arguments
// is the order of the start.
template <class... Managers>
void Start() {
    (Log::Guard(typeid(Managers), [] { Managers::S(); }), ...);
}
}  // namespace

void AppManager::Init() {
    Start<UserTierDefinition, DeviceManager, NotificationManager, LoginManager, FacebookManager,
          CloudSaveManager, InAppUpdate>();
}
