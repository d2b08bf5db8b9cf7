#pragma once
// Lets the player touch a worker, and drag one onto somebody or something.
#include "restaurant/floor/touch_detection.h"

class Human;

// Put on what somebody can be dropped on; as large as its object, a person at least.
class DropTarget : public Component {
  public:
    // The one there that is nearest; never the one that is dropped.
    static DropTarget* At(Vec2 position, const Object& dropped);

  protected:
    void OnEnable() override;
    void OnDisable() override;
};

class LeanHuman : public PostPress {
  public:
    explicit LeanHuman(Human& human) : human(human) {}

    Callback<> OnSelect;       // touched
    Callback<Object&> OnDrop;  // on this target
    Callback<> OnDropFailure;  // let go anywhere else

    void EnableSelect(bool on) { select = on; }
    void EnableDrag(bool on) { drag = on; }
    void EnableDropable(bool on) { dropable = on; }
    void EnableDrop(bool on);  // others can be dropped on this one

    bool Contains(Vec2 at) const override;
    void OnPress(Vec2 at) override;
    void OnDrag(Vec2 by) override;
    void OnRelease(Vec2 at) override;
    void OnTap() override;  // was meant for what the worker hides
    bool PassesDrag() const override { return !drag; }

  private:
    Human& human;
    bool select = true, drag = false, dropable = false;
};
