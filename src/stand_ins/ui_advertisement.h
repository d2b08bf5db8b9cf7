#pragma once
// An ad of the game's own: a joke from the kitchen, whose answer comes halfway. Lies over everything from the
// moment it is asked for.
#include "app/screens/ui_view.h"
#include "core/timer.h"

class UIAdvertisement : public UIView {
  public:
    SHOWS(Text, txtCountdown)
    SHOWS(Image, imgJoke)
    SHOWS(Text, txtJoke, txtAnswer, txtReward)

    bool Rewards = true;   // who watches it to its end
    Callback<bool> Ended;  // true: watched to its end

    void Hide() override;

  protected:
    void OnShow() override;
    void OnDisable() override;  // gone with the restaurant: broken off

  private:
    void Tick();
    static constexpr double Length = 6;  // seconds
    double end = 0;                      // real time
    TickData tick{TimerType::RealtimeUpdate, 0, {this, &UIAdvertisement::Tick}};
};
