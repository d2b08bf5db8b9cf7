/*
 * Draws single things and the fittings of a house from simple shapes and glyphs. A thing is drawn
 * around the origin: what stands on the ground has its foot near y = 0 and grows towards negative
 * y. DrawThing finds the Kind of a sketch in the Things table and otherwise takes the Kind itself
 * as a glyph; WidthOf makes the same choice and has to stay in step with it. DrawStanding keeps
 * the picture under the text of the sketch, so a thing may depend on nothing but its sketch.
 * Counter, doorway, signs and name board go straight to the painter.
 */
#include "art/things.h"

#include <cmath>
#include <map>

#include "art/pen.h"
#include "art/trimmings.h"
#include "art/views.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, DarkWood = Color::Hex(0x7F4526), Wood = Color::Hex(0x8A5230),
                PaleWood = Color::Hex(0xC98A4E);

// Where the i-th of so many stands, in a row around 0.
float InRow(size_t i, size_t count, float step) {
    // Three with a step of 40 stand at -40, 0 and 40, two at -20 and 20. The count must not be 0,
    // as count - 1 would wrap around; callers ask only from within a loop that has something to
    // place.
    return (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step;
}

void Dresser(Pen& pen, const Sketch& s) {
    constexpr Color top = Color::Hex(0xD99A5E), low = Color::Hex(0xB9743E);
    // Doors are as near to 90 wide as whole doors allow: 170 / 90 rounds to 2 doors of 85. The
    // width has to be at least 45, where the first door appears, because it is divided by their
    // number.
    float w = s.Number(0, 170), doors = std::round(w / 90), door = w / doors;
    pen.Shadow(0, 2, w + 10);
    pen.Box(-w / 2, -104, w, 104, Darker(low), 12);
    pen.Box(-w / 2, -104, w, 94, {top, low}, 12);
    for (float i = 0; i < doors; i++) {
        float x = -w / 2 + i * door;
        pen.Box(x + 10, -76, door - 20, 56, Darker(low, 0.1f), 8);
        pen.Box(x + 14, -72, door - 28, 48, Lighter(top, 0.12f), 5);
        pen.Disc(x + door / 2, -48, 6, Color::Hex(0xFFD447));
    }
    // The same top once more in a darker colour and 4 lower, which leaves its front edge showing
    // below the light one.
    pen.Box(-w / 2 - 10, -122, w + 20, 30, Darker(Color::Hex(0xF5D6A4), 0.25f), 10);
    pen.Box(-w / 2 - 10, -126, w + 20, 26, {Color::Hex(0xFFEBC9), Color::Hex(0xF5D6A4)}, 10);
    size_t count = s.Words.size();
    // Shares out the width less 30, so more glyphs stand closer: three on 170 are 49 apart.
    // Without words the loop does not run, and nothing is divided by 0.
    for (size_t i = 0; i < count; i++)
        pen.Glyph(s.Words[i], InRow(i, count, (w - 30) / static_cast<float>(count) * 1.05f), -150, 64);
}

// The dish of the day, and what it costs.
void Board(Pen& pen, const Sketch& s) {
    pen.Shadow(0, 0, 110);
    pen.Line(-38, -4, -26, -140, 10, Wood);
    pen.Line(38, -4, 26, -140, 10, Wood);
    pen.Box(-54, -152, 108, 118, Color::Hex(0xA86E3A), 10);
    pen.Box(-45, -143, 90, 100, Color::Hex(0x3E4A44), 6);
    // The first word is the large one at -106 and the second a smaller one at -62. A third would
    // land at -18, below the board, which ends at -34, so two words are what fits.
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], 0, -106 + 44 * static_cast<float>(i), i ? 34 : 52);
}

void PottedTree(Pen& pen, const Sketch& s) {
    const std::string fruit = s.Words.empty() ? "🍋" : s.Words.front();
    pen.Shadow(0, 0, 90);
    pen.Line(0, -50, 0, -110, 12, Color::Hex(0x8A5A38));
    int leaves = 0;
    // The first element names its type and the others in the braces take theirs from it; it has to
    // stay spelt out. The counter gives the leaves their two greens in turn.
    for (auto [x, y, r] : {std::tuple{-32.f, -132.f, 36.f}, {32, -134, 38}, {0, -166, 44}, {0, -126, 34}})
        pen.Disc(x, y, r, Color::Hex(leaves++ % 2 ? 0x6FB34C : 0x7CC257));
    for (Vec2 at : {Vec2{-34, -128}, {24, -150}, {4, -112}, {-8, -178}, {40, -118}})
        pen.Glyph(fruit, at.x, at.y, 30);
    // The pot comes after the trunk, which reaches down to -50, and hides its end.
    pen.Box(-34, -58, 68, 58, {Color::Hex(0xD9704C), Color::Hex(0xB5523A)}, 12);
    pen.Box(-40, -64, 80, 18, Color::Hex(0xE58A64), 8);
}

void Cart(Pen& pen, const Sketch& s) {
    Color a = s.Paint(0, Color::Hex(0xE4574B)), b = s.Paint(1, Color::Hex(0xFFF3DC));
    pen.Shadow(0, 0, 230, 26);
    // Wheels come first, so that the body, down to -36, covers their upper part.
    for (float x : {-74.f, 74.f}) {
        pen.Disc(x, -22, 26, DarkWood);
        pen.Disc(x, -22, 17, Color::Hex(0xE5A463));
        pen.Disc(x, -22, 6, DarkWood);
    }
    for (float x : {-100.f, 92.f}) pen.Box(x, -214, 9, 160, Wood);
    pen.Box(-112, -92, 224, 56, Darker(a, 0.3f), 10);
    pen.Box(-112, -92, 224, 46, {Lighter(a, 0.12f), a}, 10);
    pen.Box(-112, -74, 224, 10, b.Faded(0.8f));
    size_t count = s.Words.size();
    // The glyphs share 200 pixels: four stand 50 apart. Every second one is raised by 8, and more
    // than three are drawn smaller.
    for (size_t i = 0; i < count; i++)
        pen.Glyph(s.Words[i], InRow(i, count, 200 / static_cast<float>(count)), -118 - (i % 2 ? 8.f : 0.f),
                  count > 3 ? 56 : 64);
    pen.Box(-130, -232, 260, 12, Darker(a, 0.35f), 5);
    // Two passes as in a striped awning: long strips with round corners, then short square ones
    // over their tops. Six strips of 42 run from -126 to 126, just inside the bar of the roof.
    for (auto [height, radius] : {std::pair{44.f, 14.f}, {24.f, 0.f}})
        for (int i = 0; i < 6; i++)
            pen.Box(-126 + static_cast<float>(i) * 42, -226, 42, height, i % 2 ? b : a, radius);
}

// Glyphs in the water, the first one at the left.
void Pond(Pen& pen, const Sketch& s) {
    Seeded any(6);
    pen.Oval(0, -34, 270, 96, Color::Hex(0x8C8A80));
    // Fourteen stones on an ellipse, 122 to each side and 40 up and down. The water is drawn after
    // them and covers their inner ends.
    for (int i = 0; i < 14; i++) {
        float angle = static_cast<float>(i) / 14 * 2 * Pi;
        pen.Oval(std::cos(angle) * 122, -36 + std::sin(angle) * 40, 52, 34,
                 Mix(Color::Hex(0xA9A79C), Color::Hex(0xD9D6C6), any()));
    }
    pen.Oval(0, -38, 214, 62, {s.Paint(0, Color::Hex(0x8FD6E0)), s.Paint(1, Color::Hex(0x5FB3C6))});
    pen.Oval(-30, -50, 90, 10, White.Faded(0.4f));
    // The first glyph stands at -50 and can be given a size. It moves up by half of what it grows,
    // so its lower edge stays in place: size 80 puts the middle at -63, and 40 below that is -23,
    // as with size 54. The others follow at 40, -10 and -60, tilted.
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], i ? 40 - 50 * static_cast<float>(i - 1) : -50,
                  i ? -40 : -50 - (s.Number(0, 54) - 54) / 2, i ? 50 : s.Number(0, 54), i ? 10 : 0);
}

void Cask(Pen& pen, float x, float y, float size, Color color) {
    // Placed first and scaled second, so that the size does not change x and y. Both last until
    // the function returns, and everything below is in the cask's own pixels, with its foot at 0.
    Painter::Scope place(pen.On, {x, y});
    Painter::Zoom zoom(pen.On, size);
    pen.Shadow(0, 0, 100);
    pen.Box(-44, -104, 88, 104, {Lighter(color, 0.1f), Darker(color, 0.12f)}, 26);
    for (float hoop : {-88.f, -56.f, -24.f}) pen.Box(-46, hoop, 92, 10, Color::Hex(0x5F4A42), 4);
    for (float gap : {-18.f, 10.f}) pen.Box(gap, -102, 3, 100, Darker(color, 0.3f).Faded(0.5f));
    pen.Oval(0, -102, 76, 20, Darker(color, 0.25f));
}

void Lifebuoy(Pen& pen, float y, float radius) {
    pen.On.Fill({0, y}, Shape::Arc(radius * 2, radius / 2, 1, White));
    // Four red pieces, a tenth of the ring each, at 25, 115, 205 and 295 degrees on the white
    // ring.
    for (int i = 0; i < 4; i++) {
        Painter::Scope turned(pen.On, {0, y}, {1, 1}, static_cast<float>(i) * 90 + 25);
        pen.On.Fill({}, Shape::Arc(radius * 2, radius / 2, 0.1f, Color::Hex(0xF0604E)));
    }
}

void Barrel(Pen& pen, const Sketch& s) {
    const Color oak = s.Paint(0, Color::Hex(0xB9743E));
    // The pair has fixed sizes and returns at once, so neither a number nor "Lifebuoy" has an
    // effect with "Two". The cask at the left stands 8 higher and is drawn first, as the one
    // further back.
    if (s.Has("Two")) {
        Cask(pen, -56, -8, 1.15f, oak);
        return Cask(pen, 56, 0, 1.15f, Color::Hex(0x8A4A5A));
    }
    Cask(pen, 0, 0, s.Number(0, 1), oak);
    if (s.Has("Lifebuoy")) Lifebuoy(pen, -54, 40);
}

void Rowboat(Pen& pen, const Sketch& s) {
    pen.Shadow(0, 0, 270, 30);
    {
        // Shows only the part of the box below -92: a straight upper edge, with round corners at
        // the bottom. The braces end the window before the ice and the food, which rise above the
        // hull.
        Painter::Window hull(pen.On, {-150, -92, 300, 92});
        pen.Box(-136, -180, 272, 176, {Color::Hex(0x2C7FB8), Color::Hex(0x1F6394)}, 84);
    }
    pen.Box(-126, -112, 252, 44, Color::Hex(0xEAF6FA), 20);
    Seeded any(4);
    for (int i = 0; i < 22; i++) {  // ice
        Painter::Scope cube(pen.On, {-107 + any() * 214, -104 + any() * 22}, {1, 1},
                            std::round(any() * 6) * 10);
        pen.Box(-11, -9, 22, 17, any() > 0.5f ? White : Color::Hex(0xCDE9F2), 5);
    }
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], InRow(i, s.Words.size(), 46), -116 - (i % 2 ? 10.f : 0.f), 62, i % 2 ? 8 : -10);
    // The rim is drawn after ice and glyphs and covers their lower ends, so that they seem to lie
    // inside the boat.
    pen.Box(-140, -94, 280, 18, White, 9);
    pen.Box(-140, -80, 280, 5, Color::Hex(0xBFD6E0), 2);
    pen.Glyph("⭐", 0, -46, 46);
}

// A lantern on a post, to the right or to the left.
void Post(Pen& pen, const Sketch& s) {
    // Mirrors everything drawn after it for "left", so one set of numbers serves both sides.
    Painter::Scope side(pen.On, {}, {s.Has("left") ? -1.f : 1.f, 1});
    pen.Shadow(0, 0, 60);
    pen.Box(-7, -190, 14, 190, Color::Hex(0x4A2E34), 6);
    pen.Box(-20, -12, 40, 12, Color::Hex(0x3A2228), 6);
    pen.Line(0, -184, 34, -184, 8, Color::Hex(0x4A2E34));
    pen.Lantern(34, -142, 1.05f, s.Paint(0, Color::Hex(0xF2564D)));
}

void Crate(Pen& pen, const Sketch& s) {
    Painter::Zoom size(pen.On, s.Number(0, 1));
    // Takes the words in turn, so a few fill all five places: two words give 0, 1, 0 at the back
    // and 1, 0 in front. There has to be at least one, since the remainder is taken by their
    // number.
    auto glyph = [&](size_t i) { return s.Words.at(i % s.Words.size()); };
    pen.Shadow(0, 0, 140);
    for (size_t i = 0; i < 3; i++) pen.Glyph(glyph(i), InRow(i, 3, 38), -84 - (i % 2 ? 10.f : 0.f), 62);
    for (size_t i = 0; i < 2; i++) pen.Glyph(glyph(i + 1), InRow(i, 2, 40), -70, 58);
    // The box follows after the glyphs and hides their lower halves. Its slats are 17 high and 21
    // apart, so the dark back shows through gaps of 4.
    pen.Box(-66, -62, 132, 62, Color::Hex(0x8A5A32), 8);
    for (float i = 0; i < 3; i++)
        pen.Box(-66, -62 + i * 21, 132, 17, {Color::Hex(0xD9A066), Color::Hex(0xC4874C)}, 5);
    for (float x : {-58.f, 46.f}) pen.Box(x, -62, 12, 60, Color::Hex(0xA86E3A), 3);
}

// A kettle on a fire.
void Hearth(Pen& pen, const Sketch&) {
    constexpr Color iron = Color::Hex(0x3A3030);
    pen.Shadow(0, 0, 220, 26);
    pen.Box(-104, -58, 208, 58, Color::Hex(0x4A342A), 10);
    pen.Box(-92, -70, 184, 40, Color::Hex(0x8C8A88), 8);
    pen.Box(-80, -64, 160, 24, iron, 6);
    for (float x : {-34.f, 34.f}) pen.Glyph("🔥", x, -78, 54);
    pen.Glow(0, -70, 120, Color::Hex(0xFF9A3D), 0.35f);
    pen.Line(0, -230, 0, -140, 6, iron);
    // The kettle is drawn after the flames and reaches down to -84, so it covers their tips.
    pen.Box(-46, -146, 92, 62, {Color::Hex(0x5A5A66), Color::Hex(0x35353F)}, 28);
    pen.Box(-52, -146, 104, 12, Color::Hex(0x6E6E7A), 6);
}

// Views that are large enough to stand in a house.
void Near(Pen& pen, const std::string& view, float shadow) {
    // The view arrives as the text of a sketch and is parsed here like any other, which lets the
    // callers put it together from strings.
    pen.Shadow(0, 0, shadow);
    DrawView(pen.On, Sketch(view));
}
void Palm(Pen& pen, const Sketch& s) {
    Near(pen, Format("Palm 0 0 {0} {1}", {s.Number(0, 230), s.Number(1, 30)}), 90);
}
void Fir(Pen& pen, const Sketch&) {
    Near(pen, "Fir 0 0 0.8", 90);
}
void Column(Pen& pen, const Sketch&) {
    Near(pen, "Columns 0 0 1 250", 96);
}
void Barge(Pen& pen, const Sketch& s) {
    // Hands on everything behind the kind, such as colours or words, after the three fixed
    // numbers. This relies on the line beginning with its kind.
    Near(pen, "Barge 0 0 1.12 " + s.Line.substr(s.Kind.size()), 270);
}

void Flag(Pen& pen, const Sketch&) {
    pen.Shadow(0, 0, 60);
    pen.Line(0, 0, 0, -170, 7, Color::Hex(0xE3E8F2));
    pen.Box(3, -168, 96, 62, {Color::Hex(0xFF8A4C), Color::Hex(0xF0641E)}, 6);
    pen.Glyph("🍴", 52, -137, 46);
}

// Brings in the harvest.
void Rover(Pen& pen, const Sketch& s) {
    constexpr Color dark = Color::Hex(0x3E4560);
    pen.Shadow(0, 0, 190, 26);
    pen.Line(44, -84, 62, -140, 6, Color::Hex(0x7F8BA3));
    pen.Glyph("📡", 66, -146, 56);
    // Counted from the left end instead of the middle, because the dish stands at 66: three words
    // take -46, -6 and 34. The body is drawn later and covers their lower ends.
    for (size_t i = 0; i < s.Words.size(); i++)
        pen.Glyph(s.Words[i], -46 + static_cast<float>(i) * 40, -98, 52);
    pen.Box(-84, -82, 168, 46, Color::Hex(0x8E9AB4), 16);
    pen.Box(-84, -86, 168, 44, {Color::Hex(0xFFFFFF), Color::Hex(0xD7DFEC)}, 16);
    pen.Box(-84, -64, 168, 9, Color::Hex(0xFF9A3D));
    pen.Disc(58, -70, 9, {Color::Hex(0xBDF3FF), Color::Hex(0x3F9AD0)});
    for (float x : {-56.f, 0.f, 56.f}) {
        pen.Disc(x, -24, 25, dark);
        pen.Disc(x, -24, 13, Color::Hex(0xC3CCDC));
        pen.Disc(x, -24, 5, dark);
    }
}

void Presents(Pen& pen, const Sketch&) {
    pen.Shadow(0, 0, 170);
    pen.Glyph("🎁", -44, -40, 92);
    pen.Glyph("🎁", 46, -36, 82);
    pen.Glyph("🧸", 4, -92, 76);
    pen.Glyph("🪀", 72, -88, 44);
}

// --- On walls and floors.

void Oven(Pen& pen, const Sketch&) {
    pen.Box(-34, -330, 68, 170, Color::Hex(0xC9714A));
    for (int i = 0; i < 7; i++)
        pen.Box(-34 + static_cast<float>(i % 2) * 38, -330 + static_cast<float>(i) * 24, 30, 20,
                Color::Hex(0xE09A72, 0.7f), 4);
    {
        // A box as wide as twice its radius has a half circle for its top. It is 420 high, so its
        // lower round end falls below 0, where the window cuts it off. The mouth below is made in
        // the same way.
        Painter::Window dome(pen.On, {-170, -232, 340, 232});
        pen.Box(-150, -216, 300, 420, Color::Hex(0xA9573A), 150);
        pen.Box(-140, -206, 280, 400, {Color::Hex(0xF6C7A0), Color::Hex(0xE3A074)}, 140);
        Seeded any(3);
        for (int row = 0; row < 6; row++)
            for (int i = 0; i < 8; i++)
                pen.Box(-150 + static_cast<float>(i * 42 + row % 2 * 21), -200 + static_cast<float>(row) * 34,
                        36, 28, (any() > 0.5f ? White : Color::Hex(0x9A4A2C)).Faded(0.14f), 7);
    }
    // Opened after the window of the dome has closed, and kept to the end, so that fire and glow
    // stay inside the mouth.
    Painter::Window mouth(pen.On, {-88, -150, 176, 150});
    pen.Box(-88, -146, 176, 260, Color::Hex(0xF2C9A0), 80);
    pen.Box(-72, -130, 144, 240, Color::Hex(0x3A1A12), 70);
    pen.Glow(0, -14, 110, Color::Hex(0xFF9A3D), 1);
    for (float i = -1; i <= 1; i++) pen.Glyph("🔥", i * 40, i == 0 ? -48 : -36, i == 0 ? 72 : 54);
    pen.Box(-70, -14, 140, 14, Color::Hex(0x7A3A22));
}

void Shelf(Pen& pen, const Sketch& s) {
    size_t count = s.Words.size();
    // The board grows with its words: three need 194 pixels. Its origin is the upper edge of the
    // board, not a foot, and the glyphs stand above it.
    float w = static_cast<float>(count) * 58 + 20;
    pen.Box(-w / 2, 0, w, 14, Wood, 5);
    pen.Box(-w / 2, -3, w, 10, PaleWood, 4);
    for (float x : {-w / 2 + 20, w / 2 - 28}) pen.Box(x, 10, 8, 20, Wood, 3);
    for (size_t i = 0; i < count; i++) pen.Glyph(s.Words[i], InRow(i, count, 58), -28, 54);
}

void Window(Pen& pen, const Sketch& s) {
    constexpr float w = 170, h = 112;
    pen.Box(-w / 2 - 14, -14, w + 28, h + 28, Wood, 16);
    {
        // Painter's window has to be written in full, since this function bears the same name. It
        // closes before the frame, so that the sill and the glyphs may reach beyond the pane.
        Painter::Window pane(pen.On, {-w / 2, 0, w, h});
        pen.Box(-w / 2, 0, w, h, {Color::Hex(0xAEE3F5), Color::Hex(0xEAF8EE)});
        pen.Oval(-42, 116, 220, 70, Color::Hex(0x9CCB6A));
        pen.Disc(48, 36, 20, Color::Hex(0xFFF3B0));
    }
    pen.Box(-5, 0, 10, h, Wood);
    pen.Box(-w / 2, h * 0.45f, w, 8, Wood);
    pen.Box(-w / 2 - 26, h + 4, w + 52, 18, PaleWood, 7);
    for (const std::string& glyph : s.Words) pen.Glyph(glyph, 0, 82, 78);
}

void Rug(Pen& pen, const Sketch& s) {
    // Width and height come without defaults here, unlike the numbers of other things, and the
    // origin is the middle of the rug.
    float w = s.Number(0), h = s.Number(1);
    Color a = s.Paint(0), b = s.Paint(1);
    pen.Box(-w / 2, -h / 2, w, h, b, 40);
    pen.Box(-w / 2 + 12, -h / 2 + 9, w - 24, h - 18, a, 32);
    pen.Frame(-w / 2 + 26, -h / 2 + 20, w - 52, h - 40, 5, b, 24);
}

struct Kind {
    void (*Draw)(Pen& pen, const Sketch& sketch);
    // Set by hand for a kind, not measured from the drawing, and it does not follow a size given
    // in a sketch. It stays 0 for Oven, Shelf, Window and Rug.
    float Width = 0;
};
const std::map<std::string_view, Kind> Things{
    {"Dresser", {Dresser, 180}}, {"Board", {Board, 100}}, {"Tree", {PottedTree, 90}},
    {"Cart", {Cart, 230}},       {"Pond", {Pond, 270}},   {"Barrel", {Barrel, 90}},
    {"Rowboat", {Rowboat, 260}}, {"Post", {Post, 30}},    {"Crate", {Crate, 136}},
    {"Hearth", {Hearth, 200}},   {"Palm", {Palm, 60}},    {"Column", {Column, 90}},
    {"Barge", {Barge, 250}},     {"Oven", {Oven}},        {"Shelf", {Shelf}},
    {"Window", {Window}},        {"Rug", {Rug}},          {"Fir", {Fir, 90}},
    {"Flag", {Flag, 60}},        {"Rover", {Rover, 180}}, {"Presents", {Presents, 170}},
};
}  // namespace

void DrawThing(Painter& painter, const Sketch& thing) {
    Pen pen(painter);
    if (auto known = Things.find(thing.Kind); known != Things.end()) return known->second.Draw(pen, thing);
    // From here on the Kind is itself the text to draw, so it is checked before anything is
    // painted.
    thing.ExpectGlyph();
    float width = thing.Number(0, 110);
    pen.Shadow(0, -2, width * 0.8f, 18);
    // The middle is raised by a little less than half the size: 49.5 for the default of 110, which
    // sets the glyph slightly into its shadow.
    pen.Glyph(thing.Kind, 0, -width * 0.45f, width);
}

void DrawStanding(Painter& painter, const Sketch& thing) {
    // The key is the whole line, so sketches that differ in a colour or a word get pictures of
    // their own. The rectangle reaches 190 to each side, 260 up and 30 down, and a thing has to
    // fit into it; the oven, whose chimney starts at -330, does not.
    painter.Cached("thing " + thing.Line, 0, {-190, -260, 380, 290}, [&] { DrawThing(painter, thing); });
}

float WidthOf(const Sketch& thing) {
    auto known = Things.find(thing.Kind);
    // For glyphs this is the width of the shadow in DrawThing, 88 by default. The 110 and the 0.8
    // appear in both places and have to stay equal.
    return known == Things.end() ? thing.Number(0, 110) * 0.8f : known->second.Width;
}

void DrawCounter(Painter& painter, Rect area, const Sketch& colors) {
    const Color top = colors.Paint(0, Color::Hex(0xF5D6A4)), front = colors.Paint(1, Color::Hex(0xAD6435));
    Pen pen(painter);
    float x = area.x, y = area.y, w = area.w;
    pen.Box(x + 4, y + area.h - 16, w - 8, 30, Theme::Ink.Faded(0.16f), 14);
    pen.Box(x + 10, y + 40, w - 20, area.h - 40, Darker(front, 0.25f), 18);
    // Ends 10 above the darker box below it, which remains visible as a shaded foot.
    pen.Box(x + 10, y + 40, w - 20, area.h - 50, {Lighter(front, 0.14f), front}, 18);
    // Gaps between boards, which stop 40 before the right end: a counter 400 wide has them at 106,
    // 202 and 298.
    for (float gap = 106; gap < w - 40; gap += 96)
        pen.Box(x + gap, y + 58, 4, area.h - 74, Darker(front, 0.3f).Faded(0.5f));
    pen.Box(x, y + 6, w, 56, Darker(top, 0.28f), 20);
    pen.Box(x, y, w, 52, {Lighter(top, 0.4f), top}, 20);
}

void DrawDoorway(Painter& painter) {
    Pen pen(painter);
    pen.Box(-96, -216, 192, 216, Darker(Color::Hex(0xC94F45), 0.1f));
    pen.Box(-80, -216, 160, 216, Color::Hex(0xE26A5A));
}

void DrawOpenSign(Painter& painter, const std::string& sign) {
    // Measured at size 32, the size in which it is written below; change both together. The 44
    // leaves 22 on each side of the text.
    float width = Painter::Measure(sign, {.Size = 32}).x + 44;
    painter.Fill({0, 5}, Theme::SmallShadow(Shape::Box({width, 50}, 18, Theme::Green.Lip)));
    painter.Fill({0, 0},
                 Shape::Box({width, 48}, 18, Theme::Green.Top, Theme::Green.Bottom).WithBorder(4, White));
    painter.Write(sign, {0, 0}, Theme::OnPaint(Theme::Green, 32, 3));
}

void DrawDoorFront(Painter& painter, Color stripes, Color between) {
    Pen pen(painter);
    // Posts stand just outside 96, half the width that DrawDoorway paints, and the glass leaves
    // just inside it. Between the leaves 124 pixels stay open.
    for (float x : {-122.f, 96.f}) pen.Box(x, -246, 26, 250, {Color::Hex(0xA8653A), DarkWood}, 10);
    for (float x : {-96.f, 62.f}) {
        pen.Box(x, -200, 34, 200, Color::Hex(0xBFE6EE, 0.75f), 8);
        pen.Frame(x, -200, 34, 200, 5, DarkWood, 8);
    }
    painter.Fill({0, -260}, Theme::SmallShadow(Shape::Box({288, 24}, 10, DarkWood)));
    for (auto [y, height, radius] : {std::tuple{-266.f, 62.f, 16.f}, {-268.f, 34.f, 0.f}})
        for (int i = 0; i < 7; i++)
            pen.Box(-140 + static_cast<float>(i) * 40, y, 40, height, i % 2 ? between : stripes, radius);
}

void DrawNameBoard(Painter& painter, const std::string& name, const Sketch& sign) {
    constexpr float most = 400, height = 82;
    Pen pen(painter);
    Color board = sign.Paint(0), border = sign.Paint(1), low = Darker(board, 0.3f);
    // A dash in place of a glyph stands for a board with the name alone.
    bool glyph = sign.Kind != "-";
    // The size goes down from 50 one by one until the name fits into 400 pixels, but not below 30.
    // A name still longer at 30 keeps its length, and the board grows with it.
    TextStyle style{.Size = 50,
                    .Ink = sign.Paint(2, Color::Hex(0xFFF3D6)),
                    .Outline = 6,
                    .OutlineColor = sign.Paint(3, Darker(low, 0.4f))};
    while (style.Size > 30 && Painter::Measure(name, style).x > most) style.Size--;
    // With a glyph the text moves 33 to the right, which leaves 96 before it and 30 behind it.
    // Without one it has 35 on either side.
    float w = Painter::Measure(name, style).x + (glyph ? 126 : 70);
    if (sign.Has("neon")) {
        // Stretches the round glow to the shape of a board. It ends with the braces, so that the
        // board itself is drawn unstretched.
        Painter::Scope wide(painter, {}, {3.2f, 1.1f});
        pen.Glow(0, 0, 100, border, 0.5f);
    }
    painter.Fill({0, 7}, Theme::MediumShadow(Shape::Box({w, height}, 30, Darker(low, 0.45f))));
    painter.Fill({0, -1}, Shape::Box({w, height - 2}, 30, board, low).WithBorder(6, border));
    if (sign.Has("bulbs")) {
        float count = std::round(w / 46);
        for (float i = 0; i < count; i++)
            for (float side : {-1.f, 1.f}) {
                // The bulbs run from 30 inside the left end to 30 inside the right one: 400 pixels
                // give 9 bulbs, 42.5 apart. A board is at least 70 wide, which rounds to 2 bulbs,
                // so count - 1 does not become 0.
                float x = -w / 2 + 30 + i * (w - 60) / (count - 1), y = side * (height / 2 - 4) - 1;
                pen.Glow(x, y, 12, Color::Hex(0xFFF0B0), 0.8f);
                pen.Disc(x, y, 5, Color::Hex(0xFFF6C8));
            }
    }
    if (glyph) pen.Glyph(sign.Kind, -w / 2 + 56, -2, 62);
    painter.Write(name, {glyph ? 33.f : 0.f, -2}, style);
    if (sign.Has("snow")) DrawSnow(pen, 0, -38, w - 26, 0.8f);
}
