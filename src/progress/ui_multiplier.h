#pragma once
// The button that raises what the restaurant earns, or how fast all work, for some minutes; each ad adds
// some. The time runs on while the game is closed. Which of the two a player has is tuned from outside.
#include "app/blocks/took.h"
#include "app/hud/ui_button.h"
#include "core/timer.h"

class UIMultiplier : public UIButton {
  public:
    void Draw(Painter& painter) override;  // how much of the longest time is left
    float Foot() const override;

  protected:
    UIMultiplier(std::string_view config, ::Stat stat);
    void OnCreate() override;
    void OnClick() override;
    bool IsMine() const;
    virtual void OnStartGameSuccess();
    bool Runs() const { return tick.IsRuning(); }

  private:
    void OnChangeStat(Stat changed);
    void Booster();

    void SetValue();
    void InitTime();
    void Tick();
    void AddStat();
    void RemoveStat();
    float Fill() const;

    const std::string_view config;  // the value that gives this button to the player
    const ::Stat raised;
    float value = 0;  // of the bonus that the next ad gives
    float stat = 0;   // of the bonus that runs; 0: none
    Took took, given;
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UIMultiplier::Tick}};
};

// Raises the profit. Calls for attention now and then.
class UIBoost : public UIMultiplier {
  public:
    UIBoost() : UIMultiplier("0", Stat::FoodProfit) {}

  protected:
    void OnStartGameSuccess() override;

  private:
    Routine Cue();
    bool CanCue() const;
};

class UISpeedUp : public UIMultiplier {
  public:
    UISpeedUp() : UIMultiplier("1", Stat::SpeedUp) {}
};
