#pragma once
// How many of a kind of staff there are, and how many can be: while one is dragged, and when one was hired.
#include "core/enums.h"
#include "platform/screen/widgets.h"

class Human;

class UIConfig : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtCount)

    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    void OnDragHuman(Human* human);
    void OnBuyHumanSuccess(HumanType type);
    void Hide();
    void Fill(HumanType type);
    Routine HideLater();
    RoutineHandle handle;
};
