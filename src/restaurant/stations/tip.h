#pragma once
// A heap of tips on a table, until it is tapped.
#include "core/enums.h"
#include "platform/drawing/visual.h"

class TipPrb : public Visual {
  public:
    // Call it again with the new amount whenever it grows.
    void Set(CurrencyType newType, double newPrice, Callback<> whenCollected);
    virtual void Click();
    void Collect();  // without a tap

    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void OnCreate() override;

    virtual void Pay();
    CurrencyType type = CurrencyType::Coin;
    double price = 0;

  private:
    Callback<> collected;
};

// A tip in coins has a lesson, and shows what it was worth.
class GoldPrb : public TipPrb {
  public:
    void Click() override;

  protected:
    void Pay() override;
};

// A tip in points, which fly to their event.
class TipEventPrb : public TipPrb {};
