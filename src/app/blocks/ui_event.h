#pragma once
// The base of an event's window: it tells how long the event lasts, and closes when it is over.
#include "app/blocks/countdown.h"
#include "app/screens/ui_view.h"
#include "core/date_time.h"

class UIEvent : public UIView {
  public:
    SHOWS(UICountdown, txtTime)

  protected:
    void SetTime(DateTime ends) { txtTime->Run(ends, {this, &UIEvent::Hide}); }
};

// For windows without a countdown: closes them when their event ends. The next event begins only while no
// window is open. Set in Fill.
class ClosingTime {
  public:
    void Set(UIView& view, DateTime ends) {
        closing.Kill();
        closing = Routines::StartFor(&view, Close(&view, ends), Segment::Real);
    }

  private:
    static Routine Close(Ref<UIView> view, DateTime ends) {
        co_await Until{[ends] { return ends <= DateTimeStatic::UtcNow(); }};
        view->Hide();
    }
    RoutineHandle closing;
};
