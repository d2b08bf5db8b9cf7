/*
 * Builds seats, tables, plates and stations from overlapping boxes, back to front, so the order of
 * the calls decides which edges stay visible. Seats, table legs and station bodies are first
 * offered to the world furniture: true means that it has drawn them, false that the plain form
 * here is due. Coordinates count from the painter's current origin, with y growing downwards, and
 * nothing is kept between calls.
 */
#include "art/furniture.h"

#include "art/pen.h"
#include "art/world_furniture.h"

// A kind that no test below matches gets the ordinary chair. Apart from the cushion, each form is
// a darker box under a shorter one with the same top: of the stool's 56 and 46, the last 10 show
// as its lower edge.
void DrawChair(Painter& painter, const std::string& kind, Color color) {
    Pen pen(painter);
    if (DrawWorldSeat(pen, kind, color)) return;
    Color low = Darker(color, 0.16f);
    if (kind == "Cushion") return pen.Box(-48, -44, 96, 40, low, 20);
    if (kind == "Stool") {
        pen.Box(-42, -70, 84, 56, low, 24);
        return pen.Box(-42, -70, 84, 46, color, 24);
    }
    if (kind == "Wicker") {
        pen.Box(-47, -102, 94, 88, Darker(color), 40);
        pen.Box(-47, -102, 94, 78, color, 40);
        for (float x = -34; x < 34; x += 20) pen.Box(x, -92, 7, 60, Darker(color, 0.14f).Faded(0.7f), 3);
        return;
    }
    pen.Box(-46, -100, 92, 84, low, 30);
    pen.Box(-46, -100, 92, 74, color, 30);
    pen.Box(-30, -86, 60, 44, low.Faded(0.55f), 20);
}

void DrawTable(Painter& painter, const Sketch& table) {
    constexpr float w = 208;
    constexpr Color wood[] = {Color::Hex(0xF2BE82), Color::Hex(0xE5A463), Color::Hex(0xB8703F),
                              Color::Hex(0x9A5A32)};
    bool cloth = table.Kind == "Cloth";
    // A cloth's own two colours belong to its squares, so its wood takes the fixed browns; asking
    // the sketch here would paint the table top like the cloth.
    auto part = [&](size_t i) { return cloth ? wood[i] : table.Paint(i, wood[i]); };
    Pen pen(painter);
    pen.Shadow(0, 80, w - 12, 28);
    const std::string& legs = table.Kind;
    if (!DrawWorldLegs(pen, legs, part(3))) {
        pen.Box(-16, 30, 32, 48, part(3), 8);
        pen.Box(-54, 70, 108, 18, Darker(part(3), 0.25f), 9);
    }
    pen.Box(-w / 2, -36, w, 92, part(2), 40);
    pen.Box(-w / 2, -42, w, 82, {part(0), part(1)}, 40);
    if (!cloth) {
        pen.Box(-w / 2 + 12, -34, w - 24, 58, Lighter(part(0), 0.3f).Faded(0.55f), 29);
        return DrawTableEdge(pen, legs);
    }
    // Six columns of 20.7 and four rows of 20.5 fill the cloth. Row 0 takes columns 1, 3 and 5,
    // row 1 takes 0, 2 and 4.
    pen.Box(-62, -42, 124, 82, table.Paint(0));
    for (int row = 0; row < 4; row++)
        for (int column = (row + 1) % 2; column < 6; column += 2)
            pen.Box(-62 + static_cast<float>(column) * 20.7f, -42 + static_cast<float>(row) * 20.5f, 20.7f,
                    20.5f, table.Paint(1));
    pen.Box(-62, 40, 124, 11, Darker(table.Paint(1), 0.12f));
}

void DrawPlate(Painter& painter, Vec2 centre, const std::string& dish) {
    painter.Fill(centre + Vec2{0, 5}, Shape::Box({74, 38}, 19, Color::Hex(0x7F4526, 0.35f)));
    painter.Fill(centre, Shape::Box({74, 38}, 19, Theme::White));
    painter.Fill(centre, Shape::Box({50, 23}, 11, Color::Hex(0xE9EEF0)));
    if (!dish.empty()) painter.Glyph(dish, centre + Vec2{0, -18}, 62);
}

// For a width of 192, tools 0, 1 and 2 are at -57.6, 0 and 57.6. The cast comes before the
// subtraction, as an unsigned 0 - 1 would wrap to a huge number.
float ToolPlace(size_t tool, float width) {
    return (static_cast<float>(tool) - 1) * width * 0.3f;
}

void DrawStation(Painter& painter, const StationLook& look) {
    constexpr Color steel = Color::Hex(0xDFE7E9);
    float w = look.Width;
    Color low = Darker(look.Front, 0.14f);
    Pen pen(painter);
    pen.Shadow(0, 124, w + 4, 24);
    if (!DrawWorldStation(pen, look.Kind, w, look.Front)) {
        pen.Box(-w / 2 + 6, 4, w - 12, 122, Darker(low), 20);
        pen.Box(-w / 2 + 6, 4, w - 12, 112, {look.Front, low}, 20);
        pen.Box(-w / 2, -32, w, 60, Darker(Color::Hex(0xC4CED2), 0.18f), 18);
        pen.Box(-w / 2, -38, w, 56, {Color::Hex(0xF9FBFB), steel}, 18);
    }
    for (size_t i = 0; i < look.Tools.size(); i++)
        if (!look.Tools[i].empty()) painter.Glyph(look.Tools[i], {ToolPlace(i, w), -18}, 48);
}

void DrawCover(Painter& painter, Color front, const std::string& dish) {
    constexpr float w = 184, fold = 26.4f;
    Color low = Darker(front, 0.14f), light = Lighter(front, 0.62f), shade = Lighter(low, 0.34f);
    Pen pen(painter);
    pen.Shadow(0, 126, w + 8, 24);
    // The scallops' centres lie on the lower hem at 114, and the cloth drawn later hides their
    // upper halves.
    for (int i = 0; i < 7; i++)
        pen.Disc(-w / 2 + 13 + static_cast<float>(i) * fold, 114, 13, i % 2 ? shade : Lighter(shade, 0.12f));
    pen.Box(-52, -56, 44, 50, light, 18);  // pots below it
    pen.Box(4, -50, 56, 50, light, 18);
    pen.Box(-w / 2, -36, w, 150, {light, shade}, 30);
    pen.Box(-w / 2 + 8, -30, w - 16, 12, Theme::White.Faded(0.45f), 6);
    // Each fold runs down between two scallops; their tops are at 10, 18, 26, 26, 18 and 10.
    for (int i = 0; i < 6; i++) {
        float top = 30 - std::abs(static_cast<float>(i) - 2.5f) * 8;
        pen.Box(-w / 2 + 23 + static_cast<float>(i) * fold, top, 6, 114 - top, Darker(low, 0.05f).Faded(0.3f),
                3);
    }
    if (dish.empty()) return;
    pen.Disc(0, 4, 46, Theme::White.Faded(0.6f));  // else pale ones are lost on the cloth
    painter.Glyph(dish, {0, 4}, 76);
}

// The pill grows once the text is wider than 36. A level 86 wide makes it 174: the dish moves to
// -50 and the text to 38, by a fifth of the growth.
void DrawLevel(Painter& painter, const std::string& dish, const std::string& level) {
    const TextStyle style{.Size = 42};
    float w = std::max(124.f, Painter::Measure(level, style).x + 88);
    painter.Fill({0, 69}, Theme::SmallShadow(Shape::Box({w, 64}, 32, Theme::White)));
    painter.Glyph(dish, {-w / 2 + 37, 69}, 56);
    painter.Write(level, {28 + (w - 124) * 0.2f, 69}, style);
}

void DrawStationPrice(Painter& painter, const std::string& price, bool affordable) {
    const Paint& paint = affordable ? Theme::Green : Theme::Grey;
    Theme::FillRaised(painter, {0, 86}, {168, 68}, 30, paint);
    painter.Write(price, {0, 83}, Theme::OnPaint(paint, 36));
    if (affordable) return;
    painter.Fill({74, 46}, Theme::SmallShadow(Shape::Ellipse({42, 42}, Color::Hex(0xFFFDF6))));
    painter.Glyph("🔒", {74, 45}, 32);
}
