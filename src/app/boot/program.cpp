/*
 * Puts the game together and takes it apart again. LoadContent reads the content and registers
 * screens and parts with the main scene, Start opens the player's store and loads the title, and
 * Stop closes the devices. LoadContent belongs before Start, which picks the language for the
 * terms read there.
 */
#include "app/boot/program.h"

#include "app/boot/game_manager.h"
#include "app/boot/ui_loading.h"
#include "app/hud/ab_testing.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/ui_confirm.h"
#include "app/services/in_app_update.h"
#include "app/services/links.h"
#include "app/services/safekeeping.h"
#include "app/services/servers.h"
#include "art/figures.h"
#include "platform/devices/audio.h"
#include "platform/devices/http.h"
#include "platform/devices/store.h"
#include "platform/drawing/sprites.h"
#include "platform/screen/layout.h"
#include "platform/screen/terms.h"
#include "platform/world/clips.h"
#include "platform/world/engine.h"
#include "save/recovery.h"
#include "save/remote_values.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/settings.h"

void Program::LoadContent() {
    Sprites::Load("content/sprites");
    OfferArt();
    MainGameScene::MakeFix = [](Object& bar) { return bar.Add<UIFixMain>(); };
    MainGameScene::Offer<UIConfirm, UILoading, UIRecovery>();
    ClipPlayer::Load("content/clips");
    Terms::Load("content/terms");
    Layout::Load("content/views");
    Audio::Open("content/sounds");
    // Get gives a reference, so this assignment fills the one shared instance that the rest of the
    // game reads.
    Links::Get() = Settings::Load<Links>("Links");
    Servers::Get() = Settings::Load<Servers>("Servers");
    DataliveManager::Init();
    DatabaseManager::Init();
    RemoteValues::Load();  // also begins the records; told here when it is damaged
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<Safekeeping>(); }, true);
    MainGameScene::OfferStart(MainGameScene::Start::Recovery, &Safekeeping::TellRecovery);
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<AbTesting>(); });
    MainGameScene::OfferPart([](MainGameScene& scene) {
        scene.WhenClear({InAppUpdate::S(), [] { InAppUpdate::S()->StartUpdate(AppUpdateType::Flexible); }});
    });
}

void Program::Start(FindScene restaurants) {
    // A store that is already open is kept, so a caller can open one at another path beforehand.
    if (!Store::IsOpen()) Store::Open(Store::DefaultPath());
    Recovery::FindRecords();  // told here when nothing opens them
    // The language is itself kept in the store, so the store must be open by now. English is used
    // when none was saved.
    Terms::SetLanguage(Store::GetText("Language", "English"));
    // The function is moved into the source because scenes are looked up long after this call has
    // returned. It answers "Splash" itself, with a lone GameManager, and passes other names on. It
    // must be set before the first load below.
    Scenes::SetSource([restaurants = std::move(restaurants)](const std::string& name) {
        if (name != "Splash") return restaurants(name);
        auto splash = std::make_unique<Scenes::Source>();
        splash->Build = [](Object& root) { Object::New("GameManager", &root)->Add<GameManager>(); };
        return splash;
    });
    Scenes::Load("Splash");
}

void Program::Stop() {
    Http::Close();
    Engine::Reset();
    // Closed after the engine is reset, so that anything that saves while the engine goes down
    // still finds the store open.
    Store::Close();
    Audio::Close();
}
