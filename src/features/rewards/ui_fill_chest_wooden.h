#pragma once
// The level of the wooden chest, which rises as they are opened.
#include "platform/screen/widgets.h"

class UIFillChestWooden : public Panel {
  public:
    SHOWS(Text, txtLevel)
    SHOWS(ProgressBar, fill)
    SHOWS(Button, btnInfor)
    TAPS(ShowPopupInfor)

    void Set();
    void Draw(Painter& painter) override;
};
