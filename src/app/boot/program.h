#pragma once
// The program's life, for main and for tests that play the whole game.
#include <functional>
#include <memory>
#include <string>

#include "platform/world/scenes.h"

namespace Program {
// Reads all content; throws one clear sentence when something is missing.
void LoadContent();
// Opens the player's progress, and the title. Restaurants are made by the folders above, which know what
// stands in them. Throws one clear sentence when the progress can't be opened.
using FindScene = std::function<std::unique_ptr<Scenes::Source>(const std::string& name)>;
void Start(FindScene restaurants);
void Stop();
}  // namespace Program
