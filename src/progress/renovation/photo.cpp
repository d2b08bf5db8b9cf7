/*
 * Makes pictures of restaurants, either from the running world or from the tables alone, and keeps
 * them in the painter's cache. Take only notes the current map and raises a number; Draw uses that
 * number as the version of the cached picture, so the next drawing is made anew. DrawPrint and the
 * sprite art both go through Draw and merely scale and clip its canvas. FullHouse stands in where
 * the asked restaurant isn't the one that runs.
 */
#include "progress/renovation/photo.h"

#include <cstdio>

#include "art/figures.h"
#include "art/furniture.h"
#include "art/surfaces.h"
#include "art/things.h"
#include "platform/drawing/sprites.h"
#include "platform/drawing/world_picture.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/scenery/house.h"
#include "restaurant/stations/station_style.h"
#include "tables/database_manager.h"

namespace {
constexpr Color Paper = Color::Hex(0xFFFDF6);

// The map last taken and how often that has happened. At first the map is -1, -1, which matches no
// real one.
struct {
    MapPlace Map{-1, -1};
    int Number = 0;
} taken;

bool Same(MapPlace one, MapPlace other) {
    return one.Zone == other.Zone && one.Level == other.Level;
}

std::string DishGlyph(int dish) {
    return ResourceManager::LoadSpriteAsset("Upgrade", static_cast<DishType>(dish));
}

// Cooks behind every station, guests at every table.
class FullHouse {
  public:
    FullHouse(Painter& painter, MapPlace map) : painter(painter), map(map), house(map) {}

    void Draw() {
        house.DrawSky(painter, 0);
        house.DrawRoom(painter);
        {
            // Zooms around the middle of the canvas: go to the middle, scale, then go back by half
            // a canvas, so that what follows can still count from the upper left corner.
            Painter::Scope middle(painter, CanvasSize / 2);
            Painter::Zoom zoom(painter, house.Zoom);
            Painter::Scope corner(painter, CanvasSize / -2);
            const LevelEntity& level = *DataManager::Base->ZoneB.FindLevel(map.Zone, map.Level);
            // Station and Table read these dishes, so they are set before either is called. A dish
            // and its spot share an index.
            dishes = level.Machine.Keys();
            auto spots = house.Plan.Stations(dishes);
            // The back row comes last, and stands behind.
            for (size_t i = dishes.size(); i-- > 0;) Station(i, spots[i]);
            if (level.Buy[static_cast<size_t>(HumanType::Staff)] <= 0)
                DrawCounter(painter, house.Plan.Counter, house.Look.Counter);
            for (const Thing& thing : house.Look.Things) {
                if (house.MakesWay(thing)) continue;
                // A named place is looked up in the plan of this house; without a name the thing's
                // own coordinates count.
                Painter::Scope place(painter, thing.Place.empty() ? thing.At : house.Plan.Place(thing.Place));
                DrawStanding(painter, thing.What);
            }
            for (size_t i = 0; i < house.Tables.Tops.size(); i++) Table(i);
            const Rect seen = house.Seen();
            // The front is drawn in two pieces that leave a gap of 240 for the door: with the door
            // at 540, from 420 to 660.
            const float street = house.Plan.Street, door = house.Plan.Door, half = 120;
            if (!house.Look.Front.Kind.empty()) {
                DrawFront(painter, seen.x, door - half - seen.x, street, house.Look.Front);
                DrawFront(painter, door + half, seen.x + seen.w - door - half, street, house.Look.Front);
            }
        }
        house.DrawSign(painter);
    }

  private:
    void Station(size_t i, const HousePlan::Spot& spot) {
        Painter::Scope top(painter, spot.Top);
        // The cook is drawn before the station, which then covers what stands behind it.
        Person(SceneLook::Worker(map, true, static_cast<int>(i)), {0, 40}, Pose::Kind::Stand);
        const StationStyle& style = StationStyle::Of(dishes[i]);
        DrawStation(painter, {spot.Width, style.Front, style.Tools, house.Look.Stations});
        DrawLevel(painter, DishGlyph(dishes[i]), "20");
    }
    void Table(size_t i) {
        Painter::Scope top(painter, house.Tables.Tops[i]);
        // Chairs, guests, table and plates are drawn in this order, from back to front.
        for (float side : {-SeatAside, SeatAside}) {
            Painter::Scope chair(painter, {side, 0});
            DrawChair(painter, house.Look.Chairs.Kind, house.Look.Chairs.Paint(i % 2));
        }
        // The guests' looks follow from table and level, so a house gets the same guests at each
        // drawing. Table 2 on level 3 starts at 17 and seats guests 21 and 25.
        int number = static_cast<int>(i) * 7 + map.Level;
        for (float side : {-SeatAside, SeatAside}) {
            number += 4;
            Person(SceneLook::Guest(map, number, number), {side, 32}, Pose::Kind::Sit);
        }
        DrawTable(painter, house.Look.Table);
        // With more tables than dishes the dishes start over.
        for (float side : {-50.f, 50.f}) DrawPlate(painter, {side, 5}, DishGlyph(dishes[i % dishes.size()]));
    }
    void Person(const PersonLook& look, Vec2 feet, Pose::Kind how) {
        Painter::Scope scope(painter, feet);
        DrawPerson(painter, look, {how});
    }

    Painter& painter;
    const MapPlace map;
    const House house;
    std::vector<int> dishes;
};
}  // namespace

void Photo::Take() {
    // Nothing is drawn yet. The picture comes with the next Draw, which must happen while this
    // restaurant still runs; later the full house would be drawn in its place.
    taken = {Player().CurrentMap(), taken.Number + 1};
}

void Photo::Draw(Painter& painter, MapPlace map) {
    std::string name = Format("photo {0} {1}", {map.Zone, map.Level});
    painter.Cached(name, Same(map, taken.Map) ? taken.Number : 0, {0, 0, CanvasSize.x, CanvasSize.y}, [&] {
        // The world can be drawn only while it stands and is the map that was asked for; otherwise
        // the house is furnished from the tables.
        bool runs = PositionManager::S() && Same(map, Player().CurrentMap());
        runs ? DrawWorld(painter) : FullHouse(painter, map).Draw();
    });
}

void Photo::DrawPrint(Painter& painter, MapPlace map) {
    // As wide as PrintScale makes a canvas of 1080. The height of 280 shows the upper 1350 units
    // of it; the window cuts off the rest.
    constexpr Rect picture{-112, -160, 224, 280};
    painter.Fill({0, -3}, Theme::MediumShadow(Shape::Box({256, 346}, 10, Paper)));
    {
        Painter::Window window(painter, picture);
        Painter::Scope corner(painter, {picture.x, picture.y}, {PrintScale, PrintScale});
        Draw(painter, map);
    }
    // A turned picture reaches over its lower edge.
    painter.Fill({0, 145}, Shape::Box({256, 50}, 10, Paper));
    Theme::WriteFitted(painter, House(map).Name(), {0, 143}, {.Size = 29}, 232, 18);
}

void Photo::Offer() {
    Sprites::SetArt("house", [](Painter& painter, Vec2 centre, float width, const std::string& kind) {
        MapPlace map;
        // The kind holds zone and level: "0 3" is level 3 of zone 0.
        std::sscanf(kind.c_str(), "%d %d", &map.Zone, &map.Level);
        const float scale = width / CanvasSize.x;
        Painter::Window square(painter, Rect::Around(centre, {width, width}));
        // The canvas is scaled to the width of the sprite and aligned at the top, so the square
        // shows its upper part.
        Painter::Scope corner(painter, centre - Vec2{width, width} / 2, {scale, scale});
        Draw(painter, map);
    });
}
