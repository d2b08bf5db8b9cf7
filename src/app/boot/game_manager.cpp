/*
 * Leads from the title to the restaurant in a chain of callbacks: OnStart runs Begin, which waits
 * for the services, loads the records and starts loading the scene; then Tap2Continue waits for
 * the player, and StartGame switches over. The static methods go the other way, closing the
 * restaurant and loading the title again, with the records wiped in between if wanted.
 */
#include "app/boot/game_manager.h"

#include "app/boot/app_manager.h"
#include "app/boot/game.h"
#include "app/boot/login_manager.h"
#include "app/boot/main_game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/boot/ui_delete_account_info.h"
#include "app/boot/ui_loading.h"
#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "core/constant.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"

void GameManager::KillAll() {
    Tutorials::S().Clear();
    if (auto* restaurant = MainGameManager::S()) restaurant->Close();
}

void GameManager::Restart() {
    KillAll();
    // Kept alive across scenes, it would otherwise still be there beside the new one.
    if (instance) instance->Host().Destroy();  // the title brings its own
    DataManager::Save->Mode = GameMode::Normal;
    MonoScene::Load("Splash");
}

void GameManager::ForgetAll() {
    DatasaveManager& records = *DataManager::Save;
    Store::Batch all;
    records.Clear();
    records.Mode = records.LastMode = GameMode::Normal;
    records.Load();
    records.Save();
    // Written after Clear, from the language still in use, so that the wiped records keep it.
    Store::Set("Language", Terms::Language());
}

void GameManager::ResetGame() {
    // Restart closes the restaurant too, but only after the records have been replaced, which
    // would be too late here.
    KillAll();
    ForgetAll();
    Restart();
}

void GameManager::OnCreate() {
    Object* screen = Object::New("title");
    screen->Canvas = true;
    screen->Size = CanvasSize;
    loading = screen->Add<UILoading>();
    Host().KeepAlive();
}

void GameManager::OnStart() {
    Routines::StartFor(this, Begin());
}

Routine GameManager::Begin() {
    loading->Show();
    loading->Reset();
    Game* game = Game::Instance();
    while (!game->IsInitialized()) co_yield NextFrame();
    // From here on DataManager::Save may be read; the managers, the lessons and the map below
    // depend on it.
    DatasaveManager::Init();
    AudioManager::S()->PlayLoop("Title");  // from now on buttons click, too
    AppManager::Init();
    // Awaited before the lessons and the map are read, since a deletion may still concern the
    // records.
    co_await LoginManager::S()->FinishDeletion();
    // Read once here, so finishing the lesson later in this run does not change it.
    IsShowPackage = Tutorials::S().IsComplete(Lesson::StarterPack);
    const MapSave& map = DataManager::Save->Map;
    // Loads while the title is still up; StartGame brings the scene forward with Active.
    MonoScene::LoadAsync(MonoScene::Restaurant(map.Zone, map.Level));
    if (const int* track = Constant::Music.Find(map.Zone)) AudioManager::S()->Prepare(std::to_string(*track));
    loading->Loading(3, {this, &GameManager::Tap2Continue});
}

void GameManager::Tap2Continue() {
    // Lasts while the title waits for the tap; StartGame ends it, but not if the account's window
    // comes instead.
    Engine::SetCalm(true);
    loading->Tap2Continue({this, &GameManager::StartGame});
}

void GameManager::StartGame() {
    if (!DataManager::Save->User.IsStartGameNormal()) return ShowDeleteInfo();
    Engine::SetCalm(false);
    DataManager::Save->Mode = GameMode::Normal;
    MonoScene::Active();
}

// The title has no screens that could show a window.
void GameManager::ShowDeleteInfo() {
    // A further tap finds the window already made and shows that one again.
    auto* info = Scenes::Find<UIDeleteAccountInfo>();
    if (!info) {
        Object* screen = Object::New("UIDeleteAccountInfo");
        screen->Canvas = true;
        screen->Size = CanvasSize;
        // One above the loading layer, or the title would cover it.
        screen->Order = Layer::Loading + 1;
        info = screen->Add<UIDeleteAccountInfo>();
    }
    info->Show();
}
