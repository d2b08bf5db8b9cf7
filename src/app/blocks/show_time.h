#pragma once
// Seconds of a show, in real time. What a slow frame takes does not count, so that nobody misses a part.
#include <algorithm>

#include "platform/world/time.h"

class ShowTime {
  public:
    void Begin(float at = 0) { age = at; }
    void Tick() { age += std::min(Time::RealDelta(), 0.05f); }  // once a frame
    operator float() const { return age; }
    // 0 to 1: how much has passed of what begins then and takes so long.
    float Part(float from, float length) const { return std::clamp((age - from) / length, 0.f, 1.f); }

  private:
    float age = 0;
};
