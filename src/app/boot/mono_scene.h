#pragma once
// Changes from one scene to the next: the new one is read behind a loading screen, and activated when that
// says so.
#include <memory>
#include <string>

#include "platform/world/scenes.h"

namespace MonoScene {
// Null, and ignored, while another is held and for the scene that runs.
std::shared_ptr<SceneLoad> LoadAsync(const std::string& name);
void Active();                       // lets a held one come
void Load(const std::string& name);  // at once
std::string Restaurant(int zone, int level);
}  // namespace MonoScene
