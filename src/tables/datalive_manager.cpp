/*
 * Loads the tuning values once and publishes them through DataManager::Live.
 */
#include "tables/datalive_manager.h"

#include "tables/settings.h"

void DataliveManager::Init() {
    static const DataliveManager live{Settings::Load<::GameConfig>("GameConfig")};
    DataManager::Live = &live;
}
