#pragma once
// A table with what lies on it, and the chairs behind it. Until it is bought, something else keeps its place.
#include "platform/drawing/visual.h"
#include "restaurant/floor/places.h"

struct SceneLook;

// What stands at a place for guests, the `number`th of its restaurant.
class PlaceVisual : public Visual {
  public:
    PlaceVisual(const PositionDinner& table, const SceneLook& look, int number)
        : table(table), look(look), number(static_cast<size_t>(number)) {}

  protected:
    const PositionDinner& table;
    const SceneLook& look;
    const size_t number;
};

class TableVisual : public PlaceVisual {
  public:
    static constexpr float Height = 89;  // of its top, above its feet

    using PlaceVisual::PlaceVisual;
    void Draw(Painter& painter) override;

  private:
    float Rattle(float phase) const;
};

class ChairsVisual : public PlaceVisual {
  public:
    using PlaceVisual::PlaceVisual;
    void Draw(Painter& painter) override;
};
