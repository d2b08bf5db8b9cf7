#pragma once
// The guest who comes by car. Cars drive along a lane of stops and order where they come to stand. When one
// leaves, those behind it move up; whoever is served there goes on at the new stop. They leave from the
// foremost one.
#include "restaurant/people/guest.h"

class Vehicle : public Guest {
  public:
    Vehicle() : Guest(HumanType::Car) {}
    using Component::StartOrder;
    void StartOrder(PositionDinnerOrder* entry);
    void ChangeVehicle();  // its look after a turn

    PositionDinner* Dinner() const override { return stop; }
    void Run() override;
    void InitData(const InitHumanData& init) override;
    void ForceDestroy() override;

  protected:
    void OnCreate() override;
    bool Tips(double chance) const override;
    void Served() override;

  private:
    void OnTriggerSpawnVehicle();
    void OnTriggerSpawnVehicleLane2();
    void OnTriggerTurnVehicle();
    Routine Turn();
    void Next(PositionDinnerOrder* to);  // drives up to it
    void Release();                      // the stop it holds
    void CheckMove();
    void MoveToDoor();

    PositionDinnerOrder* stop = nullptr;
    Object* complete = nullptr;  // shows that all is paid
    int color = 0;
    RoutineHandle turning;
};
