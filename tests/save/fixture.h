#pragma once
// The player's records on a store of their own, with a clock that the test sets.
#include <gtest/gtest.h>

#include "platform/devices/store.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

class RecordsTest : public testing::Test {
  protected:
    RecordsTest() {
        Engine::Reset();
        Random::Seed(1);
        Time::SetDeviceClock([this] { return Now; });
        Store::Open("");
        DataManager::Init();
        Log::ClearErrors();
    }
    ~RecordsTest() override {
        Engine::Reset();
        Store::Close();
        Time::SetDeviceClock({});
        EXPECT_EQ(Log::Errors(), "");
    }
    // The game is closed without a word, and opened again.
    void Start() { DatasaveManager::Init(); }
    void Enter(GameMode mode) {
        DataManager::Save->ChangeMode();
        DataManager::Save->LastMode = std::exchange(DataManager::Save->Mode, mode);
        DataManager::Save->UpdateGameMode();
    }
    static DatasaveManager& Records() { return *DataManager::Save; }

    DateTime Now = DateTime::Utc(2026, 12, 23, 12);
    Owner owner;  // of what a test listens to
};
