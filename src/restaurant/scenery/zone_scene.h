#pragma once
// The restaurants' scenes "Zone{zone}_{level}". Each is built from its table rows: a station for every dish,
// a counter where waiters and chefs work, and as many seats as the map can ever open.
#include "platform/world/scenes.h"

namespace ZoneScene {
// Once, when the program starts: reads how the restaurants look, and offers what is made again and again in
// them. Throws one clear sentence when a file is missing or damaged.
void Load();
// Null when there is no such scene. The map is that on which the player is when it is built.
std::unique_ptr<Scenes::Source> Find(const std::string& name);
}  // namespace ZoneScene
