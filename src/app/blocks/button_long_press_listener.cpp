#include "app/blocks/button_long_press_listener.h"

void ButtonLongPressListener::OnCreate() {
    auto* button = Host().Get<Button>();
    button->OnPress = {this, &ButtonLongPressListener::Press};
    button->OnRelease = {this, &ButtonLongPressListener::Release};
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

void ButtonLongPressListener::Step(float seconds, Callback<> newAction, std::function<bool()> newCondition) {
    timePress = seconds;
    actionStep = std::move(newAction);
    conditionStep = std::move(newCondition);
}

void ButtonLongPressListener::Press() {
    handle.Kill();
    acted = false;
    handle = Routines::StartFor(this, Repeat());
}

Routine ButtonLongPressListener::Repeat() {
    constexpr float tap = 0.35f;  // a slow finger's tap is not a hold yet
    float second = first, held = 0;
    while (condition && condition()) {
        action();
        const bool began = !std::exchange(acted, true);
        held += second;
        if (held >= timePress) {
            held = 0;
            if (conditionStep && conditionStep()) actionStep();
        }
        second = std::max(shortest, second - decrease);
        co_yield Seconds(began ? std::max(tap, second) : second);
    }
}
