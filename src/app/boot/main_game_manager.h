#pragma once
// The root of a restaurant or of the merge board, with its screens. Runs as long as its scene: counts its
// seconds, turns the day, plays the music, and takes the player elsewhere.
#include <functional>

#include "core/enums.h"
#include "core/timer.h"
#include "platform/world/object.h"
#include "platform/world/routine.h"
#include "platform/world/scenes.h"

class MainGameManager : public Component {
  public:
    static MainGameManager* S() { return running; }
    MainGameManager() { running = this; }

    // Game time stands still, and goes on as fast as it should by then.
    void Pause();
    void Play();

    // Ends this restaurant for good and opens the next one. False: there is none yet.
    bool NextLevel();
    // Into another kind of game, or back; all of this one stays as it is. False: not now.
    bool Enter(GameMode newMode, const std::string& scene);
    // To the world of a slot, on to its next level, and home.
    bool LoadUniverse(bool special);
    bool NextLevelUniverse();
    bool LoadNormal();
    void ExitUniverse();  // asks before
    // The restaurant closes: it counts no more, and all that stands in it goes, but for its screens.
    void Close();

  protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;

  private:
    void StopCounting();
    void Tick();
    void OnAppPause(bool pause);
    Routine NextDay();
    Routine Stamp();
    Routine Leave(std::shared_ptr<SceneLoad> next);
    bool Travel(GameMode newMode, const std::string& scene, std::function<void()> begin);
    Routine Change(std::shared_ptr<SceneLoad> next, std::function<void()> begin);
    void LoadingUniverse();  // covers the way
    void Arrive();

    inline static Ref<MainGameManager> running;
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &MainGameManager::Tick}};
    RoutineHandle nextDay, stamp;
    bool closed = false;
    GameMode mode = GameMode::Normal;  // that comes next
};
