/*
 * Shows the time left until a moment, refreshed by a tick that runs only while there is something
 * to wait for.
 */
#include "app/blocks/countdown.h"

#include "core/date_time.h"
#include "core/math_extension.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"

void UICountdown::Run(DateTime newEnd, Callback<> newOver) {
    end = newEnd;
    over = std::move(newOver);
    SetActive(end.Set());
    end.Set() ? tick.RegisterTick() : tick.RemoveTick();
}

void UICountdown::RunDay(bool more) {
    Phrase = "Refresh after:";
    Run(more ? DataManager::Save->General.NextDayTime : DateTime{});
}

void UICountdown::Tick() {
    const TimeSpan left = end - DateTimeStatic::UtcNow();
    if (left > TimeSpan{}) {
        if (Phrase.empty()) return Set(MathExtension::ShowLeft(left));
        return Set(Terms::Translate(Phrase, {MathExtension::ShowLess(left)}));
    }
    tick.RemoveTick();
    SetActive(false);
    // The callback is taken out before it is called, so it can call Run with a new one without
    // losing that.
    std::exchange(over, {})();
}
