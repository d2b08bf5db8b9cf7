#pragma once
// A station with its dish and level, or locked, with its price once the player may open it.
#include "platform/drawing/visual.h"
#include "restaurant/stations/machines.h"

class StationVisual : public Visual {
  public:
    explicit StationVisual(const Machines& station) : station(station) {}
    void Draw(Painter& painter) override;
    std::string Says() const override;  // the level or the price

  private:
    bool Open() const;
    const Machines& station;
};
