#pragma once
// Badges for the next step that the player can take on his map.
#include "hud/ui_noti.h"
#include "platform/routine.h"

// Whether the next upgrade is affordable.
bool CanUpgrade();

// Stays lit once renovating was possible, and begins the lessons on it.
class UINotiRenovate : public UINoti {
  protected:
    void OnCreate() override;
    bool HasNoti() override { return renovate; }

  private:
    void OnStartGameSuccess();
    void OnChangeCurrency();
    Routine Teach();
    bool renovate = false;
};

class UINotiUpgrade : public UINoti {
  protected:
    void OnCreate() override;
    bool HasNoti() override { return Host().ActiveSelf() && CanUpgrade(); }
};
