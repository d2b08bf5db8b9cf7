/*
 * Draws a place for guests from its current state each time, so a table or seat that opens shows
 * at the next drawing. The table's own picture is cached by its sketch line, while plates, food
 * and flowers are drawn anew over it.
 */
#include "restaurant/scenery/table_visual.h"

#include "art/furniture.h"
#include "art/things.h"
#include "art/views.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "restaurant/scenery/scene_look.h"

// A passing train makes the plates rattle, each at its own moment.
float TableVisual::Rattle(float phase) const {
    const auto time = static_cast<float>(Time::Now());
    float tremor = 0;
    for (const Sketch& life : look.Life) tremor += TremorOf(life, time);
    // Draw passes the plate's side, -50 or 50, as the phase, so the two on a table do not swing
    // together; without a tremor the result is 0.
    return 3 * tremor * std::sin(time * 50 + phase);
}

void TableVisual::Draw(Painter& painter) {
    if (!table.Open) return DrawStanding(painter, look.Waiting[number % look.Waiting.size()]);
    Painter::Scope top(painter, {0, -Height});
    painter.Cached("table " + look.Table.Line, 0, {-120, -50, 240, 150},
                   [&] { DrawTable(painter, look.Table); });
    float side = -50;
    for (const Position* seat : table.PosCustomers) {
        if (seat->Open)
            DrawPlate(painter, {side, 5 + Rattle(side)},
                      seat->Served < 0
                          ? ""
                          : ResourceManager::LoadSpriteAsset("Upgrade", static_cast<DishType>(seat->Served)));
        else
            painter.Glyph(look.Flowers[number % look.Flowers.size()], {side, -44}, 74);
        side = -side;
    }
}

void ChairsVisual::Draw(Painter& painter) {
    if (!table.Open) return;
    // Both chairs of a table share a colour, chosen by its number: with three colours, number 4
    // takes the second.
    Color color = look.Chairs.Paint(number % look.Chairs.Colors.size());
    float side = -SeatAside;
    for (const Position* seat : table.PosCustomers) {
        Painter::Scope place(painter, {side, 12});
        if (seat->Open) DrawChair(painter, look.Chairs.Kind, color);
        side = -side;
    }
}
