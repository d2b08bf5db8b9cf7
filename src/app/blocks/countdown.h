#pragma once
// The time that is left until a moment, in its pill. The pill vanishes when the moment has come, and is not
// there when there is nothing to wait for:
//
//     txtTime->Run(Ready() ? DateTime{} : record.LastOpenTime, {this, &UIWaterSupplyStation::Fill});
#include "core/timer.h"
#include "platform/datetime.h"
#include "platform/screen/widgets.h"

class UICountdown : public Text {
  public:
    UICountdown() { As = ::Sort::Countdown; }
    void Run(DateTime newEnd, Callback<> newOver = {});  // `over` is told once
    void RunDay(bool more = true);                       // until tomorrow, if there is more then
    std::string Phrase;  // a term that says what comes in {0}; none: just the time
    bool Over() const { return !tick.IsRuning(); }

  private:
    void Tick();
    DateTime end;
    Callback<> over;
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UICountdown::Tick}};
};
