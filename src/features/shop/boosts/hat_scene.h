#pragma once
// The crew runs through the kitchen, and the hats wait on a shelf; the sixth is a top hat.
#include "platform/screen/widgets.h"

class UIHatScene : public Widget {
  public:
    enum class State { Ready, On, Rests };
    // So many hats of this round are taken. `minutes`: how long the sixth lasts.
    void Set(State newState, int newTaken, int newMinutes);
    void Draw(Painter& painter) override;
    bool Facts = false;  // what a hat does covers the shelf

  private:
    static void DrawKitchen(Painter& painter);
    void DrawCrew(Painter& painter) const;
    void DrawShelf(Painter& painter) const;
    State state{};
    int taken = 0, minutes = 0;
};
