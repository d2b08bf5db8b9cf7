#pragma once
// Values that glide: places, sizes, alphas, numbers. A tween belongs to its target and dies with it; a length
// of 0 completes at the next frame.
//
//     Tweens::Scale(panel, {1, 1}, 0.22f)
//         .From({0.8f, 0.8f})
//         .Ease(Ease::OutBack)
//         .OnComplete({this, &View::Shown});
#include <functional>
#include <memory>
#include <vector>

#include "platform/describe.h"
#include "platform/owner.h"
#include "platform/world/object.h"

ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InBack, OutBack,
     InBounce, OutBounce, OutElastic)
float Eased(Ease ease, float t);

class Tween {
  public:
    struct State;
    Tween() = default;
    explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}

    Tween& From(Vec2 start);  // at once, instead of where the target is when it begins
    Tween& From(float start);
    Tween& Ease(::Ease ease);
    Tween& Curve(std::function<float(float)> curve);
    Tween& Delay(float seconds);
    Tween& Loops(int count, bool thereAndBack = false);  // -1: endless
    Tween& RealTime();
    Tween& OnStart(Callback<> started);
    Tween& OnComplete(Callback<> completed);
    void Kill();
    void Complete();
    void Rewind();  // back to where it started, and ends it
    bool Alive() const;

  private:
    std::shared_ptr<State> state;
};

class Tweens {
  public:
    static Tween Move(Object* target, Vec2 place, float seconds);  // relative to its parent
    static Tween Scale(Object* target, Vec2 scale, float seconds);
    static Tween Turn(Object* target, float degrees, float seconds);
    static Tween Fade(Object* target, float alpha, float seconds);
    // Goes to a place in arcs of a height, counted in the target's own measure.
    static Tween Jump(Object* target, Vec2 place, float height, int count, float seconds);
    // A smooth curve through the points; reached(i) as each is passed.
    static Tween Path(Object* target, std::vector<Vec2> points, float seconds, Callback<int> reached = {});
    static Tween Shake(Object* target, float seconds, float degrees, int swings);
    static Tween Value(const Owner* owner, float from, float to, float seconds, Callback<float> set);

    static void Kill(const Owner* target);

    // Called by the frame loop alone.
    static void Frame();
    static void Clear();

  private:
    static Tween Add(const Owner* target, float seconds, Tween::State state);
};
