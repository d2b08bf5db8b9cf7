/*
 * Fills the shared CloudServer from the settings first and sets the password afterwards, since the
 * assignment would wipe it.
 */
#include "app/services/cloud/cloud_server.h"

#include <cstdlib>

#include "tables/settings.h"

void CloudServer::Load() {
    Get() = Settings::Load<CloudServer>("Cloud");
    if (const char* password = std::getenv("ZESTORIA_CLOUD_PASSWORD")) Get().Password = password;
}
