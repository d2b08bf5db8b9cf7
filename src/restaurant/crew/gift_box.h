#pragma once
// A box on the floor with a new member of the staff in it, until the player taps it.
#include "core/enums.h"
#include "platform/drawing/visual.h"

class GiftBox : public Visual {
  public:
    void Set(HumanType newType);
    void Open();
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;
    void OnEnable() override;

  private:
    void Teach();
    HumanType type = HumanType::Staff;
};
