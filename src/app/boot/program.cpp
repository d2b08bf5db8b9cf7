#include "app/boot/program.h"

#include "app/art/figures.h"
#include "app/boot/game_manager.h"
#include "app/boot/main_game_manager.h"
#include "app/services/config_camera.h"
#include "app/views/main_game_scene.h"
#include "platform/audio.h"
#include "platform/clips.h"
#include "platform/engine.h"
#include "platform/sprites.h"
#include "platform/store.h"
#include "platform/terms.h"
#include "platform/widgets/layout.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void Program::LoadContent() {
    Sprites::Load("content/sprites");
    OfferArt();
    ClipPlayer::Load("content/clips");
    Terms::Load("content/terms");
    Layout::Load("content/views");
    Audio::Open("content/sounds");
    DataliveManager::Init();
    DatabaseManager::Init();
}

void Program::Start(FindScene restaurants) {
    Scenes::SetSource([restaurants = std::move(restaurants)](const std::string& name) {
        auto scene = name == "Splash" ? std::make_unique<Scenes::Source>() : restaurants(name);
        if (name == "Splash")
            scene->Build = [](Object& root) { Object::New("GameManager", &root)->Add<GameManager>(); };
        else if (scene)
            // What runs and lies around a restaurant, whoever builds it.
            scene->Build = [build = std::move(scene->Build)](Object& root) {
                Object* game = Object::New("game", &root);
                game->Add<MainGameManager>();
                game->Add<ConfigCamera>();
                Object::New("screens", &root)->Add<MainGameScene>();
                build(root);
            };
        return scene;
    });
    Scenes::Load("Splash");
}

void Program::Stop() {
    Engine::Reset();
    Store::Close();
    Audio::Close();
}
