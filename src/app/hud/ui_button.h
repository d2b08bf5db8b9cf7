#pragma once
// The buttons of the main screen that open a feature. Each stands on its button's object and decides for
// itself when it shows; it is stored switched on, so that it hears of its moment, and hides itself.
#include <vector>

#include "platform/world/object.h"

class UIButton : public Component {
  public:
    Object& Pos() const { return Host(); }  // where what belongs to the feature flies to
    bool ActiveSelf() const { return Host().ActiveSelf(); }

  protected:
    void OnCreate() override;  // overriding ones call it
    virtual void OnClick() = 0;
    void ShowHand();  // appears, with the hand of a lesson on it
};

// One that lessons introduce: it appears with them, and stays once `known` is done. The first station of the
// map comes before it.
class UILessonButton : public UIButton {
  protected:
    UILessonButton(int known, std::vector<int> lessons) : known(known), lessons(std::move(lessons)) {}
    void OnCreate() override;
    void OnClick() override;
    virtual void Open() = 0;

  private:
    void OnStartGameSuccess();
    void OnOpenDish(int dish);
    int known;
    std::vector<int> lessons;
};
