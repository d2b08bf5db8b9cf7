#pragma once
// Lets the player drag a worker onto one of the same kind and level, which merges the two, or to where staff
// is sent away for coins. Dropped anywhere else, the worker is put back.
#include "platform/geometry.h"
#include "platform/world/object.h"

class Human;
class Worker;

// Whoever is dropped here leaves for good. A house has it where its plan names a place "Recycle".
class Recycle : public Component {
  protected:
    void OnCreate() override;
};

class TouchHuman : public Component {
  protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

  private:
    void OnSelect();
    void OnDrop(Object& target);
    void OnDropFailure();
    void Merge(Worker& target);
    void Sell();

    Worker* worker = nullptr;
    Vec2 position;  // where the worker was picked up
    enum { Free, Touched, Dragged } held = Free;
};

// What a worker does while another one is dragged: whoever can't be merged with that one steps back.
class TouchHumanHandler : public Component {
  protected:
    void OnStart() override;

  private:
    void OnDragHuman(Human* other);
    void OnDeselectHuman();

    Worker* worker = nullptr;
};
