#pragma once
// Badges for the next step that the player can take in the restaurant.
#include "app/hud/ui_noti.h"
#include "core/enums.h"

// Whether the next upgrade is affordable.
bool CanUpgrade();

// Stays lit once renovating was possible.
class UINotiRenovate : public UINoti {
  protected:
    void OnCreate() override;
    bool HasNoti() override;

  private:
    void OnChangeCurrency(CurrencyType type);
    bool renovate = false;
};

class UINotiUpgrade : public UINoti {
  public:
    UINotiUpgrade();
};
