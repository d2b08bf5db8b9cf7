#pragma once
// A station with its dish and level; before it is bought it stands under a cloth, with its price once the
// player may open it.
#include "platform/drawing/visual.h"
#include "restaurant/stations/machines.h"

class StationVisual : public Visual {
  public:
    static constexpr float Height = 137;  // of its worktop, above its feet

    explicit StationVisual(const Machines& station) : station(station) {}
    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;
    std::string Says() const override;  // the level or the price

  protected:
    void OnCreate() override;

  private:
    friend class StationLabel;
    bool Open() const;
    void DrawLabel(Painter& painter) const;
    void DrawCloth(Painter& painter, float up) const;
    const std::string& Glyph() const;

    const Machines& station;
};
