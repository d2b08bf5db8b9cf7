#pragma once
// The restaurant is finished: what that brings, and the way to the next one.
#include "app/blocks/ui_item.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"

class UIFinishLevel : public UIView {
  public:
    SHOWS(Image, imgHouse)
    SHOWS(Text, txtLevel)
    SHOWS(UIItem, item)
    TAPS(NextLevel)

    void Show() override;

  protected:
    void Fill() override;
};
