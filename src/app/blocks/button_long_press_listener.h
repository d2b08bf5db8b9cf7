#pragma once
// A button that acts again and again while it is held, faster and faster. Put beside the Button.
#include <functional>

#include "platform/screen/widgets.h"

class ButtonLongPressListener : public Component {
  public:
    // Acts for the first time at the press itself, so a tap acts once; never while the condition says no.
    void Set(Callback<> newAction, std::function<bool()> newCondition);
    void SetTime(float shortest, float first, float less);  // seconds between, and how they shrink
    int Acted() const { return acted; }                     // how often, since it was pressed
    void GoOn();  // the condition may hold by now: from the next frame on, if the button is still held

  protected:
    void OnCreate() override;
    void OnDisable() override { End(); }
    virtual void OnPointerDown();
    virtual void OnPointerUp() { End(); }
    virtual void iAction() { action(); }
    float second = 0.1f;  // until the next time

  private:
    Routine Repeat(bool later);
    void End();

    float shortest = 0.05f, first = 0.15f, decrease = 0.005f;
    Callback<> action;
    std::function<bool()> condition;
    RoutineHandle handle;
    int acted = 0;
    bool waits = false;  // held, but the condition said no
};
