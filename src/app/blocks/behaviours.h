#pragma once
// What an object does by itself as long as it carries one of these. Each ends when its object is switched off
// and starts afresh when it comes back; a second start replaces the first.
#include "platform/world/object.h"
#include "platform/world/routine.h"
#include "platform/world/tween.h"

class Behaviour : public Component {
  public:
    bool enable = true;  // begins by itself

  protected:
    virtual void Begin() {}
    void OnEnable() override {
        if (enable) Begin();
    }
    void OnDisable() override { handle.Kill(); }
    void Run(Routine routine);
    RoutineHandle handle;
};

class AutoRotateObject : public Behaviour {
  public:
    void Set(float newSpeed) { speed = newSpeed; }  // 1: 200 degrees a second

  protected:
    void OnCreate() override { turn = Host().Turn; }
    void Begin() override { Run(Rotate()); }
    void OnDisable() override;

  private:
    Routine Rotate();
    float speed = 10, turn = 0;
};

// A mark that is stamped on, then beats.
class AnimationMark : public Component {
  public:
    float delay = 1;

  protected:
    void OnEnable() override;
    void OnDisable() override { Tweens::Kill(&Host()); }
};

// Pops up, shrinks away, or bounces between the two.
class ScaleMotion : public Behaviour {
  public:
    enum class CheckType { Time, Forever };
    CheckType check = CheckType::Time;
    int typeMotion = 0;  // when it is enabled: 0 bounces, 1 pops up
    int count = 1;       // how often it arrives until it rests
    Vec2 start{0, 0}, finish{1, 1};
    float duration = 0.25f;

    ScaleMotion() = default;
    // The object rests until it is told to move.
    ScaleMotion(Vec2 start, float duration) : start(start), duration(duration) { enable = false; }
    bool IsMoving() const { return isMoving; }
    // Neither interrupts the other.
    void Open(Callback<> onComplete = {});
    void Close(Callback<> onComplete = {});
    void Motion(Callback<> onComplete = {}) { Run(Pop(std::move(onComplete))); }

  protected:
    void Begin() override;
    void OnDisable() override;

  private:
    bool GoesOn() { return ++arrivals < count || check == CheckType::Forever; }
    Until Glide(Vec2 to, float seconds, Ease ease, bool realTime = true);
    Routine Bounce(bool back);
    Routine Pop(Callback<> onComplete);
    Routine Shrink(Callback<> onComplete);
    Tween tw;
    int arrivals = 0;
    bool isMoving = false;
};
