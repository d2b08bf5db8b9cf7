#pragma once
// What stands at a cooking spot and shows whether somebody cooks there.
#include "restaurant/floor/places.h"

class Machine : public Component {
  public:
    virtual void Set(PositionCook* newCook) { cook = newCook; }
    virtual void Idle();
    virtual void Atk();  // cooks
    virtual void Complete();
    void Unlock(bool force);  // force: as it was stored, without any show

  protected:
    PositionCook* cook = nullptr;
};

// Walks about with its spot.
class Animal : public Machine {
  public:
    void Idle() override;
    void Atk() override;
    void Move();
    void Stop();
    void SetDirection(float x);
};
