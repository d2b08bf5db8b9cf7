#pragma once
// The cells of the merge board, seven wide and high.
#include <array>

#include "platform/geometry.h"
#include "platform/owner.h"

class DishBase;

struct NodeData {
    int X = 0, Y = 0;  // the row, the column
    Vec2 Target;       // where a piece lies in it, around the screen's middle
};

struct Node : NodeData {
    Ref<DishBase> Dish;  // the piece that lies here
    bool Available() const { return !Dish; }
};

class Grid2d {
  public:
    static constexpr int Side = 7;
    static constexpr float Pitch = 145, Square = 139;
    static constexpr Vec2 Corner{36, 394};  // of the first cell, on the canvas

    Grid2d();
    // Null when there is none.
    Node* GetNode(int x, int y);
    Node* GetNode(Vec2 place);
    Node* GetAllyAvaiableNode();  // the first free one

  private:
    std::array<Node, Side * Side> nodes;
};
