/*
 * One coroutine does the work: a press starts it, every round acts and then sleeps a little less,
 * and a release kills it. If the condition fails, it ends and sets a mark by which GoOn may start
 * it anew.
 */
#include "app/blocks/button_long_press_listener.h"

void ButtonLongPressListener::OnCreate() {
    auto* button = Host().Get<Button>();
    button->OnPress = {this, &ButtonLongPressListener::OnPointerDown};
    button->OnRelease = {this, &ButtonLongPressListener::OnPointerUp};
}

void ButtonLongPressListener::Set(Callback<> newAction, std::function<bool()> newCondition) {
    action = std::move(newAction);
    condition = std::move(newCondition);
}

void ButtonLongPressListener::SetTime(float newShortest, float newFirst, float less) {
    shortest = newShortest;
    first = newFirst;
    decrease = less;
}

void ButtonLongPressListener::OnPointerDown() {
    End();
    acted = 0;
    handle = Routines::StartFor(this, Repeat(false));
}

void ButtonLongPressListener::GoOn() {
    // Clearing the mark as it is read lets two calls start only one loop.
    if (std::exchange(waits, false)) handle = Routines::StartFor(this, Repeat(true));
}

void ButtonLongPressListener::End() {
    handle.Kill();
    waits = false;
}

Routine ButtonLongPressListener::Repeat(bool later) {
    constexpr float tap = 0.35f;  // a slow finger's tap is not a hold yet
    second = first;
    if (later) co_yield NextFrame();
    while (condition && condition()) {
        iAction();
        const bool began = acted++ == 0;
        // With the defaults the waits are 0.35, 0.14, 0.135 and so on, never under 0.05.
        second = std::max(shortest, second - decrease);
        co_yield Seconds(began ? std::max(tap, second) : second);
    }
    waits = true;
}
