#pragma once
// Frost over the picture while the skill of the snowman runs. It comes and goes slowly, and hears nothing
// meanwhile.
#include "platform/drawing/visual.h"

class UIIce : public Visual {
  public:
    void Enable();
    void Disable();
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    void OnPlaySkill(int special);
    void OnStopSkill(int special);
    float Age() const;  // of the last change, in lengths of one
    bool frozen = false;
    double since = -1e9;
};
