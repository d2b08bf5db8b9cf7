#pragma once
// Confetti and the like on a screen: once, also while the game stands still. The effect removes itself.
#include "platform/drawing/particles.h"

void Burst(Object& on, ParticleRule rule = ParticleRule::Confetti(), Vec2 at = {});
