#pragma once
// "Renovate?": where the way leads, what the player has reached here, what stays with the old house and what
// comes along.
#include "app/blocks/ui_item.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class UIFinishLevel : public UIView {
  public:
    SHOWS(HousePrint, imgHouse)
    SHOWS(HousePrint, imgNext)
    SHOWS(Text, txtLevel)
    SHOWS(FactRow, reached)
    SHOWS(Text, txtCoins)
    SHOWS(FactRow, along)
    SHOWS(Text, txtReward)
    SHOWS(UIItem, item)
    TAPS(NextLevel)

    void Show() override;

  protected:
    void Fill() override;
};
