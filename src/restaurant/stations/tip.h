#pragma once
// A heap of tips on a table, until it is tapped.
#include "core/enums.h"
#include "platform/drawing/visual.h"

class TipPrb : public Visual {
  public:
    // Again with the new amount whenever it grows.
    void Set(CurrencyType newType, double newPrice, Callback<> whenCollected);
    void Click();
    void Collect();  // without a tap

    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void OnCreate() override;

  private:
    void Pay();
    CurrencyType type = CurrencyType::Coin;
    double price = 0;
    Callback<> collected;
};
