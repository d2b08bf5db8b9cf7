#pragma once
// What the window of the fair is painted with.
#include "platform/screen/widgets.h"

// The window's ground: a fairground at night.
class UILottoScene : public Widget {
  public:
    void Draw(Painter& painter) override;
    bool Sights = true;  // lists would hide half of them
};

// A lamp for each turn until the next level, whose gift waits at their end. A lion with a hammer stands by.
class UILottoProgress : public Widget {
  public:
    Callback<> OnTap;
    void Set(int newLevel, int newCount);
    void Strike();  // all lamps are lit: the lid springs open
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2) override { OnTap(); }

  private:
    void DrawLion(Painter& painter) const;
    bool Top() const;  // there is no other level
    int level = 0, count = 0;
    double struck = -9;  // real time
};
