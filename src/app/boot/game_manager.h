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

    static void Restart();    // the title again, and from there whatever is stored by then
    static void ForgetAll();  // the player begins anew, in the same language
    static void ResetGame();  // both, out of a restaurant

    bool IsShowPackage = false;  // offers may open the first restaurant of this run

  protected:
    void OnCreate() override;
    void OnStart() override;

  private:
    Routine Begin();
    void Tap2Continue();
    void StartGame();
    void ShowDeleteInfo();  // in place of a game, as long as an account is to be deleted

    inline static Ref<GameManager> instance;
    Ref<UILoading> loading;
};
