/*
 * Lays out the cells and translates between rows and columns, places and free nodes. X is the row
 * and Y the column, so they cross over against a Vec2.
 */
#include "features/board/grid_2d.h"

#include <algorithm>
#include <cmath>

#include "features/board/dish_base.h"

Grid2d::Grid2d() {
    for (int i = 0; i < Side * Side; i++) {
        Node& node = nodes[static_cast<size_t>(i)];
        node.X = i / Side;
        node.Y = i % Side;
        node.Target = Corner + Vec2{static_cast<float>(node.Y), static_cast<float>(node.X)} * Pitch +
                      Vec2{Square / 2, Square / 2 + 6} - CanvasSize / 2;
    }
}

Node* Grid2d::GetNode(int x, int y) {
    const bool inside = x >= 0 && x < Side && y >= 0 && y < Side;
    return inside ? &nodes[static_cast<size_t>(x * Side + y)] : nullptr;
}

Node* Grid2d::GetNode(Vec2 place) {
    const Vec2 cell = (place + CanvasSize / 2 - Corner) / Pitch;
    // Floor, not a plain cast, which would pull -0.5 to 0 and accept places just outside.
    return GetNode(static_cast<int>(std::floor(cell.y)), static_cast<int>(std::floor(cell.x)));
}

Node* Grid2d::GetAllyAvaiableNode() {
    auto free = std::ranges::find_if(nodes, &Node::Available);
    return free == nodes.end() ? nullptr : &*free;
}
