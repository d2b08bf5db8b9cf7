#pragma once
// The buttons that lead to upgrades and to the next restaurant.
#include "app/hud/ui_button.h"
#include "core/lessons.h"
#include "platform/world/routine.h"

class UIButtonUpgrade : public UILessonButton {
  public:
    UIButtonUpgrade() : UILessonButton(Lesson::BuyUpgrade, {Lesson::BuyUpgrade, Lesson::RenovateA}) {}

  protected:
    void OnCreate() override;
    void Open() override;

  private:
    void CheckTutUpgrades();
    Routine CheckSoon();
};

class UIButtonOpenRenovate : public UILessonButton {
  public:
    UIButtonOpenRenovate() : UILessonButton(Lesson::RenovateB, {Lesson::Renovate}) {}

  protected:
    void Open() override;
};
