#pragma once
// The portrait of a worker or of special staff, for screens.
#include "platform/screen/widget.h"
#include "restaurant/people/animation_human.h"

class Human;

class UIHuman : public Widget {
  public:
    void Set(const Human& human);
    void Set(int special);

    bool Empty() const override { return !shown; }
    Vec2 Wanted(float) override { return {220, 260}; }
    void Draw(Painter& painter) override;
    std::string Says() const override { return level; }

  private:
    PersonLook look;
    std::string level;  // of an ordinary worker
    bool shown = false;
};
