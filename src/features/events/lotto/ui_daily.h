/*
 * Declares the popup of daily gifts and its rows. A row keeps nothing but its position and looks
 * up gifts and progress when it is drawn or tapped, so a change in the save needs no copy in the
 * rows.
 */
#pragma once
// A gift a day while the fair is in town.
#include "app/blocks/countdown.h"
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "core/rewards.h"

class UIDailyItem : public Cell<int> {
  public:
    TAPS(OnClick)

    void Set(const int& newDay) override { day = newDay; }
    Vec2 Wanted(float width) override { return {width, 236}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    const std::vector<LootData>& Gifts() const;
    int day = 0;  // from 0
};

class UIDaily : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UICountdown, txtTime)  // until the next gift
    SHOWS(Rows<UIDailyItem>, group)
    SHOWS(Button, btnClaim)
    TAPS(TakeSuccess)

  protected:
    void Init() override;
    void Fill() override;

  private:
    // Set at every Fill from the end time of the lotto event.
    ClosingTime closing;
};
