/*
 * Moves the object that carries a behaviour, by routines that go on frame by frame and by tweens.
 * Run keeps one routine in handle, so a new start or switching off ends the old one. ScaleMotion
 * strings its glides together in that routine, and isMoving makes Open and Close turn down a call
 * while one of them is under way.
 */
#include "app/blocks/behaviours.h"

#include "platform/world/time.h"

void Behaviour::Run(Routine routine) {
    handle.Kill();
    handle = Routines::StartFor(this, std::move(routine));
}

Routine AutoRotateObject::Rotate() {
    while (true) {
        co_yield NextFrame();
        Host().Turn += 200 * speed * Time::Delta();
    }
}
void AutoRotateObject::OnDisable() {
    Behaviour::OnDisable();
    Host().Turn = turn;
}

void AnimationMark::OnEnable() {
    Object* mark = &Host();
    mark->Alpha = 0;
    mark->Scale = {2.5f, 2.5f};
    Tweens::Fade(mark, 1, 0.6f).Ease(Ease::OutSine).Delay(delay);
    Tweens::Scale(mark, {1, 1}, 0.5f)
        .Ease(Ease::OutBack)
        .Delay(delay + 0.2f)
        .OnComplete({this, [mark] {
                         Tweens::Scale(mark, {1.15f, 1.15f}, 0.6f).Delay(0.6f).Loops(-1, true);
                     }});
}

void ScaleMotion::Begin() {
    arrivals = 0;
    if (typeMotion == 0) Run(Bounce(false));
    if (typeMotion == 1) Motion();
}
void ScaleMotion::OnDisable() {
    Behaviour::OnDisable();
    if (!enable && tw.Alive()) Host().Scale = finish;  // nothing brings it to full size later
    tw.Kill();
    isMoving = false;
}

void ScaleMotion::Open(Callback<> onComplete) {
    // Sets the flag and asks for its old value at once. A call that is turned down drops its
    // onComplete without calling it.
    if (std::exchange(isMoving, true)) return;
    Tweens::Kill(&Host());
    Motion(std::move(onComplete));
}
void ScaleMotion::Close(Callback<> onComplete) {
    if (std::exchange(isMoving, true)) return;
    Tweens::Kill(&Host());
    Run(Shrink(std::move(onComplete)));
}

Until ScaleMotion::Glide(Vec2 to, float seconds, Ease ease, bool realTime) {
    tw = Tweens::Scale(&Host(), to, seconds).Ease(ease);
    if (realTime) tw.RealTime();
    // A tween that is killed ends the wait just as one that finishes.
    return {[tween = tw] { return !tween.Alive(); }};
}

Routine ScaleMotion::Bounce(bool back) {
    do {
        if (back) co_await Glide(start, duration, Ease::OutSine);
        Host().Scale = start;
        co_await Glide(finish, duration, Ease::OutSine);
        back = true;
    } while (GoesOn());
}

// Grows a little too large, then to its lasting size.
Routine ScaleMotion::Pop(Callback<> onComplete) {
    Host().Scale = start;
    co_await Glide({1.1f, 1.1f}, duration, Ease::InSine, false);
    co_await Glide(finish, check == CheckType::Forever ? duration : 0.1f, Ease::OutQuad);
    isMoving = false;
    // GoesOn also counts the arrival, so call it once for each. With count 2 the first gives 1 < 2
    // and goes on, the second rests.
    const bool more = GoesOn();
    onComplete();
    if (more) Run(Bounce(true));
}

Routine ScaleMotion::Shrink(Callback<> onComplete) {
    while (true) {
        Host().Scale = finish;
        co_await Glide({1.1f, 1.1f}, 0.1f, Ease::InOutSine, false);
        co_await Glide(start, duration, Ease::OutQuad);
        isMoving = false;
        const bool more = GoesOn();
        // Emptied as it is called, so later rounds do not report again.
        std::exchange(onComplete, {})();
        if (!more) co_return;
        co_await Glide(finish, duration, Ease::OutQuad);
    }
}
