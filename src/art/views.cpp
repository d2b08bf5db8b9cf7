/*
 * Draws one Sketch by looking up its kind in tables of functions, which read its numbers and
 * colours by position and fall back on defaults. DrawView tries the still kinds, then the moving
 * ones as they are at second 0, and takes whatever is left for a glyph. DrawLife knows the moving
 * kinds alone and throws for others. Chance comes from seeds that are fixed or taken from the
 * sketch, and the order of the calls to it is part of the picture.
 */
#include "art/views.h"

#include <array>
#include <cmath>
#include <span>
#include <stdexcept>

#include "art/view_kinds.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Trunk = Color::Hex(0x8A5A38);

// --- The sky.

void Sun(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, Color::Hex(0xFFF3B0));
    float radius = s.Number(2, 40);
    // The glow comes first, so that the disc lies on it.
    pen.Glow(s.Number(0), s.Number(1), radius * 2.6f, color, 0.7f);
    pen.Disc(s.Number(0), s.Number(1), radius, color);
}

void Moon(Pen& pen, const Sketch& s) {
    constexpr Color spot = Color::Hex(0xEADFB8, 0.7f);
    float x = s.Number(0), y = s.Number(1), radius = s.Number(2, 36);
    pen.Glow(x, y, radius * 2.6f, Color::Hex(0xFFF3C4), 0.45f);
    pen.Disc(x, y, radius, Color::Hex(0xFFF6D8));
    // The spots keep their place and size whatever the radius is; they reach about 21 from the
    // centre, so a smaller moon would not hold them.
    pen.Disc(x - 10, y - 6, 8, spot);
    pen.Disc(x + 12, y + 9, 6, spot);
}

void Stars(Pen& pen, const Sketch& s) {
    // A fixed seed, and four draws for a star: a higher number adds stars and leaves the earlier
    // ones where they were.
    Seeded any(7);
    for (int i = 0; i < static_cast<int>(s.Number(0, 40)); i++) {
        float x = any() * CanvasSize.x, y = any() * 190, radius = 1.5f + any() * 2.5f;
        pen.Disc(x, y, radius, Color::Hex(0xFFF9DE, 0.35f + any() * 0.6f));
    }
}

void Cloud(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, White);
    Painter::Scope pale(pen.On, {}, {1, 1}, 0, 0.85f);
    // Sized has already moved to the place in numbers 0 and 1 and scales by number 2, so what is
    // drawn inside counts from 0, 0 and must not add the place again.
    Sized(pen, s, 2, [&] {
        pen.Box(-70, -6, 140, 34, color, 17);
        pen.Disc(-26, -8, 28, color);
        pen.Disc(16, -14, 36, color);
    });
}

// --- Land and water.

void Sea(Pen& pen, const Sketch& s) {
    // Without a second colour both are the first, and the water is plain.
    pen.Box(0, s.Number(0), CanvasSize.x, 260, {s.Paint(0), s.Paint(1, s.Paint(0))});
    Seeded any(11);
    for (int i = 0; i < 34; i++) {
        // The glints keep to the upper part, 8 to 118 below the water's edge.
        float w = 20 + any() * 60, x = any() * CanvasSize.x, y = s.Number(0) + 8 + any() * 110;
        pen.Box(x, y, w, 4, White.Faded(0.35f), 2);
    }
}

// How high, and which of many rows of hills.
void Hills(Pen& pen, const Sketch& s) {
    float y = s.Number(0), h = s.Number(1, 30), count = s.Number(3, 5);
    Color color = s.Paint(0);
    // Number 2 is the seed: another number gives another row.
    Seeded any(static_cast<int>(s.Number(2, 3)));
    // Begins one before the left edge and ends one past the count, so the sides are filled too: a
    // count of 5 draws 7 hills.
    for (float i = -1; i <= count; i++) {
        float w = CanvasSize.x / count * (1.5f + any() * 0.5f),
              x = (i + 0.5f) * CanvasSize.x / count + any() * 60;
        // An oval's centre lies 0.55 to 0.9 of the height below y and the oval is twice that
        // height, so tops end 0.1 to 0.45 of it above y: 3 to 13.5 for a height of 30.
        pen.Oval(x, y + h * 0.9f - any() * h * 0.35f, w, h * 2, {Lighter(color, 0.14f), color});
    }
    // Starts no higher than the ovals' centres and fills the land below them.
    pen.Box(0, y + h * 0.9f, CanvasSize.x, 200, color);
}

// Its colour and its snow's. Bare: a pyramid of layers.
void Summit(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2, 520), h = s.Number(3, 230), snow = h * 0.42f;
    bool bare = s.Has("bare");
    Color color = s.Paint(0), shade = Darker(color, bare ? 0.24f : 0.1f), white = s.Paint(1, White);
    // Paints the mountain from its top down to a depth, in two colours. The whole peak is drawn
    // twice: cut at the depth, then also cut to what is right of the middle. So mountain and snow
    // have the same slopes.
    auto half = [&](float depth, Color left, Color right) {
        Painter::Window above(pen.On, {x - w, y - h - 4, 2 * w, depth + 4});
        pen.Peak(x, y - h, w, h, left, bare ? 4 : 14);
        Painter::Window shadow(pen.On, {x, y - h, w, h});
        pen.Peak(x, y - h, w, h, right, bare ? 4 : 14);
    };
    half(h, bare ? Lighter(color, 0.12f) : color, shade);
    if (bare) {
        for (float layer = 1; layer < 9; layer++) {
            // Width and depth grow by the same share, so a line ends at the slopes: with the
            // default size the third is about 173 wide and 77 below the top.
            float breadth = w * layer / 9;
            pen.Box(x - breadth / 2, y - h + layer * h / 9, breadth, 2.5f, Darker(color, 0.4f).Faded(0.13f));
        }
        return;
    }
    half(snow, white, Mix(white, Color::Hex(0x8093CC), 0.2f));
    // Peaks in the mountain's colours rise into the snow and make its lower edge jagged. They are
    // taller than the room left, and this window cuts them 2 below the snow.
    Painter::Window foot(pen.On, {x - w / 2, y - h, w, snow + 2});
    for (int i = -2; i <= 1; i++) {
        float at = x + (static_cast<float>(i) + 0.5f) * w * 0.092f;
        // For -1 the remainder is -1, which counts as true, so high and low teeth take turns. The
        // colour follows the side of the middle they stand on.
        pen.Peak(at, y - h + snow * (i % 2 ? 0.62f : 0.74f), w * 0.1f, snow * 0.5f, at > x ? shade : color,
                 5);
    }
}

// Rounded boxes side by side, in the colours of stone and of what grows on it. Without the second one: layers
// of a mesa.
void Rock(Pen& pen, const Sketch& s) {
    // How far aside, how wide and how high, as shares of the whole rock. The tallest comes last
    // and stands in front, in the middle.
    constexpr std::array parts{std::tuple{-0.28f, 0.5f, 0.72f}, std::tuple{0.26f, 0.56f, 0.84f},
                               std::tuple{0.f, 0.62f, 1.f}};
    float x = s.Number(0), y = s.Number(1);
    Color stone = s.Paint(0), green = s.Paint(1);
    bool grown = s.Colors.size() > 1;
    for (size_t i = 0; i < parts.size(); i++) {
        auto [aside, wide, high] = parts[i];
        float w = s.Number(2) * wide, h = s.Number(3) * high, left = x + aside * s.Number(2) - w / 2;
        float radius = grown ? w * 0.42f : 10;
        {
            // The boxes go a radius deeper than the foot, so their lower corners begin to round
            // only there, and the window cuts them 8 below it. It ends with this block, as the
            // bushes may stand out over the stone.
            Painter::Window above(pen.On, {left, y - h, w, h + 8});
            pen.Box(left, y - h, w, h + radius,
                    {Lighter(stone, static_cast<float>(i) * 0.05f + 0.04f), Darker(stone, 0.08f)}, radius);
            pen.Box(left + w * 0.62f, y - h, w * 0.38f, h + radius, Darker(stone, 0.5f).Faded(0.15f),
                    radius / 2);
            if (grown)
                for (float crack : {0.25f, 0.52f})
                    pen.Line(left + w * crack, y - h * 0.72f, left + w * (crack - 0.04f), y - h * 0.18f, 4,
                             Darker(stone, 0.22f).Faded(0.35f));
            else
                for (int layer = 1; layer < 5; layer++)
                    pen.Box(left, y - h + h * static_cast<float>(layer) / 5, w, 5,
                            (layer % 2 ? Darker(stone, 0.16f) : Lighter(stone, 0.22f)).Faded(0.5f));
        }
        if (!grown) continue;
        // Depends on the part and the place, so that rocks differ: the second part at x 120 has 7
        // + 1 + 20 = 28.
        Seeded any(7 + static_cast<int>(i) + static_cast<int>(x) % 50);
        // One for every 13 units, but three at least. They stand lower towards the sides to follow
        // the round top: of 7 on a width of 100, the outermost are about 18 lower than the middle
        // one.
        float bushes = std::max(3.f, std::floor(w / 13));
        for (float j = 0; j < bushes; j++)
            pen.Disc(left + w * (j + 0.5f) / bushes,
                     y - h + 4 + std::abs(j + 0.5f - bushes / 2) * w / bushes * 0.42f,
                     w / bushes * 0.85f + any() * 4, static_cast<int>(j) % 2 ? green : Darker(green, 0.12f));
        pen.Disc(left + w * 0.2f, y - h * 0.55f, w * 0.09f, green);
        pen.Disc(left + w * 0.86f, y - h * 0.4f, w * 0.1f, Darker(green, 0.1f));
    }
}

void Waterfall(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), w = s.Number(2), h = s.Number(3);
    pen.Box(x - w / 2, y - h, w, h, {Color::Hex(0xEAFBFF), Color::Hex(0xBFEFF6)}, 10);
    for (float part : {-0.3f, -0.05f, 0.22f})
        pen.Line(x + w * part, y - h + 8, x + w * part, y - 6, 5, White.Faded(0.8f));
    // The foam comes last and hides the lower edge of the water.
    pen.Oval(x, y, w * 1.6f, 24, White.Faded(0.7f));
}

// A beam of light in deep water.
void Beam(Pen& pen, const Sketch& s) {
    // The narrow line lies on the broad one, and together they are brighter in the middle.
    for (float thick : {46.f, 20.f})
        pen.Line(s.Number(0), -20, s.Number(0) - 90, 240, thick, White.Faded(0.1f));
}

// --- What grows.

void Cypress(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), h = s.Number(2, 80);
    Color color = s.Paint(0, Color::Hex(0x3F7A4A));
    pen.Oval(x, y - h / 2, h * 0.26f, h, color);
    pen.Oval(x - h * 0.04f, y - h / 2, h * 0.1f, h * 0.7f, Lighter(color, 0.16f).Faded(0.6f));
    pen.Box(x - 3, y - 6, 6, 12, Color::Hex(0x6B4630));
}

void Tree(Pen& pen, const Sketch& s) {
    Color color = s.Paint(0, Color::Hex(0x6FB34C));
    Sized(pen, s, 2, [&] {
        pen.Line(0, 0, 0, -50, 12, s.Paint(1, Trunk));
        // The two darker discs come first, so the middle one covers their inner sides.
        pen.Disc(-24, -62, 30, Darker(color, 0.1f));
        pen.Disc(24, -64, 32, Darker(color, 0.06f));
        pen.Disc(0, -86, 36, color);
        pen.Disc(-10, -94, 14, Lighter(color, 0.25f).Faded(0.6f));
    });
}

void Blossom(Pen& pen, const Sketch& s) {
    constexpr Color bark = Color::Hex(0x6B4233);
    Color color = s.Paint(0, Color::Hex(0xF8B9CC));
    Sized(pen, s, 2, [&] {
        pen.Line(0, 10, -4, -60, 18, bark);
        pen.Line(-4, -50, -56, -92, 11, bark);
        pen.Line(-4, -56, 54, -98, 11, bark);
        Seeded any(static_cast<int>(s.Number(3, 5)));
        for (int i = 0; i < 26; i++) {
            // 6.3 is about a whole turn. As the distance is not evened out over the surface, the
            // blossoms are densest around the middle of the crown.
            float angle = any() * 6.3f, far = any(), radius = 20 + any() * 16;
            pen.Disc(std::cos(angle) * far * 104, -112 + std::sin(angle) * far * 48, radius,
                     Mix(Darker(color, 0.12f), Lighter(color, 0.5f), any()));
        }
    });
}

void Bamboo(Pen& pen, const Sketch& s) {
    float y = s.Number(1), h = s.Number(2, 200);
    // The place is the seed, so a clump that is moved also looks different.
    Seeded any(static_cast<int>(s.Number(0)));
    for (int i = 0; i < static_cast<int>(s.Number(3, 6)); i++) {
        float x = s.Number(0) + static_cast<float>(i) * 22 + any() * 8, high = h * (0.75f + any() * 0.3f);
        Color color = Mix(Color::Hex(0x7DB65A), Color::Hex(0x4E8A44), any());
        pen.Line(x, y, x + 6, y - high, 11, color);
        // The stem leans 6 to the right over its height, so at every fifth of it a knot moves by
        // 1.2.
        for (int knot = 1; knot < 5; knot++)
            pen.Box(x - 4 + static_cast<float>(knot) * 1.2f, y - high * static_cast<float>(knot) / 5, 13, 4,
                    Lighter(color, 0.35f), 2);
        for (int leaf = 0; leaf < 4; leaf++) {
            // The origin goes to a point on the stem, and the leaf is drawn outwards from there:
            // even ones turned by 20 to 40 degrees to the right, odd ones by 150 to 170 to the
            // left.
            Painter::Scope turned(pen.On, {x + 6, y - high * (0.5f + static_cast<float>(leaf) * 0.13f)},
                                  {1, 1}, (leaf % 2 ? 150.f : 20.f) + any() * 20);
            pen.Oval(16, 0, 34, 9, Lighter(color, 0.1f));
        }
    }
}

// How high its trunk is, and how far that bends. Without one: an agave.
void Palm(Pen& pen, const Sketch& s) {
    // Angles of the leaves in radians: -1.57 points straight up, near 0 to the right, near -3.14
    // to the left. 0.25 and -3.4 point a little downwards.
    constexpr std::array crown{-2.95f, -0.2f, -2.5f, -0.62f, -2.05f, -1.08f, -1.57f, 0.25f, -3.4f};
    constexpr std::array agave{-2.9f, -0.25f, -2.5f, -0.65f, -2.1f, -1.05f, -1.57f};
    constexpr int pieces = 8;
    float h = s.Number(2, 150), bend = s.Number(3, 26);
    Color color = s.Paint(0, Color::Hex(0x5DAF4A));
    auto trunk = [&](int i) {
        float part = static_cast<float>(i) / pieces;
        // The bend grows with the square of the height, so the trunk starts upright: halfway up, a
        // bend of 26 has moved it by 6.5.
        return Vec2{s.Number(0) + bend * part * part, s.Number(1) - h * part};
    };
    if (h > 0)
        for (int i = 0; i < pieces; i++) {
            Vec2 from = trunk(i), to = trunk(i + 1);
            pen.Line(from.x, from.y, to.x, to.y, 15 - static_cast<float>(i) * 0.7f,
                     Color::Hex(i % 2 ? 0xA9744A : 0x956239));
        }
    Vec2 top = trunk(pieces);
    // Leaves grow with the trunk, to 69 for a height of 150, but under a height of 100 they stay
    // at 46.
    float length = h > 0 ? std::max(46.f, h * 0.46f) : 44;
    // A leaf is seven short lines, each thinner than the one before; the 2 added keeps the tip
    // from vanishing.
    auto leaf = [&](float angle, float reach, Color paint) {
        Vec2 from = top;
        for (int i = 1; i <= 7; i++) {
            float part = static_cast<float>(i) / 7, far = length * part * reach;
            Vec2 to = top + Vec2{std::cos(angle) * far, std::sin(angle) * far * 0.9f};
            if (h > 0) to.y += length * 0.62f * part * part;  // it hangs
            pen.Line(from.x, from.y, to.x, to.y, length * (h > 0 ? 0.27f : 0.3f) * (1 - part * 0.72f) + 2,
                     paint);
            from = to;
        }
    };
    // The two lists differ in length, so a span stands for either. It only points to them, which
    // is fine as long as both live in this function.
    std::span<const float> leaves = agave;
    if (h > 0) leaves = crown;
    // Twice around: long dark leaves first, then shorter, brighter ones turned by 0.1, so that the
    // dark ones show between them as shade.
    for (size_t i = 0; i < leaves.size(); i++) leaf(leaves[i], i % 2 ? 0.96f : 1.06f, Darker(color, 0.17f));
    for (size_t i = 0; i < leaves.size(); i++)
        leaf(leaves[i] + 0.1f, 0.8f, i % 2 ? color : Lighter(color, 0.16f));
    if (h > 0)
        for (Vec2 nut : {Vec2{-9, 5}, {8, 7}, {0, 12}})
            pen.Disc(top.x + nut.x, top.y + nut.y, 7.5f, Color::Hex(0x7F4F2A));
}

void Bird(Pen& pen, const Sketch& s) {
    float x = s.Number(0), y = s.Number(1), size = s.Number(2, 1);
    pen.Line(x - 20 * size, y - 8 * size, x, y, 5, White);
    pen.Line(x, y, x + 20 * size, y - 9 * size, 5, White);
}

// Here the place is the upper left corner, not the foot; number 4 rounds the corners.
void Box(Pen& pen, const Sketch& s) {
    pen.Box(s.Number(0), s.Number(1), s.Number(2), s.Number(3), {s.Paint(0), s.Paint(1, s.Paint(0))},
            s.Number(4));
}
// A whole disc around its place: it looks like a dome once something later in the view covers its
// lower part.
void Dome(Pen& pen, const Sketch& s) {
    pen.Disc(s.Number(0), s.Number(1), s.Number(2), {s.Paint(0), s.Paint(1, s.Paint(0))});
}

// A glyph by itself: its size, how far it is turned, and a colour in place of its own.
void Glyph(Pen& pen, const Sketch& s) {
    // Comes before any drawing, since each kind that no table knows ends here, a mistyped one too.
    s.ExpectGlyph();
    // The mirror lies outside the turn, so with "right" the same number turns the glyph the other
    // way.
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {s.Has("right") ? -1.f : 1.f, 1});
    Painter::Scope turned(pen.On, {}, {1, 1}, s.Number(3));
    // With a colour the glyph loses its own first, so that the tint alone shows.
    const GlyphLook look = s.Colors.empty() ? GlyphLook{} : GlyphLook{.Grey = 1, .Tint = s.Paint(0)};
    pen.On.Glyph(s.Kind, {}, s.Number(2, 60), look);
}

const ViewKinds Nature{
    {"Sun", Sun},     {"Moon", Moon},       {"Stars", Stars},   {"Cloud", Cloud},         {"Sea", Sea},
    {"Hills", Hills}, {"Summit", Summit},   {"Rock", Rock},     {"Waterfall", Waterfall}, {"Beam", Beam},
    {"Tree", Tree},   {"Blossom", Blossom}, {"Bamboo", Bamboo}, {"Cypress", Cypress},     {"Palm", Palm},
    {"Bird", Bird},   {"Box", Box},         {"Dome", Dome}};
}  // namespace

void DrawView(Painter& painter, const Sketch& view) {
    Pen pen(painter);
    // The first table that has the kind wins, so a name used again in a later one is never reached
    // from here.
    for (const ViewKinds* kinds : {&Nature, &Buildings(), &OtherWorlds(), &OnPlanets()})
        if (auto known = kinds->find(view.Kind); known != kinds->end()) return known->second(pen, view);
    if (auto moves = Lives().find(view.Kind); moves != Lives().end()) return moves->second(pen, view, 0);
    Glyph(pen, view);
}

void DrawLife(Painter& painter, const Sketch& life, float time) {
    Pen pen(painter);
    auto known = Lives().find(life.Kind);
    // No glyph takes its place here, unlike in DrawView.
    if (known == Lives().end()) throw std::invalid_argument("Nothing lives as '" + life.Kind + "'");
    known->second(pen, life, time);
}
