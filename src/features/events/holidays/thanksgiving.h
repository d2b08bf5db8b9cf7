#pragma once
// A wheel on which each prize is won once, and each turn costs more diamonds than the one before. When all
// are won it can be filled anew.
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "features/events/wheel.h"

namespace ThanksGiving {
std::vector<int> Left();  // prizes that are still to be won, by their position in the table
// Draws one of the prizes that are left. What is won hands its weight on to the others; a special only gets
// its share among the last.
int Draw();
Deal Turn(int prize);  // wins that prize
}  // namespace ThanksGiving

// The ground of the event's window: a fair in autumn.
class UIHarvestScene : public Widget {
  public:
    void Draw(Painter& painter) override;
};

class UIEventThanksGiving : public UIEvent {
  public:
    SHOWS(UIHarvestScene, scene)
    SHOWS(UIWheel, wheel)
    SHOWS(UIWheelHub, btnSpin)
    SHOWS(Text, txtLeft)
    SHOWS(Button, btnInfor)
    TAPS(Spin, Infor)

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void Mix();  // the cabins
    void Changed();
    void Reset();
    std::vector<int> cabins;  // the prize in each
};
