#pragma once
// The bar that measures all work: taking an order, cooking. A run that was stopped goes on where it stood,
// whoever continues it.
#include "core/timer.h"
#include "platform/drawing/visual.h"
#include "platform/screen/theme.h"
#include "restaurant/floor/records.h"

class UIProgress : public Visual {
  public:
    Vec2 Size{150, 30};
    ::Paint Paint = Theme::Green;
    bool Running() const { return tick.IsRuning(); }

    // Takes `time` seconds at speed 1; may be complete at once.
    void Set(float newTime, SpeedPtr newSpeed, Callback<> whenComplete, float newBaseSpeed = 1);
    void Set(float newBaseSpeed, float newTime);  // of the run that is under way
    void Stop();
    void Hide();
    void Complete();
    // Completes after a delay, and then does this as well.
    RoutineHandle Complete(float delay, Callback<> forceComplete);

    void Draw(Painter& painter) override;

  private:
    void Tick();
    Routine CompleteAfter(float delay);

    bool shown = false;
    float time = 1, baseSpeed = 1;
    float left = -1;  // of the time; -1: no run
    float part = 0;   // that the bar shows
    SpeedPtr speed;
    std::vector<Callback<>> complete;
    TickData tick{TimerType::Update, 0, {this, &UIProgress::Tick}};
};
