#pragma once
// The first sight of a new restaurant. When it closes the player gets what finishing the last one brought.
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class UIWelcomeLevel : public UIView {
  public:
    SHOWS(Image, imgHouse)
    SHOWS(Text, txtLevel)
    SHOWS(DishRow, dishs)
    TAPS(Open)

    void Show(std::any obj = {}) override;
    void Hide() override;

  private:
    void GiveDue();
};
