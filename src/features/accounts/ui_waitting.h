#pragma once
#include "app/screens/requests/accounts.h"
#include "app/screens/ui_view.h"

class UIWaitting : public UIView {
  public:
    SHOWS(Image, progress)

    void Back() override {}  // only the answer ends it

  protected:
    void Init() override;
};
