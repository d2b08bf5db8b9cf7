#pragma once
// The root of a restaurant, with its screens. Runs as long as its scene: counts its seconds, turns the day,
// plays the zone's music, and takes the player to the next restaurant.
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
    void Arrive();

    inline static Ref<MainGameManager> running;
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &MainGameManager::Tick}};
    RoutineHandle nextDay, stamp;
    bool leaving = false, closed = false;
};
