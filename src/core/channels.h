#pragma once
// Channels between folders that do not know each other. What happens to the people and stations of a map is
// told on those of restaurant/floor/registries.h.
#include "core/game_event.h"
#include "core/rewards.h"

class Object;

// What the player has just got in the restaurant, and from where; the purse shows how it comes in.
inline GameEvent<CurrencyData, Object*> evtPaid, evtTipped;  // many guests pay, so not all of it is shown

inline GameEvent<int> evtOpenDish;  // the player has opened this dish's station

inline GameEvent<> evtRareEquipment;  // a rare piece came or rose

// The player leaves the restaurant for another one, for another world or for today: what still lies in it
// comes along now.
inline GameEvent<> evtLeave;
