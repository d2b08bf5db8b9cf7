#pragma once
// Channels between folders that do not know each other. What happens to the people and stations of a map is
// told on those of restaurant/floor/registries.h.
#include "core/game_event.h"

inline GameEvent<int> evtOpenDish;  // the player has opened this dish's station
