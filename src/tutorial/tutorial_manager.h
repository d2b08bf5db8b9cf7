#pragma once
// The game's rules for its tutorials: when each may begin, at which step it ends, and what then disappears.
#include "tutorial/manager.h"

struct MachineData;

class TutorialManager : public Orvel::Tutorial::Manager {
  public:
    // True at the last step, which completes the running tutorial.
    bool Handler(int tut, int step) override;
    using Manager::Resting;

  protected:
    void OnCreate() override;
    bool iConditionInit(int tut) override;

  private:
    void CheckTutorial(const MachineData& station);
    void OnOpen(int dish);
};
