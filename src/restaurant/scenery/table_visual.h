#pragma once
// A table with what lies on it, and the chairs behind it. Until it is bought, something else keeps its place.
#include "platform/drawing/visual.h"
#include "restaurant/floor/places.h"

struct SceneLook;

class TableVisual : public Visual {
  public:
    static constexpr float Height = 89;  // of its top, above its feet

    TableVisual(const PositionDinner& table, const SceneLook& look, int number)
        : table(table), look(look), number(static_cast<size_t>(number)) {}
    void Draw(Painter& painter) override;

  private:
    const PositionDinner& table;
    const SceneLook& look;
    size_t number;
};

class ChairsVisual : public Visual {
  public:
    ChairsVisual(const PositionDinner& table, const SceneLook& look, int number)
        : table(table), look(look), number(static_cast<size_t>(number)) {}
    void Draw(Painter& painter) override;

  private:
    const PositionDinner& table;
    const SceneLook& look;
    size_t number;
};
