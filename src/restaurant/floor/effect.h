#pragma once
// Sparkles, steam and the like at a place of the restaurant, over all that stands there. They go by
// themselves.
#include "platform/drawing/particles.h"

void ShowEffect(Vec2 at, ParticleRule rule);
void ShowGlint(Vec2 at);  // for what happens all the time
