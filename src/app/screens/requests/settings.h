#pragma once
// What the game asks the player.
#include "app/screens/requests/request.h"

// Stays away while no new version is there to be installed.
template <>
struct Request<class UIUpdate> {};
