#pragma once
// Asks once a run for the values by which the game is tuned from outside. Until they come, and when they
// don't, the last ones hold. They are read where they are needed: see save/remote_values.h.
#include "core/mono_singleton.h"
#include "platform/world/routine.h"

class RemoteConfigService : public MonoSingleton<RemoteConfigService> {
  protected:
    void OnCreate() override;

  private:
    Routine Fetch();
};
