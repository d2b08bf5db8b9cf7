#pragma once
// The player drags the restaurant up and down. Lies below all that stands in it, as large as the screen.
#include <algorithm>

#include "core/timer.h"
#include "platform/drawing/visual.h"

class PostPress;

class ConfigCamera : public Touchable {
  public:
    ConfigCamera() { running = this; }
    static ConfigCamera* S() { return running; }  // of the running map

    Vec2 Clamp{-10, 10};  // lowest and highest place of the picture's centre

    bool IsDrag() const { return drag; }
    // Glides to that height, as far as the bounds and the player allow, and tells when it has ended.
    void MoveY(float positionY, Callback<> complete = {});

    bool Contains(Vec2) const override { return true; }
    void OnPress(Vec2) override;
    void OnDrag(Vec2 by) override;
    void OnRelease(Vec2) override { drag = false; }
    bool PassesDrag() const override { return false; }

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    void OnHold() { SetEnabled(false); }  // something in the restaurant is held: that moves, not the camera
    void OffHold() { SetEnabled(true); }
    float Within(float y) const { return std::clamp(y, Clamp.x, std::max(Clamp.x, Clamp.y)); }
    void SetY(float y) { Camera::Position = {0, Within(y)}; }
    void Arrive();
    inline static Ref<ConfigCamera> running;
    Callback<> arrived;  // set while the camera glides
    bool drag = false;
    float velocity = 0;  // units a second, for what is left of a swing
};
