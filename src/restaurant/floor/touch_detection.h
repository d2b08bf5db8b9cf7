#pragma once
// Answers the player's finger, wherever it touches.
#include "platform/drawing/visual.h"

// Sparkles where the player taps.
class TouchDetection : public Component {
  protected:
    void OnStart() override;

  private:
    void OnTouch(Vec2 canvas);
};

// Tells all while it is held: the camera stands still meanwhile.
class PostPress : public Touchable {
  public:
    void OnPress(Vec2) override;
    void OnRelease(Vec2) override;
};
