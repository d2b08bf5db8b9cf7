#pragma once
// Tables and stations. Each is drawn around the centre of its top, in pixels of the canvas.
#include <string>
#include <vector>

#include "art/sketch.h"
#include "platform/screen/theme.h"

// Chair, Stool, Wicker or Cushion, the centre of a table below it: two stand behind it, at either side.
constexpr float SeatAside = 51;
void DrawChair(Painter& painter, const std::string& kind, Color color);
// Wood: its top, upper and lower colour, its edge and its leg. Cloth: two colours of a chequered one on wood.
void DrawTable(Painter& painter, const Sketch& table);
void DrawPlate(Painter& painter, Vec2 centre, const std::string& dish = {});  // "": empty

struct StationLook {
    float Width = 192;
    Color Front = Theme::Orange.Top;
    std::vector<std::string> Tools{};  // on the worktop, from left to right; "": somebody else draws it
    std::string Kind{};                // in other worlds
};
void DrawStation(Painter& painter, const StationLook& look);
float ToolPlace(size_t tool, float width);  // from the centre
// Hides one that is not bought yet, in the colour of its front.
void DrawCover(Painter& painter, Color front, const std::string& dish);

// What is read of a station, over all that stands there: dish and level, or the price with its coin.
void DrawLevel(Painter& painter, const std::string& dish, const std::string& level);
void DrawStationPrice(Painter& painter, const std::string& price, bool affordable);
