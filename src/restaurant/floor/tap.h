#pragma once
// Something in the world that the player taps.
#include "platform/drawing/visual.h"

class Tap : public Touchable {
  public:
    Callback<> Tapped;
    void OnTap() override { Tapped(); }

    static void On(Object& object, Callback<> tapped) {
        auto* tap = object.Get<Tap>();
        (tap ? tap : object.Add<Tap>())->Tapped = std::move(tapped);
    }
};
