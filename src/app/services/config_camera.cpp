/*
 * Moves the camera up and down, by drag, by its own momentum afterwards, or by a tween to a given
 * height. Arrive ends the tween and calls the waiting callback, whether the target was reached or
 * a press or a new move cut it short.
 */
#include "app/services/config_camera.h"

#include <cmath>

#include "core/observer.h"
#include "platform/screen/placing.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "tables/data_manager.h"
#include "tables/database_manager.h"

void ConfigCamera::OnCreate() {
    Camera::Reset();
    Camera::HalfHeight = DataManager::Base->ZoneB.Level().ScaleCamera;
    RegisterListener<EventID::OnPress>({this, &ConfigCamera::OnHold});
    RegisterListener<EventID::OffPress>({this, &ConfigCamera::OffHold});
}

void ConfigCamera::OnPress(Vec2) {
    drag = true;
    velocity = 0;
    Arrive();
}

void ConfigCamera::OnDrag(Vec2 by) {
    // With UnitPixels.x at 50 and a zoom of 2, a drag of 100 moves 1 unit.
    float move = by.y / UnitPixels.x / Camera::Zoom();
    SetY(Camera::Position.y + move);
    // Goes 40% of the way to the measured speed, so from 0 towards 10 it takes 4, then 6.4. The
    // lower bound prevents a division by zero.
    velocity += (move / std::max(Time::RealDelta(), 0.001f) - velocity) * 0.4f;
}

void ConfigCamera::OnFrame() {
    constexpr float halfLife = 0.12f;  // seconds
    if (std::fabs(velocity) < 0.05f) return;
    // A speed of 8 is 4 after 0.12 seconds and 2 after 0.24, whatever the frame rate. During a
    // drag it only decays, since OnDrag does the moving.
    velocity *= std::exp2(-Time::RealDelta() / halfLife);
    if (!drag) SetY(Camera::Position.y + velocity * Time::RealDelta());
}

void ConfigCamera::MoveY(float positionY, Callback<> complete) {
    constexpr float speed = 10;
    // Settles the former move first, or its callback would be overwritten uncalled.
    Arrive();
    arrived = std::move(complete);
    velocity = 0;
    float from = Camera::Position.y, to = Within(positionY);
    Tweens::Value(this, from, to, std::fabs(to - from) / speed, {this, &ConfigCamera::SetY})
        .Ease(Ease::OutSine)
        .OnComplete({this, &ConfigCamera::Arrive});
}

void ConfigCamera::Arrive() {
    Tweens::Kill(this);
    // Emptied before the call, so the callback may start another MoveY and is not called twice.
    std::exchange(arrived, {})();
}
