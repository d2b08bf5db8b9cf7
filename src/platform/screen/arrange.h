#pragma once
// The rules by which everything without a layout of its own finds its place.
#include <vector>

#include "platform/screen/panel.h"

struct Spot {
    Widget* Element;
    Rect Area;  // from the upper left corner of what is arranged
};

struct Arrangement {
    std::vector<Spot> Spots;
    Vec2 Size;
    Text* Caption = nullptr;  // over the picture of a tile

    void Add(Widget* element, Rect area) { Spots.push_back({element, area}); }
    void Add(const Arrangement& part, Vec2 at);
    // Gives all their sizes and places, around the centre of their parents.
    void Put() const;
};

// Blocks below one another, buttons last.
Arrangement ArrangeColumn(const std::vector<Widget*>& elements, float width);
Arrangement ArrangeButtons(std::vector<Button*> buttons, float width);
// A cell or a price tag; a height of 0: as high as it needs.
Arrangement ArrangeTile(std::vector<Widget*> elements, float width, float height);
Arrangement ArrangeRow(std::vector<Widget*> elements, float width, float height);
Arrangement ArrangeLine(const std::vector<Widget*>& elements, float width);
Arrangement ArrangePill(const std::vector<Widget*>& elements, float width);

// What a panel with these elements looks like by itself.
Sort SortOf(const std::vector<Widget*>& elements);
// How many tiles stand in a row.
int ColumnsFor(int count);
