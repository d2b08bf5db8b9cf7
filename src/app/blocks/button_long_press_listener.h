#pragma once
// A button that acts again and again while it is held, faster and faster. Put beside the Button.
#include <functional>

#include "platform/screen/widgets.h"

class ButtonLongPressListener : public Component {
  public:
    // The first time at the press itself, so a tap acts once; never while the condition says no.
    void Set(Callback<> newAction, std::function<bool()> newCondition);
    void SetTime(float shortest, float first, float less);  // seconds between, and how they shrink
    // Another action once for every so many seconds of holding.
    void Step(float seconds, Callback<> newAction, std::function<bool()> newCondition);
    bool Acted() const { return acted; }  // since it was pressed

  protected:
    void OnCreate() override;
    void OnDisable() override { handle.Kill(); }

  private:
    void Press();
    void Release() { handle.Kill(); }
    Routine Repeat();

    float shortest = 0.05f, first = 0.15f, decrease = 0.005f, timePress = 2;
    Callback<> action, actionStep;
    std::function<bool()> condition, conditionStep;
    RoutineHandle handle;
    bool acted = false;
};
