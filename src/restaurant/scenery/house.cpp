/*
 * Draws a restaurant's scenery in separate passes, from the sky to the sign, out of a look and a
 * plan that the constructor works out from the place on the map. Still pictures are cached under
 * names, while life is drawn anew for the time given. Room contents are enlarged around the middle
 * of the canvas, whereas awning, sky and sign use plain canvas pixels. A positive Plan.Horizon
 * selects a layout without awning, back wall, far side or doorway.
 */
#include "restaurant/scenery/house.h"

#include <algorithm>

#include "art/grounds.h"
#include "art/pen.h"
#include "art/surfaces.h"
#include "art/things.h"
#include "art/trimmings.h"
#include "art/views.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"
#include "restaurant/floor/upgrade_manager.h"
#include "tables/database_manager.h"

namespace {
// The place must exist in the table, since the result is dereferenced unchecked.
const LevelEntity& LevelOf(MapPlace map) {
    return *DataManager::Base->ZoneB.FindLevel(map.Zone, map.Level);
}

bool OpensCorner(MapPlace map) {
    return std::ranges::count(LevelOf(map).Upgrade, UpgradeType::Open, &UpgradeEntity::Type) > 0;
}

// Counts what the level's table can bring, whether bought or not. A look with 4 seats, a corner
// that opens and customer upgrades of 1 and 2 gives 4 + 2 + 3 = 9.
int SeatsOf(MapPlace map) {
    int seats = SceneLook::Of(map.Zone, map.Level).Seats + (OpensCorner(map) ? 2 : 0);
    for (const UpgradeEntity& upgrade : LevelOf(map).Upgrade)
        if (upgrade.Type == UpgradeType::Human && UpgradeManager::Brings(upgrade) == HumanType::Customer)
            seats += upgrade.Value;
    return seats;
}

// Makes pixels on the canvas those of the room while it lives.
struct InRoom {
    InRoom(Painter& painter, float zoom)
        : middle(painter, CanvasSize / 2), size(painter, zoom), corner(painter, CanvasSize / -2) {}
    // Members are built in this order and undone in reverse: shift to the middle, enlarge, shift
    // back. At zoom 2 a point 100 from the middle lands 200 from it, and the middle stays put.
    Painter::Scope middle;
    Painter::Zoom size;
    Painter::Scope corner;
};
}  // namespace

// Seats needs only the map, but Plan uses Look, Tables uses Plan and Seats, and Corner uses
// Tables, so the members must be declared in an order that allows this. Corner is -1 where none
// opens.
House::House(MapPlace map)
    : Look(SceneLook::Of(map.Zone, map.Level)),
      Plan(SceneMeasures::Get().Plan(Look.Plan)),
      Seats(SeatsOf(map)),
      Tables(Plan.TablesFor(Seats)),
      Corner(OpensCorner(map) ? Tables.Corner : -1),
      Zoom(9.6f / LevelOf(map).ScaleCamera),
      key(std::to_string(map.Zone) + "_" + std::to_string(map.Level)) {}

// The part of the room that fits the canvas: at zoom 2, half its width and height around the same
// middle.
Rect House::Seen() const {
    return Rect::Around(CanvasSize / 2, CanvasSize / Zoom);
}

std::string House::Name() const {
    return Terms::Translate("Name_Map/Renovate_" + key);
}

void House::DrawSky(Painter& painter, float time) const {
    // Reaches a little past the horizon, or 40 below the awning's line, so that what is drawn
    // there later overlaps it.
    Rect sky{0, 0, CanvasSize.x, Plan.Horizon > 0 ? Plan.Horizon + 4 : Plan.Awning + 40};
    Painter::Window window(painter, sky);
    painter.Cached("sky " + key, 0, sky, [&] {
        painter.Fill(sky.Centre(), Shape::Box(sky.Size(), 0, Look.Sky.Paint(0), Look.Sky.Paint(1)));
        for (const Sketch& view : Look.View) DrawView(painter, view);
    });
    for (const Sketch& life : Look.Life)
        if (!IsInside(life)) DrawLife(painter, life, time);
    // Drawn after the life, so that near things cover what moves behind them.
    if (!Look.Near.empty())
        painter.Cached("near " + key, 0, sky, [&] {
            for (const Sketch& view : Look.Near) DrawView(painter, view);
        });
}

void House::DrawRoom(Painter& painter) const {
    painter.Cached("room " + key, 0, {0, 0, CanvasSize.x, CanvasSize.y}, [&] {
        {
            InRoom room(painter, Zoom);
            DrawFloors(painter);
        }
        // Outside the block above, because the awning's height is in canvas pixels and must not be
        // enlarged.
        if (Plan.Horizon <= 0) DrawAwning(painter, Plan.Awning, Look.Awning);
    });
}

void House::DrawBelow(Painter& painter, float time) const {
    if (Look.Below.empty()) return;
    InRoom room(painter, Zoom);
    for (const Sketch& life : Look.Below) DrawLife(painter, life, time);
}

void House::DrawFog(Painter& painter, float time) const {
    constexpr std::tuple<float, int, float> banks[]{{890, 3, 0.042f}, {1250, 5, 0.05f}, {1575, 9, 0.08f}};
    InRoom room(painter, Zoom);
    for (auto [y, seed, strength] : banks) {
        // Each bank sways 30 to either side in 16 seconds. Adding y shifts the phase so that they
        // don't move in step, and the cached mist is only moved, not redrawn.
        Painter::Scope drifts(painter, {30 * std::sin(time * Pi / 8 + y), y});
        painter.Cached("fog " + std::to_string(seed) + Look.Fog.Line, 0, {-100, -60, 1280, 120}, [&] {
            Pen pen(painter);
            DrawMist(pen, 0, seed, Look.Fog.Paint(0), strength);
        });
    }
}

void House::DrawFloors(Painter& painter) const {
    Rect seen = Seen().Grown(2);  // its middle may lie between two pixels
    // Undoes the zoom of InRoom for a canvas height. With the middle at 960, an awning at 360 and
    // zoom 1.2, this gives 960 - 600 / 1.2 = 460.
    float wall = CanvasSize.y / 2 + (Plan.Awning - CanvasSize.y / 2) / Zoom;
    auto line = [&](float y, Color color) {
        painter.Fill({seen.Centre().x, y}, Shape::Box({seen.w, 12}, 0, color));
    };
    if (Plan.Horizon > 0) {
        constexpr Rect island{66, 412, 948, 324};
        const float top = CanvasSize.y / 2 + (Plan.Horizon - CanvasSize.y / 2) / Zoom;
        DrawFloor(painter, {seen.x, top, seen.w, seen.y + seen.h - top}, Look.Dining);
        // The dining floor already covers everything below the horizon. More than two kitchen
        // colours put an island on it; otherwise a strip down to Plan.Dining is laid over it.
        if (Look.Kitchen.Colors.size() > 2)
            DrawIsland(painter, island, Look.Kitchen);
        else
            DrawFloor(painter, {seen.x, top, seen.w, Plan.Dining - top}, Look.Kitchen);
        line(top, Theme::Ink.Faded(0.14f));
        // Without a street, the things, blankets and lights further down are left out too.
        if (Look.Street.Kind.empty()) return;
    } else {
        // Reaches 20 below the kitchen's edge, and the floor drawn next covers that overlap.
        DrawWall(painter, {seen.x, wall, seen.w, Plan.Kitchen - wall + 20}, Look.Wall);
        DrawFloor(painter, {seen.x, Plan.Kitchen, seen.w, Plan.Dining - Plan.Kitchen}, Look.Kitchen);
        line(Plan.Kitchen - 2, Theme::Ink.Faded(0.3f));
        DrawFloor(painter, {seen.x, Plan.Dining, seen.w, Plan.Street - Plan.Dining}, Look.Dining);
        line(Plan.Dining + 6, Theme::Ink.Faded(0.14f));
    }
    DrawStreet(painter, {seen.x, Plan.Street, seen.w, seen.y + seen.h - Plan.Street}, Look.Street);
    if (Plan.Horizon <= 0) DrawFarSide(painter);
    for (const Thing& thing : Look.Inside) {
        Painter::Scope place(painter, thing.At);
        DrawThing(painter, thing.What);
    }
    // The colours are checked first, so the remainder never divides by zero. With three colours
    // the fourth table gets the first again.
    for (size_t i = 0; !Look.Blankets.Colors.empty() && i < Tables.Tops.size(); i++)
        DrawBlanket(painter, Tables.Tops[i] + Vec2{0, 48},
                    Look.Blankets.Paint(i % Look.Blankets.Colors.size()));
    // The ellipse itself is transparent; its warm shadow is the light on each table.
    if (Look.Night)
        for (Vec2 top : Tables.Tops) {
            Painter::Scope light(painter, top + Vec2{0, 50}, {1.75f, 0.95f});
            painter.Fill(
                {},
                Shape::Ellipse({100, 100}, Color{0, 0, 0, 0}).WithShadow(0, 50, Color::Hex(0xFFB45E, 0.45f)));
        }
    if (Plan.Horizon > 0) return;
    Painter::Scope door(painter, {Plan.Door, Plan.Street});
    DrawDoorway(painter);
}

// Draws the far side of the street.
void House::DrawFarSide(Painter& painter) const {
    const Rect seen = Seen();
    constexpr float kerb = 262, front = 148;
    Color pavement = Look.Street.Paint(0);
    float far = Plan.Street + kerb;
    painter.Fill({seen.Centre().x, far + 106}, Shape::Box({seen.w, 212}, 0, Darker(pavement)));
    // Starts 12 lower than the darker box beneath and ends level with it, which leaves a dark kerb
    // of 12 along the upper edge.
    painter.Fill({seen.Centre().x, far + 112}, Shape::Box({seen.w, 200}, 0, pavement));
    DrawFront(painter, seen.x, seen.w, far + front, Look.Front);
}

void House::DrawSign(Painter& painter) const {
    std::string name = Name();
    Painter::Scope place(painter, {CanvasSize.x / 2, Plan.Awning + 12});
    // The name is part of the key, so a change of language gets a new picture instead of the old
    // board.
    painter.Cached("sign " + key + name, 0, {-360, -80, 720, 180}, [&] {
        Painter::Scope askew(painter, {}, {1, 1}, Look.Sign.Number(0));
        DrawNameBoard(painter, name, Look.Sign);
    });
}
