#pragma once
#include "platform/drawing/visual.h"

// What bubbles of talk keep off: stations, the sign. Pixels around its object.
class KeptClear : public Component {
  public:
    explicit KeptClear(Rect area) : area(area) {}
    Rect OnCanvas() const;

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    Rect area;
};

// A bubble over somebody's head. It grows out of it, and knows whether it covers a face or another bubble.
class Bubble : public Visual {
  public:
    virtual Vec2 Room() const = 0;  // that it takes above its object; none: nothing is shown
    // How far something of this size must rise from there to cover none.
    static float RiseOver(Vec2 at, Vec2 size);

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
