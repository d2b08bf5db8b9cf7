#pragma once
// The restaurant is finished: what that brings, and the way to the next one.
#include "app/views/ui_item.h"
#include "app/views/ui_view.h"

class UIFinishLevel : public UIView {
  public:
    SHOWS(Image, imgHouse)
    SHOWS(Text, txtLevel)
    SHOWS(UIItem, item)
    TAPS(NextLevel)

    void Show(std::any obj = {}) override;
};
