#pragma once
// Floors, walls and what stands still around a restaurant. All of it is drawn into areas of the canvas; keep
// them with Painter::Cached.
#include "platform/screen/theme.h"

// A floor of two colours, tiles counted from the area's corner.
struct Tiles {
    Vec2 Size;
    Color Light, Dark;
};
constexpr Tiles KitchenTiles{{90, 62}, Color::Hex(0xE4EFEA), Color::Hex(0xD2E3DC)};
constexpr Tiles DiningTiles{{108, 70}, Color::Hex(0xFBE3B6), Color::Hex(0xF5D49C)};
void DrawFloor(Painter& painter, Rect area, const Tiles& tiles);

void DrawWall(Painter& painter, Rect area, Color top = Color::Hex(0x86D0BE),
              Color bottom = Color::Hex(0x5FB5A2));
void DrawCounter(Painter& painter, Rect area);  // the board's upper edge to the front's lower one
void DrawHedge(Painter& painter, Rect area);    // with flowers, on a low wall
void DrawStreet(Painter& painter, Rect area);   // pavement, kerb and road, and the other side
// The middle of a door's threshold: the opening, before which people walk, and the awning under which they
// do.
void DrawDoorway(Painter& painter);
void DrawAwning(Painter& painter, const std::string& sign, Color stripes = Color::Hex(0xFF9149));
// A chain of bulbs from one side of the picture to the other, each with a breath of its own.
void DrawLights(Painter& painter, float time);
// The wooden board with the restaurant's name; its centre.
void DrawNameBoard(Painter& painter, const std::string& name, float width = 436);
