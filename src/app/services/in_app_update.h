#pragma once
// A newer version of the game: looked for and offered once a run, downloaded while the player goes on, and
// installed when the player says so. An immediate update leaves all of this to the store.
#include "core/mono_singleton.h"
#include "platform/devices/vendors.h"

class InAppUpdate : public MonoSingleton<InAppUpdate> {
  public:
    bool HasUpdate = false, HasCompleteUpdate = false;  // there is one; it is downloaded

    void StartUpdate(AppUpdateType type);  // asks the player once it is there
    void CompleteUpdate();

  protected:
    void OnCreate() override;

  private:
    Routine CheckUpdate();
    Routine Update(AppUpdateType type);
    Routine Install();
    void OnUpdateAvailable(const AppUpdate& update);
    void OnUpdateDownloaded();  // asks the player
    RoutineHandle running;
    bool offered = false;  // in this run
};
