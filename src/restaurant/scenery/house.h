#pragma once
// A restaurant's house without its people, drawn on the canvas as its scene shows it: also for who wants to
// show it elsewhere.
#include "platform/drawing/painter.h"
#include "restaurant/scenery/scene_look.h"
#include "tables/player_view.h"

class House {
  public:
    explicit House(MapPlace map);

    const SceneLook& Look;
    const HousePlan& Plan;
    int Seats = 0;  // with all its upgrades
    const TablePlan& Tables;
    int Corner = -1;  // the table that an upgrade brings; -1: there is none
    float Zoom = 1;   // in which the room is seen

    // The part of the room that is seen, in its own pixels.
    Rect Seen() const;
    // Whether what moves belongs to the thing at the place that its first word names.
    static bool IsInside(const Sketch& life) { return life.Kind == "Rise" || life.Kind == "Jump"; }
    bool MakesWay(const Thing& thing) const { return Corner >= 0 && thing.Place == "C"; }  // for that table
    std::string Name() const;                                                              // translated

    void DrawSky(Painter& painter, float time) const;    // all that lies behind
    void DrawRoom(Painter& painter) const;               // walls, floors, awning and street
    void DrawBelow(Painter& painter, float time) const;  // what moves on the floor
    void DrawFog(Painter& painter, float time) const;    // over everybody
    void DrawSign(Painter& painter) const;

  private:
    void DrawFloors(Painter& painter) const;
    void DrawFarSide(Painter& painter) const;
    std::string key;
};
