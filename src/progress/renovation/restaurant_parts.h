#pragma once
// How a restaurant is shown on the screens that lead from one to the next.
#include "platform/screen/widgets.h"
#include "tables/zone_table.h"

// Its dishes side by side.
class DishRow : public Widget {
  public:
    DishRow() { As = ::Sort::Bar; }
    bool Centred = true;
    void Set(const LevelEntity& level);
    bool Empty() const override { return dishes.empty(); }
    Vec2 Wanted(float width) override { return {width, 100}; }
    void Draw(Painter& painter) override;

  private:
    std::vector<const Sprite*> dishes;
};

// Confetti over a window.
void Celebrate(const Widget& window);

// Its picture and name; a zone has a name of its own.
void ShowRestaurant(Image& picture, int zone, int level);
std::string RestaurantName(int zone, int level);
