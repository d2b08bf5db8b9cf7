#pragma once
// The game's clock, which asks a time server until one has answered. Nobody waits for it.
#include "core/date_time.h"
#include "platform/world/routine.h"

class DateTimeService : public TrustedClock {
  protected:
    void OnCreate() override;

  private:
    Routine Synchronize();
};
