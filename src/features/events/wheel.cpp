/*
 * Pays for a spin first and plays it afterwards. Spin closes the deal, keeps the winnings in won
 * and held, and starts Run, which moves lit from cabin to cabin until it rests on target. Stop
 * then releases the payout, unlocks the screen and shows the loot; OnDisable takes the same way
 * out when the wheel is hidden early. A target of zero or more means that the wheel runs. Drawing
 * changes none of this: it reads lit, since, step and blinks, and takes the parts that stand still
 * from pictures cached by version.
 */
#include "features/events/wheel.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/audio_manager.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "platform/world/time.h"
#include "tables/data_manager.h"
#include "tables/datalive_manager.h"

void UIWheel::Set(std::vector<WheelPrize> newPrizes, const WheelLook& newLook) {
    prizes = std::move(newPrizes);
    look = newLook;
    static int pictures = 0;  // two wheels may turn on the same day
    // A fresh number makes Draw paint frame and cabins anew. With the old one, a prize just marked
    // as won would still hang in the cached picture.
    version = ++pictures;
}

// cabin must be an index into prizes, because Run ends when lit equals it. A call during a run
// returns true without closing the second deal, so an extra tap costs nothing.
bool UIWheel::Spin(int cabin, const Deal& deal, Callback<> newOver, const std::function<void()>& change) {
    if (Runs()) return true;
    {
        // The batch spans the deal and the change made with it, and ends with this block, before
        // the light starts. A refused deal leaves here with target, held and the screen lock
        // untouched.
        Store::Batch all;
        const auto given = deal.Close(change);
        if (!given) return false;
        won = Loot::Bought(*given);
    }
    held.Keep(won);
    over = std::move(newOver);
    // From here on Runs() is true; Run needs the target to know where to stop.
    target = cabin;
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    running = Routines::StartFor(this, Run(), Segment::Real);
    return true;
}

Routine UIWheel::Run() {
    const GameConfig& config = DataManager::Live->GameConfig;
    // x holds the shortest stay at a cabin and y the longest. clamp below needs them in that
    // order.
    const auto [slowest, fastest] = std::pair(config.ClaimSpinLotto.y, config.ClaimSpinLotto.x);
    // With one or two prizes left there is little to be curious about: the light stops soon.
    const bool wonders = std::ranges::count(prizes, false, &WheelPrize::Won) > 2;
    const double enough = wonders ? Random::Number(config.TimeSpinLotto) : 1;
    double passed = 0;
    float faster = 1;
    step = config.DelaySpinLotto;
    for (lit = 0;; lit = (lit + 1) % static_cast<int>(prizes.size())) {
        since = Time::Real();
        AudioManager::Play("Run_Machine");
        co_yield Seconds(step);
        // With a StepSpinLotto of 0.04 the stay shrinks by 0.04 at each hop while faster is 1, and
        // grows by 0.02 once it is -0.5. passed keeps growing, so the light does not speed up
        // again.
        step = std::clamp(step - config.StepSpinLotto * faster, fastest, slowest);
        passed += step;
        if (passed < enough) continue;
        faster = -0.5f;
        // Both must hold, so at the slowest pace the light may still travel most of a round. With
        // 8 cabins, reaching that pace at cabin 3 with target 1 takes six more hops: 4, 5, 6, 7,
        // 0, 1. clamp returns slowest itself, so rounding can't spoil the comparison.
        if (step >= slowest && lit == target) break;
    }
    blinks = true;
    AudioManager::Play("Levelup");
    co_yield Seconds(config.RewardSpinLotto);
    Stop();
}

// After a normal end target is -1 and there is nothing to do. In the middle of a run the routine
// is killed first, so that it can't reach Stop a second time.
void UIWheel::OnDisable() {
    if (!Runs()) return;
    running.Kill();
    Stop();
}

void UIWheel::Stop() {
    // The light jumps to the won cabin, which matters when the run was cut short, and target
    // becomes -1, so Runs() is false before the popup is shown.
    lit = std::exchange(target, -1);
    blinks = false;
    held.Release();
    Tutorials::S().UI().ShowLock(LockType::None);
    MainGameScene* scene = MainGameScene::S();
    // The prize was given in Spin already; without a scene just the popup is left out.
    if (!scene) return;
    // Both are emptied into the popup's data, so a later spin starts with none of this one's
    // winnings or callback. A wheel that is no longer visible leaves the popup to WhenClear.
    const UILootData shown{std::exchange(won, {}), std::exchange(over, {})};
    if (Host().ActiveInScene())
        scene->Show<UILoot>(shown);
    else
        scene->WhenClear({scene, [scene, shown] { scene->Show<UILoot>(shown); }});
}

// --- How it looks; from the hub.

namespace {
constexpr float Radius = 372;
constexpr int Lamps = 48;
constexpr Color Warm = Color::Hex(0xFFE27A), Gold = Color::Hex(0xFFD447), Pale = Color::Hex(0xFFF3B0);
constexpr std::array<Paint, 8> Cabins{{{Color::Hex(0xFF7A6E), Color::Hex(0xE0453C), Color::Hex(0xB0332C)},
                                       {Color::Hex(0xFFC83A), Color::Hex(0xEE9A14), Color::Hex(0xB8720A)},
                                       {Color::Hex(0x45C9B8), Color::Hex(0x1F9C8C), Color::Hex(0x13746A)},
                                       {Color::Hex(0xFF9A3D), Color::Hex(0xE9701A), Color::Hex(0xB34F0C)},
                                       {Color::Hex(0x5CC3F0), Color::Hex(0x2F9AD6), Color::Hex(0x1B6697)},
                                       {Color::Hex(0x8EDB5C), Color::Hex(0x55AE33), Color::Hex(0x3A8220)},
                                       {Color::Hex(0xF08FB0), Color::Hex(0xD65C88), Color::Hex(0xA23A62)},
                                       {Color::Hex(0xA877E0), Color::Hex(0x7A48BC), Color::Hex(0x56308A)}}};

// Turns a share of the circle into a point, clockwise from the top, with y growing downwards: 0
// gives (0, -372) and 0.25 gives (372, 0). Shares below 0 or above 1 simply wrap round.
Vec2 OnRim(float part) {
    const float turn = (part - 0.25f) * 2 * Pi;
    return Vec2{std::cos(turn), std::sin(turn)} * Radius;
}
// The ellipse reaches half the thickness beyond the radius: 372 and 30 make it 774 across. Its
// inside is transparent, so the spokes behind stay visible.
void DrawRing(Painter& painter, float radius, float thick, Color color) {
    const Vec2 size = Vec2{2, 2} * (radius + thick / 2);
    painter.Fill({}, Shape::Ellipse(size, color.Faded(0)).WithBorder(thick, color));
}
}  // namespace

Vec2 UIWheel::PlaceOf(int cabin) const {
    return OnRim(static_cast<float>(cabin) / static_cast<float>(prizes.size()));
}

void UIWheel::Draw(Painter& painter) {
    if (prizes.empty()) return;
    painter.Cached("wheel " + Name(), version, {-500, -460, 1000, 1200}, [&] { DrawFrame(painter); });
    if (lit < 0) return;
    DrawTail(painter);
    const bool dark = blinks && std::fmod(Time::Real(), 0.2) < 0.1;
    const Vec2 at = PlaceOf(lit);
    Painter::Scope place(painter, at, {1.2f, 1.2f});
    Pen pen(painter);
    if (!dark) {
        pen.Glow(0, 78, 190, Gold, 1);
        const float turn = blinks ? static_cast<float>(Time::Real()) * 2 : 0;
        for (int i = 0; i < 16; i++) {
            const float angle = static_cast<float>(i) * Pi / 8 + turn;
            const Vec2 ray{std::cos(angle), std::sin(angle)};
            pen.Line(ray.x * 112, 78 + ray.y * 112, ray.x * 138, 78 + ray.y * 138, 10, Warm.Faded(0.9f));
        }
    }
    // Packs three values into one number: version 3, cabin 5 and dark give 600 + 10 + 1 = 611.
    // This stays unique up to 100 cabins; beyond that it would run into the next version.
    painter.Cached("wheel light " + Name(), version * 200 + lit * 2 + dark, {-90, -24, 180, 210},
                   [&] { DrawCabin(painter, lit, !dark); });
}

// Lamps go on from cabin to cabin and fade behind.
void UIWheel::DrawTail(Painter& painter) const {
    // The share of the present stay that has passed. With 8 cabins there are 6 lamps to a cabin,
    // so lit 2 at half time puts the head at lamp 15. The cap of 1 keeps a late frame from running
    // past the next cabin.
    const float way = Runs() && !blinks ? static_cast<float>(Time::Real() - since) / step : 0;
    const float head =
        (static_cast<float>(lit) + std::min(way, 1.f)) * Lamps / static_cast<float>(prizes.size());
    Pen pen(painter);
    for (int i = 0; i < 20; i++) {
        const Vec2 lamp = OnRim((std::floor(head) - static_cast<float>(i)) / Lamps);
        const float light = 1 - static_cast<float>(i) / 20;
        pen.Glow(lamp.x, lamp.y, 40 * light, Gold, light);
        pen.Disc(lamp.x, lamp.y, 6 + 3 * light, Pale.Faded(0.3f + 0.7f * light));
    }
}

// Painted into the cached picture, so nothing here may depend on time or on lit, and it must fit
// the box given in Draw, whose lower edge is at 740; the feet end at 710. Cabins come last and
// cover the spokes.
void UIWheel::DrawFrame(Painter& painter) const {
    Pen pen(painter);
    constexpr float ground = 694;
    for (float x : {-250.f, 250.f}) {
        pen.Line(0, 0, x, ground, 40, look.LegEdge);
        pen.Line(0, 0, x, ground, 24, look.Leg);
        for (int i = 1; i < 9; i++)
            pen.Disc(x * static_cast<float>(i) / 9, ground * static_cast<float>(i) / 9, 6, Pale);
        pen.Box(x - 80, ground - 18, 160, 34, look.Foot, 17);
    }
    const int count = static_cast<int>(prizes.size());
    for (int i = 0; i < count; i++) {
        const Vec2 end = PlaceOf(i);
        pen.Line(0, 0, end.x, end.y, 18, Mix(look.Steel, look.Shine, 0.2f));
        pen.Line(0, 0, end.x, end.y, 8, look.Shine);
    }
    DrawRing(painter, Radius, 30, look.Steel);
    DrawRing(painter, Radius + 4, 12, look.Shine);
    DrawRing(painter, Radius - 82, 14, Mix(look.Steel, look.Shine, 0.5f));
    for (int i = 0; i < Lamps; i++) {
        const Vec2 lamp = OnRim(static_cast<float>(i) / Lamps);
        pen.Disc(lamp.x, lamp.y, 6, i % 2 ? Color::Hex(0xFF9CC8) : Color::Hex(0xD9C8FF));
    }
    for (int i = 0; i < count; i++) {
        Painter::Scope place(painter, PlaceOf(i));
        DrawCabin(painter, i, false);
    }
}

// Draws a cabin that hangs from its axle, which is at 0, 0.
void UIWheel::DrawCabin(Painter& painter, int cabin, bool light) const {
    // Colours repeat after eight: cabin 8 looks like cabin 0.
    const Paint& paint = Cabins[static_cast<size_t>(cabin) % Cabins.size()];
    const WheelPrize& prize = prizes[static_cast<size_t>(cabin)];
    Pen pen(painter);
    pen.Line(0, 0, 0, 24, 12, Color::Hex(0xD9C8FF));
    painter.Fill({}, Shape::Ellipse({34, 34}, Gold).WithBorder(5, Color::Hex(0xC98A08)));
    painter.Fill({0, 100}, Theme::SmallShadow(Shape::Box({140, 132}, 34, paint.Bottom)));
    pen.Box(-58, 44, 116, 84,
            light ? Gradient{Color::Hex(0xFFFDF0), Color::Hex(0xFFE9A0)}
                  : Gradient{Color::Hex(0xFFF8E8), Color::Hex(0xF3DFC0)},
            20);
    if (prize.Won)
        Theme::DrawDone(painter, {0, 88}, 64);
    else
        DrawReward(painter, prize.What, {0, 88}, 74);
    painter.Fill({0, 147}, Shape::Box({148, 46}, 22, paint.Top, paint.Bottom)
                               .WithBorder(4, light ? Pale : Theme::White.Faded(0.4f)));
    Theme::WriteFitted(painter, AmountOf(prize.What), {0, 147}, Theme::OnPaint(paint, 36), 132);
    pen.Box(-80, 14, 160, 34, paint.Bottom, 17);
    // Five stripes of 32 fill the 160 of the awning exactly, starting at -80.
    for (int i = 0; i < 5; i++)
        pen.Box(static_cast<float>(i) * 32 - 80, 12, 32, 36, i % 2 ? Theme::Panel : paint.Top, 12);
    pen.Box(-80, 10, 160, 14, paint.Top, 7);
    for (int i = 0; i < 5; i++) {
        const float x = static_cast<float>(i) * 32 - 64;
        if (light) pen.Glow(x, 50, 16, Warm, 1);
        pen.Disc(x, 50, 5, light ? Pale : Color::Hex(0xFFE9A8));
    }
}

void UIWheelHub::Set(Words newText, const CurrencyData& newPrice) {
    text = std::move(newText);
    price = newPrice;
}

void UIWheelHub::Draw(Painter& painter) {
    const Paint& paint = Interactable() ? Theme::Green : Theme::Grey;
    Pen pen(painter);
    pen.Disc(0, 10, 142, Color::Hex(0x2A1650, 0.45f));
    painter.Fill({}, Theme::MediumShadow(Pen::Round(284, {Theme::Yellow.Top, Color::Hex(0xF0A51C)})));
    for (int i = 0; i < 16; i++) {
        const float turn = static_cast<float>(i) * Pi / 8;
        pen.Disc(std::cos(turn) * 129, std::sin(turn) * 129, 7, i % 2 ? Theme::White : Pale);
    }
    pen.Disc(0, 6, 114, paint.Lip);
    // Opened after the lip is drawn, so a pressed button sinks its face by 6 while rim and lip
    // stay where they are.
    Painter::Scope sunk(painter, {0, Pressed() ? 6.f : 0.f});
    painter.Fill({0, -4}, Pen::Round(228, {paint.Top, paint.Bottom}).WithBorder(5, Color::Hex(0xC9F2A5)));
    const bool costs = price.Value > 0;
    Theme::WriteFitted(painter, text.Get(), {0, costs ? -30.f : -4.f}, Theme::OnPaint(paint, 66, 6), 190);
    if (!costs) return;
    pen.Box(-76, 16, 152, 56, paint.Lip.Faded(0.75f), 28);
    const std::string amount = "-" + MathExtension::Show(price.Value);
    const TextStyle style{.Size = 42, .Ink = Theme::White, .Across = Align::Left};
    // Centres picture and amount as one group. An amount 70 wide gives left = -60, the picture's
    // middle at -39 and the text from -8.
    const float left = -(50 + Painter::Measure(amount, style).x) / 2;
    DrawReward(painter, price, {left + 21, 44}, 42);
    painter.Write(amount, {left + 52, 44}, style);
}
