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
    handle.Kill();
    acted = 0;
    handle = Routines::StartFor(this, Repeat());
}

Routine ButtonLongPressListener::Repeat() {
    constexpr float tap = 0.35f;  // a slow finger's tap is not a hold yet
    second = first;
    while (condition && condition()) {
        iAction();
        const bool began = acted++ == 0;
        second = std::max(shortest, second - decrease);
        co_yield Seconds(began ? std::max(tap, second) : second);
    }
}
