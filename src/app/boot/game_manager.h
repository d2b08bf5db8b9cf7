#pragma once
// Takes the game from its start to the first restaurant, behind the title. Stands in the scene "Splash" and
// outlives it.
#include "platform/world/object.h"
#include "platform/world/routine.h"

class UILoading;

class GameManager : public Component {
  public:
    static GameManager* S() { return instance; }
    GameManager() { instance = this; }

    // The moment when a restaurant closes. It comes before records change or are replaced (the next map,
    // restoring, resetting), so that no farewell writes into the new ones. The screens stay and cover the
    // change; what lives longer than a restaurant notices nothing.
    static void KillAll();

    bool IsShowPackage = false;  // offers may open the first restaurant of this run

  protected:
    void OnCreate() override;
    void OnStart() override;

  private:
    Routine Begin();
    void Tap2Continue();
    void StartGame();

    inline static Ref<GameManager> instance;
    Ref<UILoading> loading;
};
