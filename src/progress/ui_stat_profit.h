#pragma once
// How many times its price a dish brings just now, beside the currencies. Seen only while that is more than
// once. A tap tells which bonuses add to it.
#include "core/enums.h"
#include "platform/drawing/visual.h"

class UIStatProfit : public Visual {
  public:
    void Draw(Painter& painter) override;
    std::string Says() const override { return Text(); }
    static std::string Text(float part = 1);  // "x2"; empty: nothing is shown. Less than 1: it counts up

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    void OnChangeStat(Stat stat);
    void ShowPopupTotalProfit();
};
