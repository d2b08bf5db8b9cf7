/*
 * Paints the fixed surroundings of the restaurant out of plain boxes, ellipses and lines, each
 * thing from back to front, so the order of the calls decides what covers what. Floor, wall,
 * counter, hedge and street fill an area given by its corner, mostly through Block, and those with
 * repeating patterns let a Window cut off what runs over the edge. Doorway, awning and name board
 * are drawn around the painter's origin instead, which the caller has to move into place. The
 * lights span the whole canvas and are the one thing here that changes with time.
 */
#include "app/art/scenery.h"

namespace {
constexpr Color DarkWood = Color::Hex(0x7F4526);

// A box by its corner.
void Block(Painter& painter, Rect area, Color top, Color bottom, float radius = 0) {
    // Fill places a shape by its centre, so the corner is converted here.
    painter.Fill(area.Centre(), Shape::Box(area.Size(), radius, top, bottom));
}
void Block(Painter& painter, Rect area, Color color, float radius = 0) {
    Block(painter, area, color, color, radius);
}
}  // namespace

// Lays the light colour over the whole area and then only the dark tiles. Even rows start at
// column 0 and odd rows at column 1, both in steps of two, which gives the chequer. Tiles at the
// right and lower edge may stick out and are cut by the window. Both sides of tiles.Size must be
// above zero, or the loops would not end.
void DrawFloor(Painter& painter, Rect area, const Tiles& tiles) {
    Painter::Window window(painter, area);
    Block(painter, area, tiles.Light);
    for (int row = 0; static_cast<float>(row) * tiles.Size.y < area.h; row++)
        for (int column = row % 2; static_cast<float>(column) * tiles.Size.x < area.w; column += 2)
            Block(painter,
                  {area.x + static_cast<float>(column) * tiles.Size.x,
                   area.y + static_cast<float>(row) * tiles.Size.y, tiles.Size.x, tiles.Size.y},
                  tiles.Dark);
}

void DrawWall(Painter& painter, Rect area, Color top, Color bottom) {
    Painter::Window window(painter, area);
    Block(painter, area, top, bottom);
    constexpr Vec2 brick{90, 46};
    // Odd rows start at the edge and even rows half a brick, 45 units, before it, so the joints
    // are staggered. Each brick is painted 84 by 41 in its 90 by 46 place, and the rest shows as
    // mortar.
    for (int row = 0; static_cast<float>(row) * brick.y < area.h; row++)
        for (float x = row % 2 ? 0 : -brick.x / 2; x < area.w; x += brick.x)
            Block(painter,
                  {area.x + x + 3, area.y + static_cast<float>(row) * brick.y + 3, brick.x - 6, brick.y - 5},
                  Color::Hex(0xFFFFFF, 0.1f), 9);
    // Halves a colour channel, so the strip at the foot of the wall is a darker, partly clear tone
    // of the wall's own lower colour.
    auto dark = [](uint8_t part) { return static_cast<uint8_t>(part / 2); };
    Block(painter, {area.x, area.y + area.h - 12, area.w, 12},
          Color{dark(bottom.r), dark(bottom.g), dark(bottom.b), 115});
}

// From back to front: shadow, dark body, lighter front, joints, the board's dark edge and the
// board. The front is 8 units shorter than the body, which leaves a dark line at the bottom. The
// shadow reaches 16 units below the area.
void DrawCounter(Painter& painter, Rect area) {
    float board = 54, front = area.y + board + 8;
    Block(painter, {area.x + 4, area.y + area.h - 12, area.w - 8, 28}, Theme::Ink.Faded(0.14f), 14);
    Block(painter, {area.x + 10, area.y + 20, area.w - 20, area.h - 20}, Color::Hex(0x8A4C28), 14);
    Block(painter, {area.x + 10, area.y + 20, area.w - 20, area.h - 28}, Color::Hex(0xC27644),
          Color::Hex(0xA9602F), 12);
    // The joints start at 62 units down, and the board's edge painted next reaches to 64, so it
    // hides their upper ends. With x 146 and width 788 there are seven, from 252 to 828.
    for (float x = area.x + 106; x < area.x + area.w - 40; x += 96)
        Block(painter, {x, front, 4, area.y + area.h - 8 - front}, Color::Hex(0x8A4C28, 0.6f));
    Block(painter, {area.x, area.y + 10, area.w, board}, Color::Hex(0xA87442), 16);
    Block(painter, {area.x, area.y, area.w, board}, Color::Hex(0xFBE2B4), Color::Hex(0xF1CB8E), 16);
}

void DrawHedge(Painter& painter, Rect area) {
    Painter::Window window(painter, area);
    float leaves = 48;  // the rest is the wall
    // Bushes stand 46 apart but are 70 or 74 wide, so they overlap. The loop goes on past the
    // right edge to leave no gap there.
    for (int i = 0; static_cast<float>(i) * 46 < area.w + 92; i++) {
        bool high = i % 2 == 0;
        painter.Fill(
            {area.x + static_cast<float>(i) * 46, area.y + (high ? 40.f : 44.f)},
            Shape::Ellipse(high ? Vec2{74, 80} : Vec2{70, 76}, Color::Hex(high ? 0x7DC257 : 0x6EB24B)));
    }
    // Fills the notches between the bushes just above the wall. The bushes reach down to about 80,
    // and the wall painted later covers them from 48 on.
    Block(painter, {area.x, area.y + 34, area.w, leaves - 34}, Color::Hex(0x66A844));
    for (int i = 0; static_cast<float>(i) * 92 < area.w; i++) {
        // Every third flower is yellow, the others white, and they sit high and low by turns.
        bool yellow = i % 3 == 0;
        Vec2 at{area.x + 20 + static_cast<float>(i) * 92, area.y + (i % 2 ? 38.f : 22.f)};
        for (Vec2 petal : {Vec2{-9, 0}, {9, 0}, {0, -9}, {0, 9}})
            painter.Fill(at + petal, Shape::Ellipse({14, 14}, Color::Hex(yellow ? 0xFFD23F : 0xFFFFFF)));
        painter.Fill(at, Shape::Ellipse({12, 12}, Color::Hex(yellow ? 0xF57A1F : 0xFFC21F)));
    }
    // The wall takes what is left under the leaves: 22 units of light coping, then the face, with
    // a dark foot over its last 9. The area must be more than 70 high for the face to show.
    float wall = area.y + leaves;
    Block(painter, {area.x, wall, area.w, 22}, Color::Hex(0xF8DDAE));
    Block(painter, {area.x, wall + 22, area.w, area.h - leaves - 22}, Color::Hex(0xD0624A),
          Color::Hex(0xBC4E38));
    Block(painter, {area.x, area.y + area.h - 9, area.w, 9}, Color::Hex(0x8F3D2E));
}

// Offsets are fixed from the top edge: pavement to 45, kerb to 57, the road with its dashes at
// 135, the far kerb at 243, the far pavement at 255 and the hedge at 327. A lower area shows fewer
// of them.
void DrawStreet(Painter& painter, Rect area) {
    Painter::Window window(painter, area);
    Block(painter, area, Color::Hex(0x6F7685));
    Block(painter, {area.x, area.y, area.w, 45}, Color::Hex(0xDCD2C6));
    for (float x = area.x + 42; x < area.x + area.w; x += 130)
        Block(painter, {x, area.y, 3, 45}, Color::Hex(0xC6BAAA));
    Block(painter, {area.x, area.y + 45, area.w, 12}, Color::Hex(0xB1A696));
    for (float x = area.x + 20; x < area.x + area.w; x += 180)
        Block(painter, {x, area.y + 135, 96, 12}, Color::Hex(0xDFD9C8), 6);
    float far = area.y + 243;
    // This and the next blocks are as high as the whole area and so run past its end; the window
    // cuts them there.
    Block(painter, {area.x, far, area.w, area.h}, Color::Hex(0xB1A696));
    Block(painter, {area.x, far + 12, area.w, area.h}, Color::Hex(0xDCD2C6));
    for (float x = area.x + 107; x < area.x + area.w; x += 130)
        Block(painter, {x, far + 12, 3, area.h}, Color::Hex(0xC6BAAA));
    DrawHedge(painter, {area.x, far + 84, area.w, 300});
}

// The origin is the middle of the threshold and the opening rises 220 above it. The two narrow
// door leaves stand at its sides, each with a knob nearer the middle.
void DrawDoorway(Painter& painter) {
    Block(painter, {-104, -220, 208, 220}, Color::Hex(0xE26A5A));
    for (float side : {-1.f, 1.f}) {
        painter.Fill({side * 79, -102},
                     Shape::Box({34, 212}, 6, Color::Hex(0xC2BEC2)).WithBorder(5, Color::Hex(0x94705C)));
        painter.Fill({side * 70, -102}, Shape::Ellipse({12, 12}, Color::Hex(0xFFC93C)));
    }
}

void DrawAwning(Painter& painter, const std::string& sign, Color stripes) {
    for (float side : {-1.f, 1.f})
        painter.Fill({side * 109, -110},
                     Shape::Box({26, 236}, 8, Color::Hex(0x9A5A30), Color::Hex(0x7F4526)));
    painter.Fill({0, -278}, Theme::SmallShadow(Shape::Box({288, 22}, 10, DarkWood)));
    {
        // Only the lower half of each stripe is let through, so the cloth has a straight top and a
        // rounded hem. Seven stripes of 40 fill the 280 units exactly, and the even ones take the
        // given colour, so both ends have it.
        Painter::Window awning(painter, {-140, -286, 280, 100});
        for (int i = 0; i < 7; i++)
            painter.Fill({static_cast<float>(i - 3) * 40, -284},
                         Shape::Box({40, 68 + 68}, 18, i % 2 ? Color::Hex(0xFFF3DD) : stripes));
    }
    // Covers the cut upper edge of the stripes at -286.
    painter.Fill({0, -288}, Shape::Box({284, 6}, 3, DarkWood));
    // The sign grows with its text, with 20 units to spare on each side. The size measured must
    // stay the one that Write uses below.
    float width = Painter::Measure(sign, {.Size = 32}).x + 40;
    painter.Fill({0, -220}, Theme::SmallShadow(Shape::Box({width, 50}, 18, Theme::Green.Lip)));
    painter.Fill(
        {0, -224},
        Shape::Box({width, 46}, 18, Theme::Green.Top, Theme::Green.Bottom).WithBorder(4, Theme::White));
    painter.Write(sign, {0, -224}, Theme::OnPaint(Theme::Green, 32, 3));
}

// Hangs 14 bulbs on a wire of three arcs. The wire begins and ends 20 units outside the canvas,
// and those two ends carry no bulb.
void DrawLights(Painter& painter, float time) {
    constexpr int count = 15;
    constexpr std::string_view colors[] = {"yellow", "orange", "red", "green", "blue"};
    Vec2 before{-20, 30};
    for (int i = 0; i <= count; i++) {
        // Despite its name, sag is 1 where the wire is fastened, at 0, a third, two thirds and the
        // end, which gives y 30. In the middle of an arc it is 0 and y is 110, the lowest point.
        float part = static_cast<float>(i) / count,
              sag = 1 - std::pow(std::abs(std::sin(part * 3 * Pi)), 0.8f);
        Vec2 at{part * (CanvasSize.x + 40) - 20, 110 - 80 * sag};
        painter.Fill(before, Shape::Line(at - before, 5, Color::Hex(0x2F7466)));
        before = at;
        if (i == 0 || i == count) continue;
        // The 5 must match the number of colours above, and each name must be one that the theme
        // knows.
        Color light = Theme::PaintNamed(colors[i % 5])->Top;
        // Swings between 0 and 1 in about 3.7 seconds, each bulb 2.1 radians ahead of the one
        // before, so neighbours do not pulse together. The halo's opacity follows it from 0.15 to
        // 0.45.
        float glow = 0.5f + 0.5f * std::sin(time * 1.7f + static_cast<float>(i) * 2.1f);
        Painter::Scope bulb(painter, at + Vec2{0, 20});
        {
            Painter::Scope halo(painter, {}, {1, 1}, 0, 0.15f + 0.3f * glow);
            painter.Fill({}, Shape::Ellipse({62, 62}, Color::Hex(0xFFF3C4)));
        }
        painter.Fill({}, Shape::Ellipse({30, 36}, light));
    }
}

// The hangers are painted first, so the board covers their lower ends; at width 300 they are 114
// to either side. The width is not fitted to the name, so the caller must choose one that holds
// it.
void DrawNameBoard(Painter& painter, const std::string& name, float width) {
    for (float side : {-1.f, 1.f})
        painter.Fill({side * width * 0.38f, -58}, Shape::Box({8, 30}, 0, DarkWood));
    painter.Fill({0, 5}, Theme::MediumShadow(Shape::Box({width, 102}, 32, DarkWood)));
    painter.Fill({0, -4}, Shape::Box({width, 94}, 32, Color::Hex(0xB5683A), Color::Hex(0x9C5230))
                              .WithBorder(4, Color::Hex(0xE5A463)));
    painter.Write(
        name, {0, -6},
        {.Size = 70, .Ink = Color::Hex(0xFFF3D6), .Outline = 6, .OutlineColor = Color::Hex(0x5A2C16)});
}
