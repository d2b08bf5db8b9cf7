/*
 * The window for a closed station, a thin layer over StationPopup: it supplies the picture, the
 * two buttons and what a purchase or a finished ad brings.
 */
#pragma once
// Sells a station that is still closed.
#include "core/lessons.h"
#include "progress/stations/station_popup.h"

class UIUnlock : public StationPopup {
  public:
    UIUnlock() : StationPopup(Lesson::OpenStation, 2) {}

    SHOWS(Image, imgIcon)
    SHOWS(Text, txtName)
    SHOWS(Button, btnUnlock, btnAd)
    TAPS(Unlock, UnlockWithAd)

  protected:
    void OnCreate() override;
    void Fill() override;
    void UpdateFace() override;
    Button& Buy() const override { return *btnUnlock; }
    void Earned(Machines& station) override;
};
