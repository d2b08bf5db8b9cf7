#pragma once
// How a restaurant is shown on the screens that lead from one to the next.
#include "platform/screen/widgets.h"
#include "tables/player_view.h"
#include "tables/zone_table.h"

class MapSave;

// The dishes of a restaurant side by side.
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

// Amounts, each with its picture: "💎 16". Under a caption, on a panel where the row has one.
class FactRow : public Widget {
  public:
    struct Fact {
        std::string Glyph, Amount;
    };
    FactRow() { As = ::Sort::Bar; }
    bool OnPanel = false;
    void Set(Words newCaption, std::vector<Fact> newFacts);
    bool Empty() const override { return facts.empty(); }
    Vec2 Wanted(float width) override { return {width, 122}; }
    void Draw(Painter& painter) override;
    std::string Says() const override;

  private:
    Words caption;
    std::vector<Fact> facts;
};
// What the player keeps in the next restaurant.
std::vector<FactRow::Fact> BroughtAlong();

// Takes every touch that nothing over it takes.
class TapAnywhere : public Touchable {
  public:
    explicit TapAnywhere(Callback<> tapped) : tapped(std::move(tapped)) {}
    bool Contains(Vec2) const override { return true; }
    void OnTap() override { tapped(); }

  private:
    Callback<> tapped;
};

// What is seen of a restaurant from the street to its kitchen, as a print on paper.
class HousePrint : public Widget {
  public:
    HousePrint() { As = ::Sort::Bar; }
    void Set(MapPlace newMap) { map = newMap, drawn = 0; }
    Vec2 Wanted(float width) override { return {width, 440}; }
    void Draw(Painter& painter) override;

  private:
    MapPlace map;
    int drawn = 0;  // how often
};

// The picture and the name of a restaurant; a zone has a name of its own.
void ShowRestaurant(Image& picture, int zone, int level);
std::string RestaurantName(int zone, int level);
std::string ZoneName(int zone);
// The restaurant that the player has finished last.
MapPlace RestaurantBefore(const MapSave& map);
// The one that the player moves on to.
MapPlace RestaurantAfter(const MapSave& map);
