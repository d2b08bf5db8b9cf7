#pragma once
// A station of the restaurant: makes one dish, has a level and one cooking spot or more.
#include "restaurant/floor/places.h"

class MachineSave;

class Machines : public Component {
  public:
    MachineData Data;  // its dish is set by the scene
    std::vector<PositionCook*> Cooks;

    void Set();
    virtual void Unlock(bool force);
    void Upgrade(bool force);
    bool IsMaxLevel() const;
    void OnClick();
    MachineSave* Save() const { return save; }

  protected:
    MachineSave* save = nullptr;
};

// Its cooking spots wander around it.
class MachinesF : public Machines {
  public:
    Vec2 GetRandomPosition() const;
};
