#pragma once
#include "app/screens/requests/accounts.h"
#include "app/screens/ui_view.h"
#include "core/timer.h"

class UIWaitting : public UIView {
  public:
    SHOWS(Image, progress)

    void Show() override;
    void Hide() override;
    void Back() override {}  // only the answer ends it

  private:
    void Tick();
    TickData tick{TimerType::RealtimeUpdate, 0, {this, &UIWaitting::Tick}};
};
