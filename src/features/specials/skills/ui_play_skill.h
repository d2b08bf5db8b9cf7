#pragma once
// A ribbon across the room that announces a skill. It holds nobody up.
#include "platform/drawing/visual.h"

class UIPlaySkill : public Visual {
  public:
    static void Show(int special, Callback<> play);
    explicit UIPlaySkill(int special) : special(special) {}
    void Draw(Painter& painter) override;
    std::string Says() const override;

  private:
    void Step(float value) { part = value; }
    int special;
    float part = 0;  // 0: comes from the left, 1: stands, 2: gone to the right
};
