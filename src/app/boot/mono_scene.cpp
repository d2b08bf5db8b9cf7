#include "app/boot/mono_scene.h"

#include "platform/log.h"
#include "platform/scenes.h"

namespace {
std::weak_ptr<SceneLoad> held;
}

bool MonoScene::LoadAsync(const std::string& name) {
    if (auto load = held.lock(); load && !load->AllowActivation) return true;
    if (name == Scenes::Active()) return true;
    auto load = Scenes::Load(name, false);
    if (load->Failed) Log::Error("The scene " + name + " can't be loaded.");
    held = load;
    return !load->Failed;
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
