#pragma once
// Lets the player rate the game on its page in the store.
#include "app/services/links.h"
#include "platform/devices/display.h"

namespace RateManager {
inline void OpenStoreReview() {
    Display::OpenLink(Links::Get().Store);
}
}  // namespace RateManager
