#pragma once
// An amount of some currency in the world: on a dish, or floating up from where it was paid.
#include "core/enums.h"
#include "platform/drawing/visual.h"

class Price : public Visual {
  public:
    void Set(CurrencyType newType);
    void Set(double newAmount) { amount = newAmount; }
    void Draw(Painter& painter) override;
    std::string Says() const override;

    static void Float(Vec2 at, CurrencyType type, double amount);

  private:
    std::string icon;
    double amount = 0;
    float size = 30;
    Vec2 start;  // of one that floats
};
