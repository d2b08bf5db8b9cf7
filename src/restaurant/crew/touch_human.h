#pragma once
// Lets the player pick a worker up and drop him onto one of the same kind and level, which merges the two.
// Wherever else he is dropped, he is put back.
#include "platform/geometry.h"
#include "platform/world/object.h"

class Human;
class Worker;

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
    // What all others do meanwhile.
    void OnDragHuman(Human* other);
    void OnDeselectHuman();

    Worker* worker = nullptr;
    Vec2 position;  // where he was picked up
    enum { Free, Touched, Dragged } held = Free;
};
