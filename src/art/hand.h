#pragma once
// The hand that shows where to tap.
#include "core/enums.h"
#include "platform/drawing/visual.h"

// Its finger ends at its object's place.
class UIHand : public Visual {
  public:
    void Set(HandType type) { how = type; }
    void Draw(Painter& painter) override;

  private:
    HandType how = HandType::Click;
};
// A hand among those who walk about.
class ObjHand : public UIHand {};
