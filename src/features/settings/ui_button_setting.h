#pragma once
// The gear beside the currencies. Its badge shows from a lesson on until the settings were opened.
#include "app/hud/ui_noti.h"

class UIButtonSetting : public UINoti {
  protected:
    void OnCreate() override;
    bool HasNoti() override;

  private:
    void Onclick();
};
