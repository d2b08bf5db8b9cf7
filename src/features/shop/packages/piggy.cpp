/*
 * Paints the card of a piggy bank and moves it by the clock alone. Set compares the new fill with
 * the last one and notes the moment of a rise or a drop. Draw works out from these two moments how
 * far the fall, the swelling and the burst have come, so it changes no state and may be called at
 * any rate. The still background is cached; the pig and its savings are painted anew.
 */
#include "features/shop/packages/piggy.h"

#include <cmath>

#include "app/blocks/ui_item.h"
#include "art/host.h"
#include "platform/world/time.h"

namespace {
// The savings behind the glass of its belly; `full` from 0 to 1.
void DrawBelly(Painter& painter, const LootData& savings, Vec2 at, float full) {
    Pen pen(painter);
    const Vec2 glass{158 + 24 * full, 126 + 24 * full};
    pen.Oval(at.x, at.y + 3, glass.x + 22, glass.y + 22, Color::Hex(0xC4705C));
    pen.Oval(at.x, at.y, glass.x, glass.y, {Color::Hex(0x5C7FB8), Color::Hex(0x8CC6EC)});
    const int rows = static_cast<int>(std::lround(full * 5));
    // Row 0 lies at the bottom and comes last, in front of the others. At half full, lround(2.5)
    // gives 3, so four rows are drawn, the highest 16 above the middle; up to 0.02 there are none.
    for (int row = rows; row >= 0 && full > 0.02f; row--) {
        // Each row is as long as the pane is wide there; the frame covers what reaches out.
        const float down = glass.y / 2 - 16 - static_cast<float>(row) * 23, part = down / (glass.y / 2 - 8),
                    reach = (glass.x / 2 - 16) * std::sqrt(std::max(0.f, 1 - part * part));
        // Neighbours lie at most 32 apart: a reach of 40 needs 3 gaps, so four pieces from -40 to
        // 40. Without a gap, a single piece lies in the middle and nothing is divided by zero.
        const int gaps = static_cast<int>(std::ceil(2 * reach / 32));
        for (int i = 0; i <= gaps; i++) {
            const float across =
                gaps ? reach * (2 * static_cast<float>(i) / static_cast<float>(gaps) - 1) : 0;
            // The tilt, from -12 to 12, depends only on the place, so the pieces do not tremble
            // from frame to frame.
            Painter::Scope turned(painter, at + Vec2{across, down}, {1, 1},
                                  static_cast<float>((i * 37 + row * 61) % 25 - 12));
            DrawReward(painter, savings, {}, 44);
        }
    }
    painter.Fill(
        at,
        Shape::Ellipse(glass + Vec2{18, 18}, Color{255, 255, 255, 0}).WithBorder(10, Color::Hex(0xFFF1E8)));
    pen.Oval(at.x - glass.x * 0.22f, at.y - glass.y * 0.26f, glass.x * 0.26f, glass.y * 0.2f,
             Theme::White.Faded(0.5f));
}

// `falls`: 0 to 1, what is on its way into the slot.
void DrawPig(Painter& painter, const LootData& savings, float full, float falls) {
    Pen pen(painter);
    const float wide = 286 + 34 * full, high = 220 + 34 * full, middle = -high / 2 - 26;
    for (Vec2 leg : {Vec2{-78, -6}, {-22, 0}, {58, 0}, {104, -6}})
        pen.Box(leg.x - 24, leg.y - 66, 48, 66, Color::Hex(0xD98874), 18);
    const auto tail = [&](float turn) {
        return Vec2{wide / 2 + 8 + turn * 2.5f + std::cos(turn) * 13, middle - 10 + std::sin(turn) * 13};
    };
    for (float i = 0; i < 9; i++) {
        const Vec2 from = tail(i * 0.75f), to = tail((i + 1) * 0.75f);
        pen.Line(from.x, from.y, to.x, to.y, 11, Color::Hex(0xE39A86));
    }
    // Painted before the body, so its lower part is hidden behind the back. It starts 220 higher
    // and then stays in the slot for as long as the bank is not full.
    if (full < 1) DrawReward(painter, savings, {30, middle - high / 2 - 14 - 220 * (1 - falls)}, 62);
    pen.Oval(8, middle + 5, wide, high, Color::Hex(0xB9624E));
    pen.Oval(8, middle, wide, high, {Color::Hex(0xFFE3D2), Color::Hex(0xF3A893)});
    pen.Oval(50, middle - high * 0.36f, wide * 0.42f, high * 0.13f, Theme::White.Faded(0.45f));
    DrawBelly(painter, savings, {38, middle + 16}, full);
    pen.Box(-16, middle - high / 2 - 1, 92, 14, Color::Hex(0x8E4335), 7);
    pen.Glyph("🐷", -wide / 2 + 18, middle - 22, 168);
}
}  // namespace

void PiggyCard::Set(float newFull) {
    // The same fill again leaves both moments alone and starts no motion. The first fill above 0
    // counts as a rise, since full starts at 0. The old fill goes into before, as the pig swells
    // at its old size.
    newFull = std::clamp(newFull, 0.f, 1.f);
    if (newFull > full) filled = Time::Real();
    if (newFull < full) {
        opened = Time::Real();
        before = full;
    }
    full = newFull;
}

void PiggyCard::DrawBurst(Painter& painter, const LootData& savings, Vec2 feet) const {
    // The burst takes over where the swelling ends, 0.35 after the opening, and lasts 0.7.
    const auto part = static_cast<float>(Time::Real() - opened - 0.35) / 0.7f;
    if (part < 0 || part > 1) return;
    for (int i = 0; i < 16; i++) {
        const float turn = static_cast<float>(i) * 2 * Pi / 16,
                    far = (170 + static_cast<float>(i * 37 % 60)) * part;
        // The pieces start at the height of the belly, 150 above the feet, and the square of part
        // pulls them down ever faster. They shrink from 1.2 to 0.2.
        Painter::Scope place(
            painter, feet + Vec2{std::cos(turn) * far, std::sin(turn) * far - 150 + 160 * part * part},
            Vec2{1, 1} * (1.2f - part), static_cast<float>(i * 40) + part * 180);
        DrawReward(painter, savings, {}, 72);
    }
}

void PiggyCard::Draw(Painter& painter, const PackageOffer& offer, Vec2 size) const {
    const LootData& savings = offer.Rewards.front();
    Pen pen(painter);
    // Nothing in here may depend on the fill or the time, because the finished picture is used
    // again.
    painter.Cached("piggy bank's card", 0, {0, 0, size.x, size.y}, [&] {
        painter.Fill(size / 2, Shape::Box(size, 48, Theme::Pink.Lip));  // a page would cut off its shadow
        pen.Box(0, 0, size.x, size.y - 10, {Color::Hex(0xFF9DBE), Color::Hex(0xFFD9C4)}, 48);
        Painter::Window inside(painter, {6, 6, size.x - 12, size.y - 22});
        DrawRays(pen, {230, size.y * 0.56f}, 900);
        pen.Glow(230, size.y * 0.56f, 300, Theme::White, 0.6f);
        pen.Oval(300, size.y + 14, 620, 130, Color::Hex(0xF584A9, 0.55f));
    });
    painter.Fill({size.x / 2, size.y / 2 - 5},
                 Shape::Box(size - Vec2{0, 10}, 48, Color{255, 255, 255, 0}).WithBorder(6, Theme::White));
    {
        // The pig breathes, and hops when it is full. When it is opened, it swells before it bursts.
        const double now = Time::Real();
        // The fall begins 0.3 after the rise and takes 0.35. Before that falls is below 0, and
        // DrawPig gets it clamped; beyond 1 it runs on to 3 to time the wobble, which ends 1.35
        // after the rise.
        const auto since = static_cast<float>(now - opened),
                   falls = static_cast<float>(now - filled - 0.3) / 0.35f;
        const bool swells = since < 0.35f;
        // The hop fills the first half second of every two, highest at 0.25. Without the swelling,
        // the scale goes from 0.92 * 0.7 = 0.644 when empty to 0.957 when full.
        const float shown = swells ? before : full, part = static_cast<float>(std::fmod(now, 2.)),
                    hop = full >= 1 && part < 0.5f ? 14 * std::sin(part * 2 * Pi) : 0,
                    breath = 1 + 0.01f * std::sin(static_cast<float>(now) * 2),
                    wobble = falls > 1 && falls < 3 ? 0.05f * std::sin(falls * 2 * Pi) * (3 - falls) / 2 : 0,
                    scale = 0.92f * (0.7f + 0.34f * shown) * (swells ? 1 + 0.15f * since / 0.35f : 1);
        const Vec2 feet{218, size.y - 44};
        pen.Oval(feet.x, feet.y + 2, 210 + 120 * shown, 26, Theme::Ink.Faded(0.2f));
        {
            Painter::Scope place(painter, feet - Vec2{0, hop},
                                 {scale * (1 + wobble), scale * (breath - wobble)});
            DrawPig(painter, savings, shown, std::clamp(falls, 0.f, 1.f));
        }
        DrawBurst(painter, savings, feet);
    }
    const float left = size.x - 458;
    TextStyle title = Theme::OnPaint(Theme::Pink, 58, 6);
    title.Across = Align::Left;
    Theme::WriteFitted(painter, offer.Title(), {left, 54}, title, 420);
    DrawReward(painter, savings, {left + 44, 142}, 88);
    title.Size = 80;
    painter.Write(AmountOf(savings), {left + 100, 142}, title);
    // The piggy bank can be opened once it is half full.
    const bool opens = full >= 0.5f;
    Theme::FillBar(painter, {left + 210, 234}, {420, 56}, full, Theme::Pink);
    // The bar is 420 long, so at 0.75 its paint reaches left + 315 and comes beneath the number,
    // which then needs the style for painted ground.
    TextStyle most = full > 0.75f ? Theme::OnPaint(Theme::Pink, 32, 3) : TextStyle{.Size = 32};
    most.Across = Align::Right;
    painter.Write(AmountOf(CurrencyData{CurrencyType::Diamond, offer.Most}), {left + 402, 234}, most);
    pen.Box(left + 207, 200, 6, 68, Theme::White, 3);
    if (opens) {
        Theme::DrawDone(painter, {left + 210, 234}, 48);
    } else {
        painter.Fill({left + 210, 234},
                     Shape::Ellipse({48, 48}, Theme::White).WithBorder(4, Theme::Pink.Bottom));
        pen.Glyph("🔨", left + 210, 234, 32);
    }
    if (full < 1) return;
    for (const auto& [x, y, wide] :
         {std::tuple{92.f, 138.f, 60.f}, {362.f, 116.f, 70.f}, {382.f, 352.f, 44.f}})
        pen.Glyph("✨", x, y, wide);
    painter.Fill({94, 52}, Theme::SmallShadow(Shape::Box({136, 60}, 30, Theme::Red.Top, Theme::Red.Bottom))
                               .WithBorder(4, Theme::White));
    painter.Write(Terms::Translate("Full!"), {94, 50}, Theme::OnPaint(Theme::Red, 38, 3));
}
