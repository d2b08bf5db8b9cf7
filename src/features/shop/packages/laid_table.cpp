/*
 * Paints the picture of a package from its row of looks and its rewards. DrawLaidTable() works
 * from back to front: the wall with its figures and the cloth go into one cached picture, and the
 * dome, a special, the plates, heaps of coins and the white frame are painted over it each time.
 * Coordinates count from the upper left corner of a table of 960 by 816. BestValueAnimation() adds
 * the stamp as an object of its own, so it isn't part of this painting.
 */
#include "features/shop/packages/laid_table.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/blocks/behaviours.h"
#include "app/blocks/ui_item.h"
#include "art/figures.h"
#include "art/host.h"
#include "art/pen.h"
#include "features/shop/television.h"
#include "platform/drawing/sprites.h"
#include "platform/world/tween.h"
#include "tables/datalive_manager.h"

namespace {
constexpr float Wide = LaidTableSize.x, High = LaidTableSize.y;
// The picture reaches a little below the frame, which is 8 wide: in windows of some sizes a line would be
// left.
constexpr float Rim = 5;

// Only `at` changes while the dome is lifted, from y = 372 up to 262, so the cached drawing can be
// used again at every height.
void DrawDome(Painter& painter, Vec2 at) {
    Painter::Scope place(painter, at);
    painter.Cached("dome", 0, {-120, -140, 240, 200}, [&] {
        // Scale and tilt belong to the cached drawing and have to stay within its rectangle: the
        // widest part, 168, becomes about 202 of the 240 there are.
        Painter::Scope held(painter, {}, {1.2f, 1.2f}, -16);
        Pen pen(painter);
        pen.Box(-74, -74, 148, 92, {Theme::White, Color::Hex(0xA9B8C6)}, 46);
        pen.Oval(-30, -34, 26, 44, Theme::White);
        pen.Disc(0, -80, 12, Color::Hex(0xC3CFDA));
        pen.Box(-84, 4, 168, 18, Color::Hex(0x8496A6), 9);
        pen.Box(-84, 0, 168, 16, {Theme::White, Color::Hex(0xCBD6DF)}, 8);
    });
}

void DrawHeap(Pen& pen, float x, float y) {
    // Rows of four, three, two and one, listed from the bottom up so that higher coins overlap
    // lower ones. Offsets grow by 1.5: the top coin lies 108 above y.
    constexpr std::array<Vec2, 10> coins{{{-66, 6},
                                          {-22, 10},
                                          {22, 10},
                                          {66, 6},
                                          {-44, -20},
                                          {0, -18},
                                          {44, -20},
                                          {-22, -46},
                                          {22, -46},
                                          {0, -72}}};
    for (Vec2 coin : coins) pen.Glyph("🪙", x + coin.x * 1.5f, y + coin.y * 1.5f, 96);
}

// The sun is centred at y = 400, so the cloth, painted later from 440 on, hides its lower part and
// it seems to rise behind the table.
void DrawSunrise(Pen& pen) {
    pen.Disc(480, 400, 250, Color::Hex(0xFFF0A0, 0.55f));
    pen.Disc(480, 400, 190, Color::Hex(0xFFE36B));
    for (Vec2 cloud : {Vec2{150, 214}, {820, 240}}) {
        pen.Box(cloud.x - 90, cloud.y, 180, 56, Theme::White, 28);
        pen.Disc(cloud.x - 30, cloud.y, 42, Theme::White);
        pen.Disc(cloud.x + 30, cloud.y - 8, 50, Theme::White);
    }
}

// The offer without ads: the television sleeps, as nobody interrupts the game any more.
void DrawTelevision(Painter& painter) {
    Pen pen(painter);
    // A fixed seed puts the stars in the same places whenever the picture is painted again.
    Seeded chance(77);
    for (int i = 0; i < 40; i++) {
        const float x = chance() * 960, y = 40 + chance() * 340;
        pen.Disc(x, y, 1.5f + chance() * 3, Color::Hex(0xFFF3C4, 0.8f));
    }
    pen.Glyph("🌙", 840, 150, 130, -10);
    const Vec2 up{-66, -150};
    DrawHost(painter,
             {.Head = "👧🏼",
              .Shirt = {Color::Hex(0xF6B83C), Color::Hex(0xDD9A1C)},
              .Hands = {up, Vec2{-up.x, up.y}}},
             {140, 478}, 1.65f);
    DrawHost(painter,
             {.Head = "👨🏿",
              .Shirt = {Color::Hex(0xEF6F6C), Color::Hex(0xD04E4E)},
              .Hands = {up, Vec2{-up.x, up.y}}},
             {820, 478}, 1.65f);
    // From here on positions count from the television: the sleeping sign at 232, -130 ends up at
    // 712, 106 on the table.
    Painter::Scope set(painter, {480, 236});
    DrawTelevisionSet(painter, true);
    pen.Glyph("💤", 232, -130, 130);
}

void DrawTwins(Painter& painter) {
    // Both stand 230 from the middle. DrawLaidTable() puts the heaps of coins at the same two x,
    // so they have to move together.
    for (float x : {250.f, 710.f}) {
        Host waiter = HostOf("🤵🏽");
        waiter.Hands = {Vec2{-64, -66}, Vec2{64, -66}};
        DrawHost(painter, waiter, {x, 470}, 1.95f);
    }
}

void DrawMirror(Pen& pen) {
    pen.Box(270, 60, 420, 460, Color::Hex(0x7F4526), 90);
    pen.Box(280, 66, 400, 460, {Color::Hex(0xD9A05E), Color::Hex(0xB8743A)}, 84);
    pen.Box(312, 98, 336, 420, {Color::Hex(0xEAF6FF), Color::Hex(0xA9CDEB)}, 60);
    pen.Line(380, 150, 340, 230, 18, Theme::White.Faded(0.7f));
    // Six lamps on each side, from y = 140 to 450. Their x lies in the middle of the wood: 296 is
    // halfway between its edge at 280 and the glass at 312.
    for (float i = 0; i < 6; i++)
        for (float x : {296.f, 664.f}) {
            pen.Glow(x, 140 + i * 62, 46, Color::Hex(0xFFF3B0), 0.9f);
            pen.Disc(x, 140 + i * 62, 9, Color::Hex(0xFFF3B0));
        }
}

void DrawBehind(Painter& painter, const Sketch& look) {
    Pen pen(painter);
    // The lower edge, at 605, disappears under the cloth. The corner radius is reduced by Rim so
    // that the corners stay parallel to those of the frame.
    pen.Box(Rim, Rim, Wide - 2 * Rim, 600, {look.Paint(0), look.Paint(1)}, 56 - Rim);
    DrawRays(pen, {480, 330}, 800);
    pen.Glow(480, 320, 420, Theme::White, 0.5f);
    if (look.Kind == "Garland") DrawGarland(pen);
    if (look.Kind == "Sunrise") DrawSunrise(pen);
    if (look.Kind == "Mirror") DrawMirror(pen);
    if (look.Kind == "Television") DrawTelevision(painter);
    if (look.Kind == "Twins") DrawTwins(painter);
    // The last two words are the things left and right. Three words give index 1, which leaves
    // word 0 for the host; two words give index 0 and nobody serves. With fewer the index isn't
    // used.
    const size_t things = look.Words.size() > 1 ? look.Words.size() - 2 : look.Words.size();
    if (look.Words.size() > 1) {
        pen.Glyph(look.Words[things], 104, 372, 176);
        pen.Glyph(look.Words[things + 1], 860, 372, 176);
    }
    if (look.Words.size() > 2) DrawHost(painter, HostOf(look.Words[0]), {480, 478}, 2.12f);
}

void DrawCloth(Pen& pen, const Sketch& look) {
    const Color cloth = look.Paint(2), light = Lighter(cloth, 0.25f);
    pen.Box(2, 440, 956, 160, {Lighter(cloth, 0.6f), light}, 64);
    // Square corners here cover the rounded upper ones of the next box, so the cloth is round only
    // at the bottom.
    pen.Box(Rim, 548, Wide - 2 * Rim, 120, cloth);
    pen.Box(Rim, 548, Wide - 2 * Rim, High - 548 - Rim, cloth, 56 - Rim);
    // Squares appear only if the look has a fourth colour. In the last row the first and last
    // columns are left out, as they would stick out over the round corners.
    if (look.Colors.size() > 3)
        for (int column = 0; column < 13; column++)
            for (int row = 0; row < 4; row++)
                if ((column + row) % 2 && (row < 3 || (column > 0 && column < 12)))  // not at the corners
                    pen.Box(static_cast<float>(column) * 76 - 14, 560 + static_cast<float>(row) * 66, 76, 66,
                            look.Paint(3).Faded(0.9f));
    // Seventeen discs, 60 apart, reach from 0 to 960. The band below covers their upper halves
    // down to 566, which leaves a scalloped hem.
    for (float i = 0; i < 17; i++) pen.Disc(i * 60, 566, 30, light);
    pen.Box(0, 528, Wide, 38, light);
}

void DrawPlate(Painter& painter, const LootData& reward, Vec2 at, Color rim, float popped) {
    Pen pen(painter);
    pen.Oval(at.x, at.y + 16, 226, 88, Theme::Ink.Faded(0.16f));
    // The same oval as the rim, darker and 8 lower, gives the plate its thickness.
    pen.Oval(at.x, at.y + 5, 222, 84, Darker(rim));
    pen.Oval(at.x, at.y - 3, 222, 84, rim);
    pen.Oval(at.x, at.y - 4, 204, 74, Theme::White);
    pen.Oval(at.x, at.y - 4, 146, 50, Color::Hex(0xE9EEF0));
    // At 0 the plate is still empty, though its amount can be read already. OutBack goes a little
    // past 1 before it settles, so the reward is briefly too large.
    if (popped > 0) {
        Painter::Scope pops(painter, at - Vec2{0, 10}, {popped, popped});
        DrawReward(painter, reward, {0, -52}, 146);
    }
    const TextStyle style{.Size = 44};
    const std::string amount = AmountOf(reward);
    // Short amounts share a label of 104; a text 100 wide gets 144.
    const float wide = std::max(104.f, Painter::Measure(amount, style).x + 44);
    Theme::FillRaised(painter, at + Vec2{0, 54}, {wide, 60}, 18, Theme::Cream);
    painter.Write(amount, at + Vec2{0, 51}, style);
}

// Painted around its own origin, so the place of its object is the middle of the stamp.
class BestValue : public Visual {
  public:
    explicit BestValue(const Paint& accent) : accent(accent) {}
    void Draw(Painter& painter) override {
        painter.Fill({0, 6}, Theme::MediumShadow(Shape::Ellipse({208, 208}, accent.Lip)));
        painter.Fill({}, Shape::Ellipse({208, 208}, Theme::Plum.Bottom).WithBorder(9, Theme::Yellow.Top));
        painter.Write(Format("x{0}", {DataManager::Live->GameConfig.AllProfit}), {},
                      Theme::OnPaint(Theme::Plum, 110, 8));
    }

  private:
    Paint accent;
};
}  // namespace

Vec2 PlateAt(size_t plate, size_t count) {
    // Plates are at most 258 apart and move closer from four on. Three stand at x = 222, 480 and
    // 738; four, 220 apart, at 150, 370, 590 and 810. `count` has to be at least 1, as it divides
    // and is unsigned.
    const float pitch = std::min(258.f, 880 / static_cast<float>(count));
    return {480 + (static_cast<float>(plate) - static_cast<float>(count - 1) / 2) * pitch, 496};
}

void DrawLaidTable(Painter& painter, const PackageOffer& offer, const ShowTime& age) {
    const PackageLook& look = PackageLook::Of(offer.Name);
    const Paint accent = look.Paint();
    Pen pen(painter);
    painter.Fill({Wide / 2, High / 2}, Theme::WindowShadow(Shape::Box({Wide, High}, 56, accent.Lip)));
    constexpr Rect all{Rim, Rim, Wide - 2 * Rim, High - 2 * Rim};
    // The name of the offer is the key, so only what follows from its look may be painted in here.
    // Whatever depends on age or rewards has to stay outside, or it would freeze.
    painter.Cached("laid table " + offer.Name, 0, all, [&] {
        Painter::Window inside(painter, all);
        DrawBehind(painter, look.Look);
        DrawCloth(pen, look.Look);
    });
    // The cook lifts it.
    if (look.Look.Words.size() > 2 && look.Look.Words[0].ends_with("🍳"))
        DrawDome(painter, {262, 262 + 110 * (1 - Eased(Ease::OutQuad, age.Part(0.1f, 0.3f)))});
    // The special of the day stands before the mirror.
    const bool mirror = look.Look.Kind == "Mirror";
    // -1 means nobody, while 0 is a valid special. The look may name one, but before the mirror a
    // card among the rewards takes its place.
    int special = look.Look.Numbers.empty() ? -1 : static_cast<int>(look.Look.Number(0));
    for (const LootData& reward : offer.Rewards)
        if (const auto* card = reward.As<SpecialRwData>(); card && mirror) special = card->Id;
    if (special >= 0) {
        // The cloth is already painted, so the special is cut off at y = 448 instead, just below
        // the table's edge at 440, and seems to stand behind it.
        Painter::Window wall(painter, {8, 8, Wide - 16, 440});
        Painter::Scope place(painter, {480, 500}, {2.2f, 2.2f});
        DrawPerson(painter, PersonLook::Of(special));
    }
    // Each reward starts 0.08 after the one before: 0.2, 0.28, 0.36.
    for (size_t i = 0; i < offer.Rewards.size(); i++)
        DrawPlate(painter, offer.Rewards[i], PlateAt(i, offer.Rewards.size()), accent.Top,
                  Eased(Ease::OutBack, age.Part(0.2f + 0.08f * static_cast<float>(i), 0.2f)));
    // Not in DrawTwins(), which is painted before the cloth: the coins have to lie on top of it.
    if (look.Look.Kind == "Twins") {
        DrawHeap(pen, 250, 500);
        DrawHeap(pen, 710, 500);
    }
    // Painted last, as the frame hides the edge where the picture was cut off.
    painter.Fill({Wide / 2, High / 2},
                 Shape::Box({Wide, High}, 56, Color{255, 255, 255, 0}).WithBorder(8, Theme::White));
}

Object* BestValueAnimation(Object& table, const PackageOffer& offer) {
    const PackageLook& look = PackageLook::Of(offer.Name);
    if (look.Look.Kind != "Twins") return nullptr;
    Object* stamp = Object::New("stamp", &table);
    // Children are placed from the middle of the table, hence the half size: the stamp sits at 0,
    // -164.
    stamp->Place = Vec2{480, 244} - LaidTableSize / 2;
    stamp->Add<BestValue>(look.Paint());
    stamp->Add<AnimationMark>();
    return stamp;
}
