#pragma once
// The first sight of a new restaurant. Opening its doors pays the player for finishing the last one.
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class MainGameScene;
class Reveal;

class UIWelcomeLevel : public UIView {
  public:
    static void CheckWellcome(MainGameScene& scene);  // opens it when the player is new here
    SHOWS(FactRow, along)
    TAPS(Open)

    void Hide() override;
    void Back() override;  // shows all of the opening first

  protected:
    void OnCreate() override;
    void OnFrame() override;
    void Fill() override;
    void OnShow() override;

  private:
    void Skip();
    void Offer(bool on);  // what the player brings along, and the button
    void GiveDue();
    Routine Leave();
    bool leaving = false;
    Ref<Reveal> reveal;
};
