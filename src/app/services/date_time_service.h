#pragma once
// The game's clock, which asks a time server until one has answered. The game does not wait for the answer.
#include "core/date_time.h"
#include "platform/world/routine.h"

class DateTimeService : public TrustedClock {
  protected:
    void OnCreate() override;

  private:
    Routine Synchronize();
};
