#pragma once
// The button that raises what the restaurant earns, or how fast all work, for some minutes; each ad adds to
// them. Its time goes on while the game is closed.
#include "app/blocks/took.h"
#include "app/hud/ui_button.h"
#include "core/timer.h"

class UIMultiplier : public UIButton {
  public:
    UIMultiplier();
    void Draw(Painter& painter) override;  // how much of the time that can wait
    float Foot() const override;

  protected:
    void OnCreate() override;
    void OnClick() override;

  private:
    void OnStartGameSuccess();
    void OnChangeStat(Stat changed);
    void Booster();

    void SetValue();
    void InitTime();
    void Tick();
    void AddStat();
    void RemoveStat();
    float Fill() const;

    Routine Cue();  // calls for attention now and then
    bool CanCue() const;

    float value = 0;  // of the bonus to give
    float stat = 0;   // of the one that is given; 0: none
    Took took, given;
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UIMultiplier::Tick}};
};
