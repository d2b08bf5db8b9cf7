#pragma once
// The first sight of a new restaurant. When it closes the player gets what finishing the last one brought.
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class MainGameScene;

class UIWelcomeLevel : public UIView {
  public:
    static void CheckWellcome(MainGameScene& scene);  // opens it when the player is new here
    SHOWS(Image, imgHouse)
    SHOWS(Text, txtLevel)
    SHOWS(DishRow, dishs)
    TAPS(Open)

    void Show() override;
    void Hide() override;

  protected:
    void Fill() override;

  private:
    void GiveDue();
};
