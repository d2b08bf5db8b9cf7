/*
 * Runs a restaurant or the merge board and takes the player out of it. While it is open, a tick, a
 * day check and, in restaurants, a time stamp do the counting, until StopCounting ends them
 * together. A way out loads the next scene in the background, waits until that has failed or made
 * progress, and then closes down the game behind a loading screen. That screen calls Arrive, which
 * sets the new mode and lets the held scene in. The Leaving flag on the main scene is shared by
 * these ways, so a second one can't start while one is under way.
 */
#include "app/boot/main_game_manager.h"

#include "app/boot/game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/boot/ui_loading.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/general.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/universes.h"
#include "app/services/audio_manager.h"
#include "app/services/cloud/cloud_save_manager.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/device_clock.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/general_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/map_save.h"
#include "tables/database_manager.h"
#include "tables/player_view.h"

namespace {
// Gives a reference, so the flag can be tested and set in place. The main scene must exist.
bool& Leaving() {
    return MainGameScene::S()->Leaving;
}
}  // namespace

void MainGameManager::OnCreate() {
    Host().Add<MainGameScene>();
    Engine::App().Paused.push_back({this, &MainGameManager::OnAppPause});
    Engine::App().Quit.push_back(Callback<>(this, [] { evtLeave.Raise(); }));
}

void MainGameManager::OnStart() {
    tick.RegisterTick();
    // The board has its own loop, while a restaurant looks its track up by zone. A zone without an
    // entry starts no music here.
    const bool board = DataManager::Save->Mode == GameMode::MiniGame;
    if (board)
        AudioManager::S()->PlayLoop("MiniGame");
    else if (const int* track = Constant::Music.Find(DataManager::Base->ZoneB.Zone().Zone))
        AudioManager::S()->PlayLoop(std::to_string(*track));
    nextDay = Routines::StartFor(this, NextDay(), Segment::Real);
    if (!board) stamp = Routines::StartFor(this, Stamp());  // the restaurant is left alone
}

// The pause is a switch on Time and not on this object, and Leave and Change turn it on, so it has
// to be lifted when this scene goes.
void MainGameManager::OnDisable() {
    StopCounting();
    Play();  // the next one begins at once
}

void MainGameManager::StopCounting() {
    // The exchange lets the first call through and turns later ones away, so Close followed by
    // OnDisable stops and saves once.
    if (std::exchange(closed, true)) return;
    tick.RemoveTick();
    nextDay.Kill();
    stamp.Kill();
    DataManager::Save->General.Save();
}

void MainGameManager::Close() {
    StopCounting();
    // The children are copied into a vector first, because destroying a part may change the list
    // that is being walked. The host is spared, since the main scene sits on it.
    for (Object* part : std::vector(Host().Parent()->Children()))
        if (part != &Host()) part->Destroy();
}

void MainGameManager::Tick() {
    DataManager::Save->General.SetCountperiod();
}

void MainGameManager::OnAppPause(bool pause) {
    // Once closed, a return from the background must not register the tick again.
    if (closed) return;
    if (!pause) return tick.RegisterTick();
    tick.RemoveTick();
    // Who only looks at the title has not been back: what the restaurant earned meanwhile is still to be
    // paid.
    DataManager::Save->TimeOut();
    DataManager::Save->General.Save();
    DataManager::Save->Map.Save();
}

// It asks the clock each second: a computer may have slept, and a wrong clock may have been put right.
Routine MainGameManager::NextDay() {
    while (true) {
        co_yield Seconds(1);
        // The clock is corrected first, so the day test below already sees whatever that changed.
        if (DeviceClock::WentBack()) DataManager::Save->FixClock();
        if (DataManager::Save->General.IsDayOver()) DataManager::Save->NextDay();
    }
}

// A game that is killed can't say when the player left, and must not pay for the time that was played. Time
// stands still while a new house is revealed, since the break before that is still to be paid.
Routine MainGameManager::Stamp() {
    while (true) {
        co_yield Seconds(60);
        DataManager::Save->TimeOut();
        DataManager::Save->Map.Save();  // its guests are counted
    }
}

void MainGameManager::Pause() {
    Time::SetPaused(true);
}

void MainGameManager::Play() {
    Time::SetPaused(false);
}

bool MainGameManager::NextLevel() {
    // A copy is advanced to learn whether a next level exists and where it is. The records
    // themselves move later, in Leave, once the load is under way.
    MapSave next = DataManager::Save->Map;
    if (Leaving() || !next.NextLevel()) return false;
    auto load = MonoScene::LoadAsync(MonoScene::Restaurant(next.Zone, next.Level));
    // LoadAsync gives null while another load is unfinished or when that scene already runs. The
    // flag then stays false and the player can try again.
    Leaving() = load != nullptr;
    if (Leaving()) Routines::StartFor(this, Leave(load), Segment::Real);
    return Leaving();
}

// Nothing is given up before the next restaurant can be entered.
Routine MainGameManager::Leave(std::shared_ptr<SceneLoad> next) {
    co_await Until{[next] { return next->Failed || next->Progress > 0; }};
    if (next->Failed) {
        // Nothing has been changed up to here, so clearing the flag is enough to let the player go
        // on in this restaurant.
        Leaving() = false;
        co_return;
    }
    DatasaveManager& records = *DataManager::Save;
    // The step is worked out on a copy once more, since the loading screen needs the new zone
    // before the records move. Going from zone 1 to zone 2 counts as abroad, a further level
    // within zone 1 does not.
    MapSave moved = records.Map;
    moved.NextLevel();
    const bool abroad = moved.Zone != records.Map.Zone;
    auto* scene = MainGameScene::S();
    scene->LockTutorial = true;
    // Show may return null, and then the plain loading screen at the end takes over. Either way
    // one screen gets the callback to Arrive, without which the held scene would never be
    // activated.
    const bool covered =
        scene->Show<UILoadingMap>({moved.Zone, abroad, {this, &MainGameManager::Arrive}}) != nullptr;
    // From here on the player has moved, whatever happens to the show.
    evtLeave.Raise();
    GameManager::KillAll();
    // The deeds are reported while the map still names the finished restaurant. Only then does it
    // advance, and the post comes last so that the cloud gets the new position.
    records.Happened(Deed::FinishRestaurant);
    if (abroad) records.Happened(Deed::FinishCountry);
    records.Map.NextLevel();
    records.NextMap();
    CloudSaveManager::S()->PostUserData();
    Pause();
    if (!covered) scene->Show<UILoading>()->Loading(3, {this, &MainGameManager::Arrive});
}

// Common path for changes of mode and for the next level of a universe. The begin function holds
// the change to the records and runs in Change, after the load has made progress; if the load
// fails, it is never called.
bool MainGameManager::Travel(GameMode newMode, const std::string& scene, std::function<void()> begin) {
    // The flag is tested before loading, so a refused call starts no load and leaves the coming
    // mode alone.
    auto load = Leaving() ? nullptr : MonoScene::LoadAsync(scene);
    if (!load) return false;
    Leaving() = true;
    mode = newMode;
    Routines::StartFor(this, Change(load, std::move(begin)), Segment::Real);
    return true;
}

Routine MainGameManager::Change(std::shared_ptr<SceneLoad> next, std::function<void()> begin) {
    co_await Until{[next] { return next->Failed || next->Progress > 0; }};
    if (next->Failed) {
        Leaving() = false;
        co_return;
    }
    MainGameScene::S()->LockTutorial = true;
    evtLeave.Raise();
    GameManager::KillAll();
    begin();
    Pause();
    LoadingUniverse();
}

bool MainGameManager::Enter(GameMode newMode, const std::string& scene) {
    return Travel(newMode, scene, [] { DataManager::Save->ChangeMode(); });
}

bool MainGameManager::LoadUniverse(bool special) {
    const UniverseSlot& slot = UniverseSlot::Of(special);
    if (Leaving() || slot.Theme() == Universe::None) return false;
    // This comes before the scene name is built, because the name is made from the slot's zone and
    // level.
    slot.Progress.SetZoneUniverse();
    return Enter(slot.Mode, MonoScene::Restaurant(slot.Progress.Zone, slot.Progress.Level));
}

bool MainGameManager::LoadNormal() {
    const MapSave& map = DataManager::Save->Map;
    return Enter(GameMode::Normal, MonoScene::Restaurant(map.Zone, map.Level));
}

bool MainGameManager::NextLevelUniverse() {
    const UniverseSlot& slot = UniverseSlot::Played();
    // As in NextLevel, a copy is tried first and the real slot advances later, inside the function
    // handed to Travel.
    UniverseSave next = slot.Progress;
    if (!UniverseSlot::IsAway() || !next.NextLevel()) return false;
    // The slot is captured by reference because the record itself must advance, and it stays the
    // one that was played when the call was made.
    return Travel(slot.Mode, MonoScene::Restaurant(next.Zone, next.Level), [&slot] {
        slot.Progress.NextLevel();
        slot.Special() ? DataManager::Save->NextUniverseSpecial() : DataManager::Save->NextUniverse();
        CloudSaveManager::S()->PostUserData();
    });
}

void MainGameManager::ExitUniverse() {
    MainGameScene::S()->Show<UIConfirm>(
        {ConfirmType::YesNo, "Title Confirm Exit Universe", "Des Confirm Exit Universe", {this, [this] {
                                                                                              LoadNormal();
                                                                                          }}});
}

// Two worlds have a journey of their own.
void MainGameManager::LoadingUniverse() {
    auto* scene = MainGameScene::S();
    const GameMode now = DataManager::Save->Mode;
    // The saved mode is still the old one here, as Arrive changes it later. From the normal game
    // the world is therefore found by the coming mode, and on the way home by the present one.
    const bool entering = now == GameMode::Normal;
    const GameModeUniverse* slot = Constant::ModeUniverses.Find(entering ? mode : now);
    const JourneyRequest journey{slot ? WorldOf(UniverseSlot::Of(*slot).Progress.Zone) : Universe::None,
                                 entering,
                                 {this, &MainGameManager::Arrive}};
    // If a world's own screen can't be shown, the code falls through to the common one. A move
    // that keeps the mode gets the plain bar, without a journey picture.
    if (mode != now && journey.World == Universe::Moon && scene->Show<UILoadingMoon>({journey})) return;
    if (mode != now && journey.World == Universe::Farm && scene->Show<UILoadingFarm>({journey})) return;
    auto* loading = scene->Show<UILoading>();
    if (mode != now && journey.World != Universe::None)
        loading->Travel(3, journey);
    else
        loading->Loading(3, journey.Arrived);
}

void MainGameManager::Arrive() {
    DatasaveManager& records = *DataManager::Save;
    // The old mode moves to LastMode and the coming one takes its place in one step. This has to
    // precede the activation, since the next scene reads the mode when it starts.
    records.LastMode = std::exchange(records.Mode, mode);
    records.UpdateGameMode();
    MonoScene::Active();
}
