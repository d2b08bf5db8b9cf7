#pragma once
// The button that raises what the restaurant earns, or how fast all work, for some minutes; each ad adds to
// them. Its time goes on while the game is closed.
#include "core/timer.h"
#include "platform/drawing/visual.h"

class Button;

class UIMultiplier : public Visual {
  public:
    void Draw(Painter& painter) override;  // how much of the time that can wait

  protected:
    void OnCreate() override;

  private:
    struct Variant;
    void OnStartGameSuccess();
    void OnChangeStat(Stat changed);
    void Introduce();  // the lesson
    void Click();
    void Booster();

    void SetValue();
    void InitTime();
    void Tick();
    void AddStat();
    void RemoveStat();
    float Fill() const;

    Routine Cue();
    bool CanCue() const;

    const Variant* variant = nullptr;
    Button* button = nullptr;
    float value = 0;  // of the bonus to give
    float stat = 0;   // of the one that is given; 0: none
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UIMultiplier::Tick}};
};
