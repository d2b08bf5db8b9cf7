#pragma once
// A hand that shows which two could be merged: now and then, and whenever the player asks.
#include "platform/drawing/visual.h"
#include "platform/world/routine.h"

class Human;
class Worker;

class HandMerge : public Component {
  public:
    // Shows two at once; or, where nobody may rise yet, what must be opened first. False: no two are alike.
    bool Explain();

  protected:
    void OnCreate() override;

  private:
    void CheckMergeHand();
    Routine Hint(Ref<Worker> first, Ref<Worker> second);
    void Point(Ref<Worker> first, Ref<Worker> second);
    Routine Show(Ref<Worker> first, Ref<Worker> second);
    void End(Human* held);
    bool scheduled = false;  // once a visit
    RoutineHandle showing;
    Ref<Object> hand;
    Ref<Worker> pair[2];  // wait while it shows them
};
