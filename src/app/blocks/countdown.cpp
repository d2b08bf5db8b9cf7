#include "app/blocks/countdown.h"

#include "core/date_time.h"
#include "core/math_extension.h"

void UICountdown::Run(DateTime newEnd, Callback<> newOver) {
    end = newEnd;
    over = std::move(newOver);
    SetActive(true);
    tick.RegisterTick();
}

void UICountdown::Tick() {
    const TimeSpan left = end - DateTimeStatic::UtcNow();
    if (left > TimeSpan{}) {
        // Nobody counts the seconds of a day.
        const bool clock = Phrase.empty() && left.Ticks < TimeSpan::Day;
        const std::string text = clock ? MathExtension::ShowTime(left) : MathExtension::ShowLess(left);
        return Set(Phrase.empty() ? text : Terms::Translate(Phrase, {text}));
    }
    tick.RemoveTick();
    SetActive(false);
    std::exchange(over, {})();
}
