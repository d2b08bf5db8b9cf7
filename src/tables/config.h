#pragma once
#include "tables/datalive_manager.h"

// The tuning values, for those who need many of them.
inline const GameConfig& Config() {
    return DataManager::Live->GameConfig;
}
