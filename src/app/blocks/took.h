#pragma once
// Once something is taken, another thing stands in its place: a second tap right after was not meant for it.
#include "platform/world/time.h"

class Took {
  public:
    void Now() { at = Time::Real(); }
    bool Just(double seconds = 0.3) const { return Time::Real() - at < seconds; }

  private:
    double at = -1;
};
