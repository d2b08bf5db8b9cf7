/*
 * Gives tests a running program with its main scene. The order in SetUp matters: the store is
 * opened before the records are built from it, and the scene is added last, with 0.1 seconds to
 * start up.
 */
#pragma once
// The screens of a restaurant without the restaurant, on an empty store.
#include <gtest/gtest.h>

#include "app/boot/game.h"
#include "app/boot/program.h"
#include "app/screens/main_game_scene.h"
#include "picture.h"
#include "platform/devices/driver.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"

class ScreensTest : public testing::Test {
  protected:
    void SetUp() override {
        Store::Open("");
        Program::LoadContent();
        DatasaveManager::Init();
        Game::Instance();
        OpenPictures();
        scene = Object::New("MainGameScene")->Add<MainGameScene>();
        Driver::Pass(0.1);
    }
    void TearDown() override { Program::Stop(); }

    Ref<MainGameScene> scene;
};
