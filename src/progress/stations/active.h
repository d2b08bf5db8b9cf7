#pragma once
// The disc that hops above a station while the player can open it or raise its level, for coins or for an ad.
#include "core/enums.h"
#include "platform/world/object.h"

class Machines;

class Active : public Component {
  public:
    void Set(Machines* newMachine);  // the station below the disc
    void Pause(bool on);             // a popup of the station is open, so nothing shows
    void Show(bool value);
    void UpdateUI();
    void RayCast();  // shows it, to be tapped through the lock of a lesson
    void OnClick();

    // Whether the next step of a station is sold for an ad: out of reach for now, but not by far.
    static bool OffersAd(const Machines& machine);

  private:
    void OnChangeCurrency(CurrencyType type);
    void LiftForLesson();

    Machines* machine = nullptr;
    Ref<Object> content;
    bool paused = false;
};
