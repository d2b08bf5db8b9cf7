#pragma once
// The piggy bank in the list of upgrades: each upgrade puts some diamonds into it. A tap shows its price.
#include "platform/screen/widgets.h"

class UIPiggyUpgrades : public Panel {
  public:
    SHOWS(ProgressBar, progress)
    TAPS(OnClick)

    void Look();
    void Put(double diamonds);

  protected:
    void OnCreate() override;

  private:
    void Landed();
    double coming = 0;  // diamonds on their way to the bank
};
