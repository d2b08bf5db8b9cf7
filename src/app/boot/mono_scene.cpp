/*
 * Holds on to the latest background load, so that a second can't begin before it is done and
 * Active can let it in.
 */
#include "app/boot/mono_scene.h"

namespace {
// Weak, so it doesn't keep a load alive that its owners have dropped; lock then gives null and
// Active does nothing.
std::weak_ptr<SceneLoad> held;
}

std::shared_ptr<SceneLoad> MonoScene::LoadAsync(const std::string& name) {
    auto load = held.lock();
    if ((load && !load->Done) || name == Scenes::Active()) return nullptr;
    load = Scenes::Load(name, false);
    held = load;
    return load;
}

void MonoScene::Active() {
    if (auto load = held.lock()) load->AllowActivation = true;
}

void MonoScene::Load(const std::string& name) {
    Scenes::Load(name);
}

std::string MonoScene::Restaurant(int zone, int level) {
    return "Zone" + std::to_string(zone) + "_" + std::to_string(level);
}
