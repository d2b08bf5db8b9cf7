#pragma once
// What the scene files tell, content/scenes/: the measures of all restaurants, and how those of a zone look.
#include <string>
#include <vector>

#include "restaurant/people/out_side.h"
#include "restaurant/scenery/hue.h"
#include "tables/game_config.h"

MEMBERS(Rect, x, y, w, h)

struct DiningPlan {
    float Door = 0;
    std::vector<Vec2> Tables;  // in the order in which they open
};
MEMBERS(DiningPlan, Door, Tables)

struct SceneMeasures {
    std::vector<Vec2> Stations;
    float KitchenStep = 0, KitchenTop = 0;
    std::vector<Vec2> Chefs;
    Rect Counter;
    std::vector<float> Dishes;  // where they stand on the counter
    float DiningTop = 0;
    std::vector<DiningPlan> Dining;
    float Hedge = 0, Street = 0;
    Vec2 Lane;                   // its foremost drive-in stop
    Rect Aisle, BehindStations;  // where waiters and chefs without work walk about
    std::vector<OutSideData> Traffic;

    static const SceneMeasures& Get();
};
MEMBERS(SceneMeasures, Stations, KitchenStep, KitchenTop, Chefs, Counter, Dishes, DiningTop, Dining, Hedge,
        Street, Lane, Aisle, BehindStations, Traffic)

struct Decoration {
    std::string Glyph;
    float x = 0, y = 0, Width = 0;
    bool Hangs = false;  // on the wall; else it stands there
};
MEMBERS(Decoration, Glyph, x, y, Width, Hangs)

struct MapStart {
    int Staff = 0, Seats = 0;  // at the first visit
};
MEMBERS(MapStart, Staff, Seats)

struct SceneLook {
    std::vector<MapStart> Maps;
    std::string Name = "Zest🍊ria", Sign = "OPEN";
    Hue WallTop{0x86D0BE}, WallBottom{0x5FB5A2};
    Hue KitchenLight{0xE4EFEA}, KitchenDark{0xD2E3DC};
    Hue DiningLight{0xFBE3B6}, DiningDark{0xF5D49C};
    Vec2 DiningTile{108, 70};
    Hue Awning{0xFF9149};
    std::vector<Hue> Chairs{Hue(0xE8705F), Hue(0x45B2A2)};
    std::vector<Decoration> Decorations;
    bool Lights = false;  // a chain of them on the wall

    static const SceneLook& Of(int zone);
};
MEMBERS(SceneLook, Maps, Name, Sign, WallTop, WallBottom, KitchenLight, KitchenDark, DiningLight, DiningDark,
        DiningTile, Awning, Chairs, Decorations, Lights)
