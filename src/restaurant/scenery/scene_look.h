#pragma once
// What the scene files tell, content/scenes/: the plans of all houses, and how each restaurant looks. A new
// one is a few lines there.
#include <string>
#include <vector>

#include "art/figures.h"
#include "art/sketch.h"
#include "restaurant/people/out_side.h"
#include "tables/game_config.h"
#include "tables/player_view.h"

MEMBERS(Rect, x, y, w, h)

// The tables of a house; the first plan with enough of them is taken.
struct TablePlan {
    float Waiter = 0;  // the waiter's place, beside each table
    int First = 0;     // so many share the first seats; 0: all
    int Corner = -1;   // the one that an upgrade may bring; until then what the house has at C stands there
    std::vector<Vec2> Tops;  // in the order in which they open
};
MEMBERS(TablePlan, Waiter, First, Corner, Tops)

struct HousePlan {
    std::string Name;
    float Awning = 0, Kitchen = 0, Dining = 0, Street = 0, Door = 0;
    float Horizon = 0;  // above 0: the house stands in the open, and the view reaches down to there
    std::vector<float> Rows;
    std::vector<std::vector<float>> Columns;
    std::vector<float> Behind;
    float Worktop = 226, Crowded = 192;
    Rect Counter;  // where it has one
    std::vector<TablePlan> Tables;
    std::vector<Sketch> Places;  // for things, by their names

    struct Spot {
        Vec2 Top;
        float Width;
    };
    // One for each dish: the front row from left to right, then the back one. What is made of another
    // station's product stands behind it.
    std::vector<Spot> Stations(const std::vector<int>& dishes) const;
    const TablePlan& TablesFor(int seats) const;
    Vec2 Place(const std::string& name) const;
};
MEMBERS(HousePlan, Name, Awning, Kitchen, Dining, Street, Door, Horizon, Rows, Columns, Behind, Worktop,
        Crowded, Counter, Tables, Places)

struct SceneMeasures {
    std::vector<HousePlan> Plans;
    Vec2 Lane;  // its foremost drive-in stop
    std::vector<OutSideData> Traffic;

    static const SceneMeasures& Get();
    const HousePlan& Plan(const std::string& name) const;
};
MEMBERS(SceneMeasures, Plans, Lane, Traffic)

// "C Pond 🪷": at a place of the plan; "246 510 Oven": anywhere.
struct Thing {
    std::string Place;
    Vec2 At;
    Sketch What;
    Thing() = default;
    explicit Thing(std::string_view line);
};

struct SceneLook {
    std::string Plan;
    int Staff = 0, Seats = 0;  // at the first visit
    Sketch Sign;               // glyph, board, border, letters, their outline
    Sketch Sky;
    std::vector<Sketch> View;  // from back to front
    std::vector<Sketch> Life;  // what moves there
    std::vector<Sketch> Near;  // views in front of that
    // What moves on the floor, below all that stands there; in pixels of the room.
    std::vector<Sketch> Below;
    Sketch Fog;       // its colour; it drifts over all that stands
    Sketch Blankets;  // one below each table, in these colours in turn
    Sketch Awning, Wall, Kitchen, Dining;
    Sketch Chairs;  // their colours in turn
    Sketch Table, Front, Street;
    std::vector<Thing> Inside;  // on wall and floor
    std::vector<Thing> Things;  // that stand there
    // What stands where a table will come, and in place of the second guest.
    std::vector<Sketch> Waiting{Sketch("Crate 🍅 🌿 🍅"), Sketch("Tree 🍋")};
    std::vector<std::string> Flowers{"🌷", "🌻"};
    bool Night = false;          // lamps light the tables
    std::string Stations, Gate;  // in other worlds: what the stations are, and the way in
    Sketch Counter;              // its colours
    int Shuttles = 0;            // guests come with them, so many in each

    static const SceneLook& Of(int zone, int level);
    // One of its guests, by a number for the person and one for the shirt.
    static PersonLook Guest(MapPlace map, int number, int shirt);
    static PersonLook Worker(MapPlace map, bool chef, int number);
    static void Dress(int zone);  // all screens, in the colours of its world
    static void Check(int zone);  // throws when its file is missing or damaged
};
MEMBERS(SceneLook, Plan, Staff, Seats, Sign, Sky, View, Life, Near, Below, Fog, Blankets, Awning, Wall,
        Kitchen, Dining, Chairs, Table, Front, Street, Inside, Things, Waiting, Flowers, Night, Stations,
        Gate, Counter, Shuttles)
