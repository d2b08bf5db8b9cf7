/*
 * Declares two popups and the cells of the second. The water window ties its buttons to their
 * callbacks in Init and refreshes what it shows in Fill. The road window turns the flavour it was
 * asked for into a list of RoadStep values, and each cell keeps a copy of its step to draw from.
 */
#pragma once
// Windows of the merge board: more water, and what a flavour becomes.
#include "app/blocks/countdown.h"
#include "app/blocks/price_button.h"
#include "app/screens/requests/board.h"
#include "app/screens/ui_view.h"

class UIWaterSupplyStation : public UIView, public IPopup {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, valueWater)
    SHOWS(UICountdown, txtTime)  // until the next ad
    SHOWS(PriceButton, btnAsk, btnTake)
    TAPS(Ask)

  protected:
    void Init() override;
    void Fill() override;

  private:
    void Rewards();  // for an ad
    void AddWater();
    void Taken();
};

struct RoadStep {
    DishCreativeType Flavour;
    int Level;  // 5: the essence
};
class UIItemRoad : public Cell<RoadStep> {
  public:
    void Set(const RoadStep& newStep) override { step = newStep; }
    Vec2 Wanted(float width) override { return {width, 230}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    // Levels count from 0, the shown number from 1: the essence at level 5 reads 6. Draw writes
    // this same text into the corner.
    std::string Says() const override { return std::to_string(step.Level + 1); }

  private:
    RoadStep step{};
};

class UIRoad : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Rows<UIItemRoad>, list)
    Request<UIRoad> Asked;

  protected:
    void Fill() override;
};
