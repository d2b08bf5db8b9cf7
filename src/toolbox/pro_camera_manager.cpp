/*
 * Each frame puts the camera at the weighted mean of the followed targets. Adding and removing a
 * target set how fast its weight changes; OnFrame moves the weights, drops targets that are gone
 * or faded out, and places the camera. Shake works beside this through trembling, which goes on
 * top of the steady place.
 */
#include "toolbox/pro_camera_manager.h"

#include <algorithm>

#include "platform/drawing/visual.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "toolbox/numbers.h"

void ProCameraManager::AddFollowTarget(::Object* target, float influenceH, float influenceV, float duration,
                                       float offsetX, float offsetY) {
    const bool glides = duration > 0;
    // The first target fixes the place to be drawn back to; later ones must not, as the camera may
    // have moved by then.
    if (targets.empty()) rest = Camera::Position;
    targets.push_back({.Object = target,
                       .Influence = {influenceH, influenceV},
                       .Offset = {offsetX, offsetY},
                       .Weight = glides ? 0.f : 1.f,
                       .Change = glides ? 1 / duration : 0});
}

void ProCameraManager::RemoveFollowTarget(::Object* target, float duration) {
    for (Target& one : targets)
        if (one.Object == target) one.Change = duration > 0 ? -1 / duration : -1e9f;
}

void ProCameraManager::FollowTime(::Object* target, float timeGo, float timeBack, float timeStay) {
    Routines::StartFor(this, Visit(target, timeGo, timeBack, timeStay));
}

Routine ProCameraManager::Visit(Ref<::Object> target, float timeGo, float timeBack, float timeStay) {
    // Emptying the list first makes AddFollowTarget take the present position as rest.
    const std::vector<Target> before = std::exchange(targets, {});
    AddFollowTarget(target, 1, 1, timeGo);
    co_yield Seconds(timeGo + timeStay);
    if (target) RemoveFollowTarget(target, timeBack);
    co_yield Seconds(timeBack);
    targets = before;
}

void ProCameraManager::Shake(const std::string& name) {
    auto found = Shakes.find(name);
    if (found == Shakes.end()) return;
    Tweens::Kill(this);
    Tweens::Value(this, found->second.Strength, 0, found->second.Seconds,
                  {this, [this](float strength) {
                       const Vec2 next = foundation::Rand::InUnitCircle() * strength;
                       // Puts the new offset on and takes the old one off, so offsets don't add
                       // up: from 0.3 to -0.1 moves by -0.4.
                       Camera::Position = Camera::Position + next - std::exchange(trembling, next);
                   }});
}

// The camera stands where all targets together draw it, each axis for itself; while they come or go, it is
// drawn back, too.
void ProCameraManager::OnFrame() {
    if (targets.empty()) return;
    Vec2 sum, weights;
    for (Target& one : targets) {
        one.Weight = std::clamp(one.Weight + one.Change * Time::Delta(), 0.f, 1.f);
        if (!one.Object) continue;
        const Vec2 pull = one.Influence * one.Weight;
        sum = sum + (one.Object->Position() + one.Offset) * pull;
        weights = weights + pull;
    }
    // A target that glides in may stand at 0 too, so only a falling weight counts as faded out.
    std::erase_if(targets,
                  [](const Target& one) { return !one.Object || (one.Weight <= 0 && one.Change < 0); });
    // Rest fills each axis up to a weight of 1, so the divisor never falls below 1. One target at
    // 8 with weight 0.25 and rest at 0 give 2.
    const Vec2 back{std::max(0.f, 1 - weights.x), std::max(0.f, 1 - weights.y)};
    Camera::Position = (sum + rest * back) / (weights + back) + trembling;
}
