#pragma once
// Tells a social network each time the game starts.
#include "core/mono_singleton.h"
#include "platform/world/routine.h"

class FacebookManager : public MonoSingleton<FacebookManager> {
  protected:
    void OnStart() override;

  private:
    Routine Activate();
};
