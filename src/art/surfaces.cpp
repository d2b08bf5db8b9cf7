/*
 * Paints the broad surfaces of a scene from sketches. The drawing functions at the end lay a base
 * and then look up the sketch's Kind in the map of its family, which leads to a pattern function.
 * Patterns keep nothing between calls, and the irregular ones start a Seeded generator from fixed
 * numbers, so that the same sketch gives the same picture again. Floors, walls, fronts and streets
 * are drawn inside a window, and their patterns count on it: they begin left of the area and run
 * past its far edges. Floors and streets first go to DrawGround and fronts to DrawWorldFront; the
 * maps serve what those decline.
 */
#include "art/surfaces.h"

#include <cmath>
#include <map>
#include <stdexcept>

#include "art/grounds.h"
#include "art/pen.h"
#include "art/world_fronts.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White;

// So many pieces from 0 on fill a length.
int Count(float length, float piece) {
    // Rounds up, so that a cut piece fills the rest: 150 pixels of rows 46 high give 3.26, hence 4
    // rows. The last one may stick out, which is left to the window of the caller.
    return static_cast<int>(std::ceil(length / piece));
}

// The keys are views and own no text. Literals live as long as the program; any other key would
// have to outlive its map.
template <class Draw>
using Kinds = std::map<std::string_view, Draw>;
template <class Draw>
Draw FindKind(const Kinds<Draw>& kinds, const Sketch& sketch) {
    auto known = kinds.find(sketch.Kind);
    // A Kind missing from the map ends in an exception that names it, instead of a surface without
    // its pattern.
    if (known == kinds.end()) throw std::invalid_argument("Nothing is drawn as '" + sketch.Kind + "'");
    return known->second;
}

using Surface = void (*)(Pen& pen, Rect area, Color a, Color b, const Sketch& sketch);

// --- Floors.

void Chequer(Pen& pen, Rect area, Color, Color dark, const Sketch& floor) {
    float w = floor.Number(0, 108), h = floor.Number(1, 70);
    // Draws the dark pieces alone, since DrawFloor has already laid the light colour. Row 0 starts
    // at column 1 and row 1 at column 0, and steps of two keep the colours alternating.
    for (int row = 0; row < Count(area.h, h); row++)
        for (int column = (row + 1) % 2; column < Count(area.w, w); column += 2)
            pen.Box(area.x + static_cast<float>(column) * w, area.y + static_cast<float>(row) * h, w, h,
                    dark);
}

// Serves as the planks of a floor and, through Quay, of a street. In both cases the light colour
// already lies below, so only odd rows get a tint of their own.
void Boards(Pen& pen, Rect area, Color light, Color dark, const Sketch& floor) {
    float h = floor.Number(0, 58);
    constexpr float length = 620;
    for (int row = 0; row < Count(area.h, h); row++) {
        float y = area.y + static_cast<float>(row) * h;
        if (row % 2) pen.Box(area.x, y, area.w, h, Mix(light, dark, 0.22f));
        pen.Box(area.x, y, area.w, 4, dark.Faded(0.75f));
        // Moves the joints from row to row: the rows start 0, 233, 466 and 79 pixels further left,
        // the last because 699 wraps at 620. That 620 is the length above, so change both
        // together.
        for (float x = area.x - static_cast<float>(row * 233 % 620); x < area.x + area.w; x += length)
            pen.Box(x, y + 6, 4, h - 8, dark.Faded(0.6f));
    }
}

void Mats(Pen& pen, Rect area, Color light, Color dark, const Sketch& floor) {
    constexpr float w = 250, h = 120;
    // Odd rows are moved right by half a mat, 125 pixels. Without column -1 they would leave a gap
    // of that width at the left edge.
    for (int row = 0; row < Count(area.h, h); row++)
        for (int column = -1; column <= Count(area.w, w); column++) {
            float x = area.x + static_cast<float>(column) * w + (row % 2 ? w / 2 : 0);
            float y = area.y + static_cast<float>(row) * h;
            // For column -1 the remainder can be -1, which still counts as true, so the colours go
            // on alternating to the left of 0.
            pen.Box(x, y, w, h, (column + row) % 2 ? light : Mix(light, dark, 0.4f));
            for (int straw = 1; straw < 6; straw++)
                pen.Box(x, y + static_cast<float>(straw) * h / 6, w, 2, dark.Faded(0.35f));
            pen.Box(x, y, w, 9, floor.Paint(2, Color::Hex(0x6B7F4A)));
            pen.Box(x, y, 3, h, dark);
        }
}

void Diamond(Pen& pen, Rect area, Color, Color dark, const Sketch& floor) {
    // A piece is two thirds as high as it is wide: the default of 130 gives rows about 87 apart.
    // Both loops go on past the area, so that the pattern also reaches the right and the lower
    // edge.
    float size = floor.Number(0, 130), height = size * 2 / 3;
    for (float y = area.y; y < area.y + area.h + height; y += height)
        for (float x = area.x + size / 2; x < area.x + area.w + size; x += size)
            pen.Peak(x, y - height / 2, size, height / 2, dark, 0);
}

// --- Walls.

void Bricks(Pen& pen, Rect area, Color, Color, const Sketch&) {
    // A brick of 84 by 40 sits in a cell of 90 by 46; the joints are the wall showing between
    // them. Odd rows move by half a cell, hence column -1. The colour comes from the position:
    // column 1 in row 0 gives 7 % 5 = 2 and is white, column 1 in row 1 gives 10 % 5 = 0 and is
    // brown.
    for (int row = 0; row < Count(area.h, 46); row++)
        for (int column = -1; column <= Count(area.w, 90); column++)
            pen.Box(area.x + static_cast<float>(column) * 90 + (row % 2 ? 48.f : 3.f),
                    area.y + static_cast<float>(row) * 46 + 3, 84, 40,
                    ((column * 7 + row * 3) % 5 ? White : Color::Hex(0x7A3A20)).Faded(0.13f), 8);
}

// Planks are 64 wide: a dark line of 4 and, on odd ones, a pale veil over the other 60. The
// gradient laid by DrawWall stays visible through both.
void UprightPlanks(Pen& pen, Rect area, Color, Color low, const Sketch&) {
    for (int i = 0; i < Count(area.w, 64); i++) {
        float x = area.x + static_cast<float>(i) * 64;
        pen.Box(x, area.y, 4, area.h, Darker(low, 0.16f).Faded(0.5f));
        if (i % 2) pen.Box(x + 4, area.y, 60, area.h, White.Faded(0.12f));
    }
}

// Tiles keep 6 pixels between them and their rows are not shifted, so columns can start at 0 here.
void SmallTiles(Pen& pen, Rect area, Color, Color, const Sketch&) {
    for (int row = 0; row < Count(area.h, 40); row++)
        for (int column = 0; column < Count(area.w, 60); column++)
            pen.Box(area.x + static_cast<float>(column) * 60 + 3, area.y + static_cast<float>(row) * 40 + 3,
                    54, 34, White.Faded((column + row) % 2 ? 0.28f : 0.12f), 5);
}

void Paper(Pen& pen, Rect area, Color top, Color bars, const Sketch&) {
    // Goes one panel beyond the right edge, because a post reaches 8 pixels to the left of its x
    // and may still show inside the area.
    for (float x = area.x; x < area.x + area.w + 180; x += 180) {
        pen.Box(x + 10, area.y + 6, 160, area.h - 12, {Lighter(top, 0.1f), top}, 4);
        // Bars stand at 38, 78, 118 and 158. The last covers 168 to 172 from x and so closes the
        // slit between the paper, which ends at 170, and the next post, which begins at 172.
        for (float bar = 38; bar < 160; bar += 40) pen.Box(x + 10 + bar, area.y + 6, 4, area.h - 12, bars);
        for (float y = 44; y < area.h; y += 44) pen.Box(x + 10, area.y + y, 160, 4, bars);
        pen.Box(x - 8, area.y, 18, area.h, Darker(bars, 0.3f));
    }
}

void Stones(Pen& pen, Rect area, Color top, Color, const Sketch&) {
    // The numbers are drawn in a fixed order: one start for each row, then width, side and
    // strength for each stone. One more call to any() would change all the stones after it.
    Seeded any(21);
    for (float y = area.y; y < area.y + area.h; y += 44)
        for (float x = area.x - any() * 50; x < area.x + area.w;) {
            // x moves on by this width, which has to stay above 0 for the row to end. With any()
            // between 0 and 1 it lies between 56 and 122, and the stone itself is 6 narrower for
            // the joints.
            float w = 56 + any() * 66;
            Color side = any() > 0.5f ? White : Color::Hex(0x8A7862);
            pen.Box(x + 3, y + 3, w - 6, 38, Mix(top, side, 0.12f + any() * 0.16f), 14);
            x += w;
        }
}

const Kinds<Surface> Floors{{"Chequer", Chequer}, {"Planks", Boards}, {"Mats", Mats}, {"Diamond", Diamond}};
// A name belongs to its family: "Planks" means Boards on floors, UprightPlanks on walls and Quay
// in streets.
const Kinds<Surface> Walls{{"Bricks", Bricks},
                           {"Planks", UprightPlanks},
                           {"Tiles", SmallTiles},
                           {"Paper", Paper},
                           {"Stone", Stones}};

// --- Awnings, from one side of the canvas to the other.

void Flower(Pen& pen, float x, float y, Color petals, Color middle) {
    // Petals lie 9 from the middle with a radius of 7, so a flower reaches 16 to each side. The
    // middle comes last and covers their inner ends.
    for (Vec2 petal : {Vec2{0, -9}, {9, 0}, {0, 9}, {-9, 0}}) pen.Disc(x + petal.x, y + petal.y, 7, petals);
    pen.Disc(x, y, 6, middle);
}

void Stripes(Pen& pen, float y, Color a, Color b, const Sketch&) {
    // The first pass draws strips 48 high with all corners rounded; the second lays square ones 22
    // high over their tops, so that only the lower ends stay round. 18 strips of 60 cover 1080
    // pixels whatever CanvasSize.x is, so a wider canvas needs more of them.
    for (float height : {48.f, 22.f})  // round feet on straight strips
        for (int i = 0; i < 18; i++)
            pen.Box(static_cast<float>(i) * 60, height > 40 ? y : y - 4, 60, height, i % 2 ? b : a,
                    height > 40 ? 20.f : 0.f);
    pen.Box(0, y - 10, CanvasSize.x, 10, Darker(a, 0.35f), 4);
}

void Cloth(Pen& pen, float y, Color a, Color b, const Sketch&) {
    pen.Box(0, y - 8, CanvasSize.x, 12, Color::Hex(0x5B3524), 4);
    for (int i = 0; i < 12; i++) {
        float x = static_cast<float>(i) * 90;
        pen.Box(x + 3, y, 84, 48, i % 2 ? Darker(a, 0.08f) : a, 5);
        pen.Disc(x + 45, y + 24, 13, b);
    }
}

void Roof(Pen& pen, float y, Color a, Color, const Sketch&) {
    // The ridges start at y - 14 and the beam drawn last covers their upper ends. A ridge is 20
    // wide from x - 18, which puts its middle, and that of the round tile ends, at x - 8.
    pen.Box(0, y - 14, CanvasSize.x, 40, {Lighter(a, 0.08f), Darker(a, 0.12f)});
    for (int i = 0; i < 31; i++) {
        float x = static_cast<float>(i) * 36;
        pen.Box(x - 18, y - 14, 20, 46, Lighter(a, 0.16f), 10);
        pen.Disc(x - 8, y + 28, 11, Darker(a, 0.25f));
        pen.Disc(x - 8, y + 28, 6, Lighter(a));
    }
    pen.Box(0, y - 18, CanvasSize.x, 10, Darker(a, 0.3f), 4);
}

void Vines(Pen& pen, float y, Color leaves, Color, const Sketch& awning) {
    pen.Box(0, y - 8, CanvasSize.x, 16, Color::Hex(0x8A5A38), 5);
    for (int i = 0; i < 40; i++) {
        // A generator for each leaf, seeded by its index, keeps a leaf as it is when the number of
        // leaves changes. Leaves are 28 apart with a radius of at least 20, so they overlap into a
        // closed row.
        Seeded any(i + 3);
        float down = any() * 14, radius = 20 + any() * 8;
        pen.Disc(static_cast<float>(i) * 28, y + down, radius, any() > 0.5f ? Darker(leaves, 0.1f) : leaves);
    }
    // Whether a third colour was given decides between flowers and grapes; the return keeps the
    // grapes off flowering vines.
    if (awning.Colors.size() > 2) {
        for (int i = 0; i < 18; i++)
            Flower(pen, 30 + static_cast<float>(i) * 61, y + 14 + static_cast<float>(i % 3) * 7,
                   awning.Paint(2), Color::Hex(0xFFD447));
        return;
    }
    // Odd bunches move 20 to the right: they start at 56, 196, 296 and 436, with gaps of 140 and
    // 100 in turn.
    for (int i = 0; i < 9; i++)
        for (Vec2 grape : {Vec2{0, 0}, {11, 0}, {5, 10}, {16, 10}, {8, 20}, {-6, 2}})
            pen.Disc(56 + static_cast<float>(i * 120 + i % 2 * 20) + grape.x, y + 22 + grape.y, 8,
                     Color::Hex(0x8450C4));
}

using Awning = void (*)(Pen& pen, float y, Color a, Color b, const Sketch& awning);
const Kinds<Awning> Awnings{{"Stripes", Stripes}, {"Cloth", Cloth}, {"Roof", Roof}, {"Vines", Vines}};

// --- Fronts, to their foot.

void LowWall(Pen& pen, Rect area, Color a, Color b) {
    float foot = area.y + area.h;
    // The dark box is 9 higher than the gradient drawn over it and shows as a shaded strip at the
    // foot. The cap follows last and hides the upper edge of both.
    pen.Box(area.x, foot - 66, area.w, 66, Darker(b, 0.25f));
    pen.Box(area.x, foot - 66, area.w, 57, {a, b});
    pen.Box(area.x, foot - 74, area.w, 20, Lighter(a, 0.55f), 8);
}

void Hedge(Pen& pen, Rect area, Color, Color, const Sketch&) {
    float foot = area.y + area.h;
    for (int i = 0; i <= Count(area.w, 46); i++)
        pen.Disc(area.x + static_cast<float>(i) * 46, foot - 80 + (i % 2 ? 6.f : 0.f), 34,
                 Color::Hex(i % 2 ? 0x6FB34C : 0x7CC257));
    // Closes the gaps between the round leaves. The wall is drawn at the end and hides the lower
    // part of the hedge, including half of the flowers at foot - 76, since its cap begins at foot
    // - 74.
    pen.Box(area.x, foot - 82, area.w, 40, Color::Hex(0x68A946));
    for (int i = 0; i < Count(area.w, 92); i++)
        Flower(pen, area.x + 40 + static_cast<float>(i) * 92, foot - 92 + (i % 2 ? 16.f : 0.f),
               i % 3 ? White : Color::Hex(0xFFD447), Color::Hex(i % 3 ? 0xFFC21F : 0xF57A1F));
    LowWall(pen, area, Color::Hex(0xD9694C), Color::Hex(0xBF5238));
}

void Pots(Pen& pen, Rect area, Color a, Color b, const Sketch& front) {
    static const std::vector<std::string> flowers{"🌷", "🌻", "🌿", "🌹"};
    // The stock flowers stand in for missing words, so glyphs is not empty and the remainder below
    // has something to divide by.
    const auto& glyphs = front.Words.empty() ? flowers : front.Words;
    float foot = area.y + area.h;
    LowWall(pen, area, a, b);
    for (int i = 0; i < Count(area.w, 104); i++) {
        float x = area.x + 52 + static_cast<float>(i) * 104;
        // The plant comes before its pot, whose rim then hides the lower end. The pot ends at foot
        // - 70, on the cap of the low wall.
        pen.Glyph(glyphs[static_cast<size_t>(i) % glyphs.size()], x, foot - 112, 60);
        pen.Box(x - 26, foot - 96, 52, 26, Color::Hex(0xC86A48), 8);
        pen.Box(x - 30, foot - 100, 60, 12, Color::Hex(0xDB8260), 6);
    }
}

void Rope(Pen& pen, Rect area, Color, Color, const Sketch&) {
    constexpr Color blue = Color::Hex(0x2F7FB5);
    float foot = area.y + area.h;
    pen.Box(area.x, foot - 18, area.w, 18, Color::Hex(0x8C6A4A));
    pen.Box(area.x, foot - 22, area.w, 14, Color::Hex(0xC9A06C), 5);
    for (float x = area.x + 24; x < area.x + area.w; x += 150) {
        auto hanging = [&](int i) {
            float part = static_cast<float>(i) / 10;
            // A parabola: no sag at the posts, where part is 0 or 1, and 96 * 0.5 * 0.5 = 24
            // pixels in the middle. The 150 has to equal the step of both loops, or the ropes miss
            // their posts.
            return Vec2{x + part * 150, foot - 74 + 96 * part * (1 - part)};
        };
        for (int i = 0; i < 10; i++) {
            Vec2 from = hanging(i), to = hanging(i + 1);
            pen.Line(from.x, from.y, to.x, to.y, 9, Color::Hex(0xEAD3A2));
        }
    }
    // Posts follow after all ropes and cover the places where two of them meet.
    for (float x = area.x + 24; x < area.x + area.w; x += 150) {
        pen.Box(x - 15, foot - 92, 30, 84, {White, Color::Hex(0xDCE7EA)}, 10);
        pen.Box(x - 15, foot - 62, 30, 18, blue);
        pen.Disc(x, foot - 94, 17, blue);
    }
}

void BambooFence(Pen& pen, Rect area, Color, Color, const Sketch&) {
    float foot = area.y + area.h;
    for (int i = 0; i <= Count(area.w, 22); i++) {
        float x = area.x + static_cast<float>(i) * 22 + 8;
        // Heights repeat after three canes and colours after two, so the fence repeats after six,
        // or 132 pixels.
        pen.Line(x, foot - 8, x, foot - 76 - static_cast<float>(i % 3) * 5, 17,
                 Color::Hex(i % 2 ? 0xB9A85A : 0xCDBB6A));
    }
    for (float up : {62.f, 28.f}) pen.Box(area.x, foot - up, area.w, 9, Color::Hex(0x4A3A2A));
}

void Lattice(Pen& pen, Rect area, Color a, Color b, const Sketch&) {
    float foot = area.y + area.h;
    pen.Box(area.x, foot - 84, area.w, 84, b);
    for (int i = 0; i < Count(area.w, 30); i++)
        pen.Box(area.x + static_cast<float>(i) * 30, foot - 78, 16, 70, a, 3);
    pen.Box(area.x, foot - 90, area.w, 14, Darker(b, 0.3f), 5);
    pen.Box(area.x, foot - 12, area.w, 12, Darker(b, 0.35f));
}

void StoneWall(Pen& pen, Rect area, Color a, Color b, const Sketch& front) {
    float foot = area.y + area.h;
    Rect wall{area.x, foot - 70, area.w, 70};
    pen.Box(wall.x, wall.y, wall.w, wall.h, {a, b});
    // Stones leaves its joints open, so the gradient has to lie there first.
    Stones(pen, wall, a, b, front);
    pen.Box(area.x, foot - 80, area.w, 16, Lighter(a, 0.35f), 7);
}

void Balusters(Pen& pen, Rect area, Color a, Color b, const Sketch&) {
    float foot = area.y + area.h;
    pen.Box(area.x, foot - 14, area.w, 14, Darker(b, 0.1f));
    for (int i = 0; i < Count(area.w, 44); i++)
        pen.Box(area.x + static_cast<float>(i) * 44 + 12, foot - 72, 20, 62, {a, b}, 10);
    pen.Box(area.x, foot - 84, area.w, 18, Lighter(a, 0.3f), 7);
}

void Platform(Pen& pen, Rect area, Color, Color, const Sketch&) {
    constexpr Color iron = Color::Hex(0x55606E);
    float foot = area.y + area.h;
    pen.Box(area.x, foot - 40, area.w, 40, Color::Hex(0x8D8F98));
    for (int i = 0; i < Count(area.w, 24); i++)
        pen.Disc(area.x + 12 + static_cast<float>(i) * 24, foot - 24, 7, Color::Hex(0xFFD447));
    pen.Box(area.x, foot - 40, area.w, 6, White);
    for (float x = area.x + 60; x < area.x + area.w; x += 200) {
        pen.Box(x - 4, foot - 96, 8, 70, iron);
        pen.Box(x - 60, foot - 104, 120, 12, iron, 6);
    }
}

const Kinds<Surface> Fronts{{"Hedge", Hedge},         {"Pots", Pots},        {"Rope", Rope},
                            {"Bamboo", BambooFence},  {"Lattice", Lattice},  {"Stone", StoneWall},
                            {"Balusters", Balusters}, {"Platform", Platform}};

// --- Streets, below the kerb.

void Cobbles(Pen& pen, Rect area, Color a, Color, const Sketch&) {
    Seeded any(5);
    for (int row = 0; row < Count(area.h, 34); row++)
        for (int column = -1; column <= Count(area.w, 58); column++)
            pen.Box(area.x + static_cast<float>(column) * 58 + (row % 2 ? 32.f : 3.f),
                    area.y + static_cast<float>(row) * 34 + 3, 52, 28, Mix(a, White, 0.06f + any() * 0.16f),
                    12);
}

void Road(Pen& pen, Rect area, Color, Color, const Sketch&) {
    for (float x = area.x + 20; x < area.x + area.w; x += 180)
        pen.Box(x, area.y + 84, 96, 12, Color::Hex(0xF4EBD2, 0.85f), 6);
}

void Quay(Pen& pen, Rect area, Color a, Color b, const Sketch&) {
    // Boards reads the height of a plank from its sketch. Passing this one keeps planks 40 high,
    // whatever numbers the street has.
    static const Sketch planks("Planks 40");
    Boards(pen, area, a, b, planks);
}

void Gravel(Pen& pen, Rect area, Color a, Color, const Sketch&) {
    Seeded any(8);
    // The number of pebbles is fixed, so a larger street is more thinly strewn.
    for (int i = 0; i < 260; i++) {
        float x = area.x + any() * area.w, y = area.y + any() * area.h;
        float w = 10 + std::round(any() * 5) * 2, h = 6 + std::round(any() * 2) * 2;
        pen.Oval(x, y, w, h, Mix(a, any() > 0.5f ? White : Color::Hex(0x7A6650), 0.22f));
    }
}

void Rails(Pen& pen, Rect area, Color a, Color, const Sketch&) {
    for (float y : {area.y + 40, area.y + 112}) {
        pen.Box(area.x, y - 10, area.w, 32, Darker(a, 0.14f));
        pen.Box(area.x, y + 7, area.w, 6, Color::Hex(0x4B4F5A));
        pen.Box(area.x, y, area.w, 8, Color::Hex(0xD4DBE2));
    }
}

const Kinds<Surface> Streets{
    {"Cobbles", Cobbles}, {"Road", Road}, {"Planks", Quay}, {"Gravel", Gravel}, {"Rails", Rails}};
}  // namespace

void DrawFloor(Painter& painter, Rect area, const Sketch& floor) {
    if (DrawGround(painter, area, floor)) return;
    // Stays in force until the function returns, and so also around the pattern called at the end.
    Painter::Window window(painter, area);
    Pen pen(painter);
    Color light = floor.Paint(0), dark = floor.Paint(1);
    pen.Box(area.x, area.y, area.w, area.h, light);
    FindKind(Floors, floor)(pen, area, light, dark, floor);
}

void DrawWall(Painter& painter, Rect area, const Sketch& wall) {
    Painter::Window window(painter, area);
    Pen pen(painter);
    Color top = wall.Paint(0), low = wall.Paint(1);
    pen.Box(area.x, area.y, area.w, area.h, {top, low});
    FindKind(Walls, wall)(pen, area, top, low, wall);
}

void DrawAwning(Painter& painter, float y, const Sketch& awning) {
    Pen pen(painter);
    pen.Box(0, y + 4, CanvasSize.x, 44, Theme::Ink.Faded(0.12f));
    FindKind(Awnings, awning)(pen, y, awning.Paint(0), awning.Paint(1), awning);
}

void DrawFront(Painter& painter, float x, float w, float foot, const Sketch& front) {
    constexpr float height = 150;  // with flowers
    Rect area{x, foot - height, w, height};
    // Patterns measure upwards from the foot, the lower edge of area. The window reaches 20 below
    // it: with foot at 1000, area covers 850 to 1000 and the window 850 to 1020.
    Painter::Window window(painter, {x, foot - height, w, height + 20});
    Pen pen(painter);
    if (DrawWorldFront(pen, area, front.Kind)) return;
    FindKind(Fronts, front)(pen, area, front.Paint(0), front.Paint(1), front);
}

void DrawStreet(Painter& painter, Rect area, const Sketch& street) {
    if (DrawGround(painter, area, street)) return;
    Painter::Window window(painter, area);
    Pen pen(painter);
    Color pavement = street.Paint(0), road = street.Paint(1);
    pen.Box(area.x, area.y, area.w, 60, pavement);
    for (float x = area.x + 40; x < area.x + area.w; x += 130)
        pen.Box(x, area.y, 4, 52, Darker(pavement, 0.12f));
    pen.Box(area.x, area.y + 52, area.w, 12, Darker(pavement, 0.24f));
    // The kerb ends at 64, so patterns count from there: the dashes of Road, at 84, lie 148 below
    // the upper edge of the street. The area has to be higher than 64 to leave room for a pattern.
    Rect below{area.x, area.y + 64, area.w, area.h - 64};
    pen.Box(below.x, below.y, below.w, below.h, road);
    FindKind(Streets, street)(pen, below, road, Darker(road), street);
}
