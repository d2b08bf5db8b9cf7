#pragma once
#include "tables/data_manager.h"
#include "tables/game_config.h"

// The tuning values of the game, read once.
class DataliveManager {
  public:
    // Sets DataManager::Live. Throws one clear sentence when the file is missing or can't be read.
    static void Init();

    ::GameConfig GameConfig;
};
