#pragma once
// A star for a milestone. Each row of them has colours of its own.
#include "platform/screen/widgets.h"

class UIStar : public Image {
  public:
    void Set(int newMilestone) { milestone = newMilestone; }
    void Set(bool active);
    void SetStarSpecial(bool active = false, int mile = 0);

  private:
    int milestone = 1;
};
