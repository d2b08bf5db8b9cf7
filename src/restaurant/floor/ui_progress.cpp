/*
 * Counts work down on a tick and calls back at the end. Set starts or resumes a run, Stop and Hide
 * halt it and drop its callbacks.
 */
#include "restaurant/floor/ui_progress.h"

#include "platform/world/time.h"

void UIProgress::Set(float newTime, SpeedPtr newSpeed, Callback<> whenComplete, float newBaseSpeed) {
    time = newTime;
    baseSpeed = newBaseSpeed;
    speed = std::move(newSpeed);
    complete = {std::move(whenComplete)};
    // Stop leaves the rest in left and Complete makes it negative: a run halted with 3 seconds to
    // go resumes at 3.
    if (left < 0) left = time;
    // It may be done at once, and then somebody hides it.
    shown = true;
    tick.RegisterTick();
}

void UIProgress::Set(float newBaseSpeed, float newTime) {
    baseSpeed = newBaseSpeed;
    time = newTime;
}

void UIProgress::Tick() {
    part = time > 0 ? 1 - left / time : 1;
    if (speed->Running) left -= speed->Value * Time::Delta() * baseSpeed;
    if (left <= 0) Complete();
}

void UIProgress::Stop() {
    tick.RemoveTick();
    complete.clear();
}

void UIProgress::Hide() {
    Stop();
    shown = false;
}

void UIProgress::Complete() {
    left = -1;
    tick.RemoveTick();
    // The list is emptied before the calls, so a callback may Set the next run without losing that
    // run's own callback.
    for (const Callback<>& done : std::exchange(complete, {})) done.Try();
}

RoutineHandle UIProgress::Complete(float delay, Callback<> forceComplete) {
    complete.push_back(std::move(forceComplete));
    return Routines::StartFor(this, CompleteAfter(delay));
}

Routine UIProgress::CompleteAfter(float delay) {
    co_yield Seconds(delay);
    Complete();
}

void UIProgress::Draw(Painter& painter) {
    if (shown) Theme::FillBar(painter, {0, 0}, Size, part, Paint, Theme::Ink);
}
