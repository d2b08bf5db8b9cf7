#pragma once
// A television on two legs runs through the restaurant every few minutes. Who taps it sees an ad, and gets
// what it carries.
#include "platform/drawing/painter.h"
#include "platform/world/object.h"
#include "platform/world/routine.h"

// A part of each restaurant, which sends the televisions.
class UITiviReward : public Component {
  protected:
    void OnCreate() override { Routines::StartFor(this, Send()); }

  private:
    static bool Comes();
    static std::vector<Vec2> GetWayPoints();
    Routine Send();
};
// Draws the television around its middle, 400 wide.
void DrawTelevisionSet(Painter& painter, bool asleep);

class TiviWatchAd : public Component {
  public:
    void MoveIn(std::vector<Vec2> way);  // on the canvas, from its middle

  private:
    void OnClick();
    void MoveOut();
    Ref<::Object> tivi;  // gone as soon as it leaves
};
