#pragma once
// A newer version of the game: looked for once a run, downloaded while the player goes on, and installed when
// he says so.
#include "core/mono_singleton.h"
#include "platform/world/routine.h"

class InAppUpdate : public MonoSingleton<InAppUpdate> {
  public:
    bool HasUpdate = false, HasCompleteUpdate = false;  // there is one; it is downloaded

    void StartUpdate();  // asks the player once it is there
    void CompleteUpdate();

  protected:
    void OnCreate() override;

  private:
    Routine CheckUpdate();
    Routine Download();
    Routine Install();
    void Ask();
    RoutineHandle download;
};
