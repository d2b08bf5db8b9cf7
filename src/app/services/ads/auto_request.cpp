/*
 * Turns failed loads into one wait at a time, growing by powers: base 2 gives 2, 4, 8 seconds.
 */
#include "app/services/ads/auto_request.h"

#include <algorithm>
#include <cmath>

void ExponentialCooldown::Request() {
    if (!std::exchange(cooldown, true)) Routines::StartFor(this, Wait());
}

Routine ExponentialCooldown::Wait() {
    co_yield Seconds(std::pow(baseSeconds, std::min(maxRetryAttempt, ++retryAttempt)));
    cooldown = false;
    OnRequest.Raise();
}
