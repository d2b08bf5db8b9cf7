#pragma once
// The roster: brings people onto the floor and knows where each kind comes in and may walk.
#include "restaurant/floor/places.h"

class Customer;

class HumanManager : public Component {
  public:
    HumanManager() { running = this; }
    static HumanManager* S() { return running; }  // of the running map

    Customer* SpawnCustomer();
    IVehicle* SpawnVehicle();
    Object* GetRandomSpawn(HumanType type) const;
    Vec2 GetRandomWalk(Vec2 start, HumanType type) const;  // near by
    bool CheckCountChat();                                 // true: one more may speak now

  private:
    inline static Ref<HumanManager> running;
};
