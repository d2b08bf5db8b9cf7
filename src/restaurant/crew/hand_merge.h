#pragma once
// A hand that shows, now and then, which two could be merged.
#include "platform/drawing/visual.h"
#include "platform/world/routine.h"

class Human;
class Worker;

class HandMerge : public Component {
  protected:
    void OnCreate() override;

  private:
    void CheckMergeHand();
    Routine Show(Ref<Worker> first, Ref<Worker> second);
    void End(Human* held);
    bool scheduled = false;  // once a visit
    Ref<Object> hand;
    Ref<Worker> pair[2];  // wait while it shows them
};
