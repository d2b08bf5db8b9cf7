#pragma once
// A bubble over somebody's head. It grows out of it, and knows whether it covers a face or another bubble.
#include "platform/drawing/visual.h"

class Bubble : public Visual {
  public:
    virtual Vec2 Room() const = 0;  // that it takes above its object; none: nothing is shown

  protected:
    void Enabling() override;
    void Disabled() override;
    void Grow();         // from now on
    float Size() const;  // just now
    bool Covers() const;

  private:
    Rect Area() const;
    double since = 0;
};
