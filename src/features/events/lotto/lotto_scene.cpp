/*
 * Paints the fair behind the wheel and the bar that shows progress to the next level. The
 * background is drawn once into a cache, while the bar is painted live from the level and count
 * given to Set. Strike only notes the time and plays a sound; the flashing lamps, the pulsing gift
 * and the lion's hammer blow are all worked out from the time since then, so they end by
 * themselves.
 */
#include "features/events/lotto/lotto_scene.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "app/services/audio_manager.h"
#include "art/figures.h"
#include "art/pen.h"
#include "platform/drawing/hex.h"
#include "platform/world/time.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Rays are spread evenly around the circle, 30 degrees apart for 12. Each is a faded line from 45
// to 85 percent of the radius with a bright dot at its end.
void DrawFirework(Pen& pen, float x, float y, float radius, Color color, int rays = 12) {
    for (int i = 0; i < rays; i++) {
        const float turn = static_cast<float>(i) / static_cast<float>(rays) * 2 * Pi;
        const Vec2 ray = Vec2{std::cos(turn), std::sin(turn)} * radius;
        pen.Line(x + ray.x * 0.45f, y + ray.y * 0.45f, x + ray.x * 0.85f, y + ray.y * 0.85f, 6,
                 color.Faded(0.55f));
        pen.Disc(x + ray.x, y + ray.y, 6, color);
    }
}

void DrawSights(Pen& pen) {
    pen.Glyph("🌙", 926, 264, 88, -12);
    DrawFirework(pen, 78, 248, 58, Hex(0xFF8EC4));
    DrawFirework(pen, 956, 886, 44, Hex(0x7FE4FF), 10);
    DrawFirework(pen, 78, 906, 50, Hex(0xFFD447), 10);
    DrawFirework(pen, 812, 216, 34, Hex(0xB6F57C), 8);
    pen.Glyph("🎪", 876, 1126, 196);
}

// Drawn from the upper left corner of the window.
void DrawFair(Painter& painter, bool sights) {
    Pen pen(painter);
    painter.Fill(
        {510, 842},
        Theme::WindowShadow(Shape::Box({1020, 1684}, 56, Hex(0x3B2372))).WithBorder(6, Hex(0xB98AEA)));
    // Keeps the hills, sights and floor inside the frame; they are drawn larger than the space
    // they fill.
    Painter::Window inside(painter, {12, 12, 996, 1518});
    pen.Box(12, 12, 996, 1700, {Hex(0x1C1450), Hex(0x8A3F8E)}, 46);
    // The fixed seed gives the same stars whenever the picture is drawn anew.
    Seeded chance(3);
    for (int i = 0; i < 70; i++) {
        const float x = 12 + chance() * 996, y = 12 + chance() * 900, size = 1.5f + chance() * 3;
        pen.Disc(x, y, size, Hex(0xFFF3C4).Faded(0.25f + chance() * 0.6f));
    }
    pen.Oval(220, 1296, 900, 300, Hex(0x5A2C78));
    pen.Oval(830, 1316, 860, 300, Hex(0x4E2670));
    if (sights) DrawSights(pen);
    constexpr float ground = 1236;
    pen.Box(12, ground, 996, 400, {Hex(0xB5683F), Hex(0x7B3C3A)});
    pen.Box(12, ground - 4, 996, 12, Hex(0xE8A766));
    // Each row starts one tile further or back and skips every second one, which makes a chequered
    // floor. Twelve columns of 90 are wider than the window, and the rest is cut off.
    for (int row = 0; row < 6; row++)
        for (int i = row % 2; i < 12; i += 2)
            pen.Box(12 + static_cast<float>(i) * 90, ground + 8 + static_cast<float>(row) * 56, 90, 56,
                    Theme::White.Faded(0.06f));
    // The frame's lower corners are round, too.
    pen.Frame(-12, -12, 1044, 1566, 24, Hex(0x3B2372), 54);
    pen.Frame(0, 0, 1020, 1684, 6, Hex(0xB98AEA), 56);
}
}  // namespace

void UILottoScene::Draw(Painter& painter) {
    Painter::Scope corner(painter, Host().Size / -2);
    // Sights is passed to the cache beside the name, so that the pictures with and without sights
    // are told apart.
    painter.Cached("fair", Sights, {-60, -60, 1140, 1840}, [&] { DrawFair(painter, Sights); });
}

// --- Its level.

void UILottoProgress::Set(int newLevel, int newCount) {
    level = newLevel;
    count = newCount;
}

void UILottoProgress::Strike() {
    struck = Time::Real();
    AudioManager::Play("Unlock_Machine");
}

// The level is also the position of the next gift. With 8 gifts, levels 0 to 7 have one to come,
// and level 8 is the top.
bool UILottoProgress::Top() const {
    return level >= static_cast<int>(DataManager::Base->SpinLotto.ListGacha.size());
}

std::string UILottoProgress::Says() const {
    if (Top()) return Terms::Translate("Max");
    return Format("{0}/{1}", {count, DataManager::Live->GameConfig.MilestoneRewardLotto});
}

void UILottoProgress::Draw(Painter& painter) {
    // At least one lamp, since the spacing below is divided by this number.
    const int lamps = std::max(1, DataManager::Live->GameConfig.MilestoneRewardLotto);
    constexpr float left = -284, wide = 520;
    // Ten lamps are 47.4 apart, with the first centred at -234.3.
    const float pitch = (wide - 46) / static_cast<float>(lamps);
    const auto now = static_cast<float>(Time::Real());
    // The difference is taken before it is narrowed to float, so a large clock value does not blur
    // this short time.
    const float since = static_cast<float>(Time::Real() - struck);
    const bool flashes = since < 1.5f;
    Pen pen(painter);
    painter.Fill({left + wide / 2 + 49, 0},
                 Theme::MediumShadow(Shape::Box({wide + 130, 84}, 42, Theme::Ink)));
    for (int i = 0; i < lamps; i++) {
        const float x = left + 26 + (static_cast<float>(i) + 0.5f) * pitch;
        const bool on = Top() || i < count;
        // For 1.5 seconds after a strike, one lit lamp in four is left out, and the gap runs to
        // the right at 12 lamps a second.
        if (on && flashes && std::fmod(now * 12 - static_cast<float>(i), 4) < 1) continue;
        if (on) pen.Glow(x, 0, 50, Hex(0xFFD447), 0.9f);
        pen.Disc(x, 0, 18, on ? Hex(0xFFD447) : Hex(0x7A5A48));
        if (on) pen.Disc(x - 5, -6, 6, Hex(0xFFF9DC));
    }
    const Vec2 end{left + wide + 64, 0};
    pen.Disc(end.x, end.y + 4, 72, Theme::Yellow.Lip);
    painter.Fill(end - Vec2{0, 4},
                 Pen::Round(144, {Theme::Panel, Hex(0xFFE9A8)}).WithBorder(6, Hex(0xFFC83A)));
    // The top has to be ruled out first, because there the level points past the last gift.
    if (Top()) {
        Theme::DrawDone(painter, end, 96);
    } else {
        const LootData& gift = DataManager::Base->SpinLotto.ListGacha[static_cast<size_t>(level)].Reward;
        // While it flashes, the gift swings between 1.05 and 1.25 times its size; afterwards it
        // rests at 1.
        const float beat = flashes ? 1.15f + 0.1f * std::sin(since * 20) : 1;
        DrawReward(painter, gift, end - Vec2{0, 8}, 92 * beat);
        if (gift.GetValue() > 1)
            painter.Write(AmountOf(gift), end + Vec2{0, 40}, Theme::OnPaint(Theme::Orange, 36));
    }
    TextStyle text{
        .Size = 44, .Ink = Theme::White, .Outline = 5, .OutlineColor = Hex(0x3B1F3A), .Across = Align::Left};
    // Names the level being worked on, so level 0 reads 1. With 8 gifts, both level 7 and the top
    // read 8.
    painter.Write(Terms::Translate("Level") + " " + std::to_string(Top() ? level : level + 1),
                  {left + 40, -74}, text);
    text.Ink = Hex(0xFFE27A);
    text.Across = Align::Right;
    painter.Write(Says(), {left + wide - 22, -74}, text);
    pen.Disc(end.x + 60, end.y - 62, 26, Theme::White);
    pen.Disc(end.x + 60, end.y - 62, 22, Theme::Blue.Bottom);
    painter.Write("i", {end.x + 60, end.y - 62}, {.Size = 34, .Ink = Theme::White});
    DrawLion(painter);
}

// Built from the feet up around an origin between the shoes, with later shapes lying over earlier
// ones.
void UILottoProgress::DrawLion(Painter& painter) const {
    const auto now = static_cast<float>(Time::Real());
    const auto since = static_cast<float>(Time::Real() - struck);
    // Half a sine wave: it rises from 0 to 1 at 0.3 seconds, is back at 0 after 0.6, and drives
    // both the jump and the arm.
    const float strike = since < 0.6f ? std::sin(since / 0.6f * Pi) : 0;
    Painter::Scope feet(painter, {-418, 78 - 26 * strike});
    Painter::Zoom tall(painter, 1.42f);
    // Stretches the height by up to 1.5 percent either way. The origin is at the feet, so they
    // stay on the ground.
    const float breath = 1 + 0.015f * std::sin(now * 2);
    Painter::Scope breathes(painter, {}, {1, breath});
    Pen pen(painter);
    const Color shoe = Hex(0x1C1C20), trousers = Hex(0x2B2B35), coat = Hex(0xB92F2B), paw = Hex(0xF2B04A),
                gold = Hex(0xFFD447);
    pen.Box(-27, -34, 23, 34, trousers, 10);
    pen.Box(4, -34, 23, 34, trousers, 10);
    pen.Box(-31, -11, 29, 15, shoe, 7);
    pen.Box(2, -11, 29, 15, shoe, 7);
    pen.Box(-41, -102, 82, 80, {Hex(0xE8483F), coat}, 26);
    pen.Box(-14, -98, 28, 60, Theme::Panel, 10);
    for (float y : {-84.f, -68.f, -52.f})
        for (float x : {-21.f, 21.f}) pen.Disc(x, y, 5, gold);
    {
        Painter::Scope arm(painter, {-43, -67}, {1, 1}, 8);
        pen.Box(-11, -25, 22, 50, coat, 11);
    }
    pen.Disc(-46, -42, 11, paw);
    pen.Glyph("🦁", 0, -136, 118);
    pen.Glyph("🎩", 16, -204, 60, 12);
    {
        // Sleeve, hammer and paw share this scope and so swing together, by 60 degrees at the
        // height of the blow. The paw comes last, to lie over the handle.
        Painter::Scope arm(painter, {32, -92}, {1, 1}, 60 * strike);
        {
            Painter::Scope sleeve(painter, {7, 15}, {1, 1}, -50);
            pen.Box(-11, -23, 22, 46, coat, 11);
        }
        painter.Glyph("🔨", {44, -8}, 72, {.Mirrored = true});
        pen.Disc(19, 20, 11, paw);
    }
    // The side's sign mirrors both place and tilt, so one oval makes the two halves of the bow.
    for (float side : {-1.f, 1.f}) {
        Painter::Scope bow(painter, {12 * side, -92}, {1, 1}, -20 * side);
        pen.Oval(0, 0, 24, 18, gold);
    }
}
