/*
 * Paints gifts on a counter above a bar of points and reports taps on them. Lamps, gifts, marks on
 * the bar and tap areas all get their x from BarTo, which rests on Pitch and FullAt, so they stay
 * in line if FullAt is overridden. The kitchen is cached and the gifts are painted over it each
 * time, because they pulse. Drawing counts from the upper left corner, but PlaceOf and taps count
 * from the centre.
 */
#include "app/blocks/gift_pass.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "art/figures.h"
#include "art/pen.h"
#include "platform/world/time.h"

namespace {
// Distances from the upper edge.
constexpr float Lamp = 148, Plate = 376, Bar = 438;
}  // namespace

void UIGiftPass::Set(int newPoints, std::vector<PassGift> newGifts) {
    points = newPoints;
    gifts = std::move(newGifts);
}

float UIGiftPass::Pitch() const {
    // The extra 0.45 keeps room to the right of the last gift. A width of 1000 with 4 gifts gives
    // 946 / 4.45 = 212.6 each, so the last one stands at 890 and 110 remain.
    return (Host().Size.x - Left - 14) / (static_cast<float>(gifts.size()) + 0.45f);
}

float UIGiftPass::FullAt(int point) const {
    float part = 0;
    // Each stretch between two gifts counts as one equal part, however many points it takes. For
    // gifts at 20 and 50, 35 points fill 1 + 15/30 = 1.5 parts of 2, which is 0.75. The end lies
    // at least one point after the start, so gifts with equal points cause no division by zero.
    for (int from = 0; const PassGift& gift : gifts) {
        const int to = std::max(gift.Point, from + 1);
        part += std::clamp(static_cast<float>(point - from) / static_cast<float>(to - from), 0.f, 1.f);
        from = gift.Point;
    }
    return part / static_cast<float>(gifts.size());
}

Vec2 UIGiftPass::PlaceOf(int gift) const {
    const Vec2 size = Host().Size;
    return {BarTo(gifts[static_cast<size_t>(gift)].Point) - size.x / 2, Plate - 52 - size.y / 2};
}

Object& UIGiftPass::PosPoint() {
    // Made when first asked for and then reused; the place is set on every call, since the host's
    // size may have changed.
    if (!posPoint) posPoint = Object::New("posPoint", &Host());
    posPoint->Place = Vec2{Left, Bar} - Host().Size / 2;
    return *posPoint;
}

void UIGiftPass::Tapped(Vec2 at) {
    // Only x counts, so the whole column around a gift reacts. Gifts that are taken or not yet
    // reached are reported too; the receiver of OnGift must tell them apart.
    for (int gift = 0; gift < static_cast<int>(gifts.size()); gift++)
        if (std::abs(PlaceOf(gift).x - at.x) < Pitch() / 2) OnGift(gift);
}

void UIGiftPass::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    int lit = 0;
    for (const PassGift& gift : gifts) lit += gift.Point <= points;
    Painter::Scope corner(painter, size / -2);
    // The number of lit lamps is part of the key, so reaching another gift gives a new picture.
    painter.Cached("gift pass " + std::to_string(gifts.size()) + " " + std::to_string(lit), 0,
                   {0, 0, size.x, size.y}, [&] { DrawKitchen(painter, lit); });

    // Points run along the counter.
    Pen pen(painter);
    const float end = BarTo(points);
    pen.Box(Left - 20, Bar - 21, size.x - Left - 10, 42, Theme::Ink, 21);
    if (points > 0)
        pen.Box(Left - 15, Bar - 16, end - Left + 15, 32, {Theme::Yellow.Top, Theme::Yellow.Bottom}, 16);
    for (size_t i = 0; i < gifts.size(); i++) {
        const bool on = gifts[i].Point <= points;
        const Vec2 at{BarTo(gifts[i].Point), Bar};
        pen.Disc(at.x, at.y, 31, on ? Theme::Yellow.Lip : Color::Hex(0x6B5548));
        painter.Fill(at - Vec2{0, 2}, Shape::Ellipse({60, 60}, on ? Theme::Yellow.Top : Color::Hex(0xDBCBB1))
                                          .WithBorder(4, Theme::White));
        painter.Write(
            std::to_string(gifts[i].Point), at - Vec2{0, 2},
            {.Size = gifts[i].Point > 99 ? 26.f : 32.f, .Ink = on ? Color::Hex(0x7A4A08) : Theme::SoftInk});
        // Half the size turns the place from the centre into one from the corner, where this
        // painter's origin is.
        DrawGift(painter, gifts[i], PlaceOf(static_cast<int>(i)) + size / 2);
    }
    pen.Disc(Left, Bar + 4, 48, Color::Hex(0x0A5F69));
    painter.Fill({Left, Bar - 2}, Shape::Ellipse({96, 96}, Color::Hex(0x25B0B7)).WithBorder(5, Theme::White));
    painter.Glyph("⭐", {Left, Bar - 12}, 70);
    painter.Write(std::to_string(points), {Left, Bar + 24},
                  {.Size = 38, .Ink = Theme::White, .Outline = 5, .OutlineColor = Color::Hex(0x0A5F69)});
}

void UIGiftPass::DrawGift(Painter& painter, const PassGift& gift, Vec2 at) const {
    const bool can = gift.Point <= points && !gift.Taken;
    const float wide = std::min(Pitch() - 4, 112.f);
    Pen pen(painter);
    pen.Oval(at.x, at.y + 52, wide, 38, can ? Theme::Orange.Bottom : Color::Hex(0xC5CED1));
    pen.Oval(at.x, at.y + 48, wide, 36, Theme::White);
    // A taken gift shows only the tick on its plate: no reward, amount or badge.
    if (gift.Taken) return Theme::DrawDone(painter, at + Vec2{0, 26}, 56);
    // A gift that can be taken swells and shrinks by 5%, between about 99 and 109 around its size
    // of 104.
    const float beat = can ? 1 + 0.05f * std::sin(static_cast<float>(Time::Real()) * 6) : 1;
    if (can) pen.Glow(at.x, at.y, 110, Color::Hex(0xFFE36B), 0.9f);
    DrawReward(painter, gift.Reward, at, (can ? 104 : 88) * beat);
    if (gift.Reward.GetValue() > 1)
        painter.Write(std::to_string(static_cast<int>(gift.Reward.GetValue())) + " ×", at + Vec2{0, 58},
                      Theme::OnPaint(Theme::Orange, 30));
    if (can) Theme::DrawBadge(painter, at + Vec2{42, -46}, "!");
}

void UIGiftPass::DrawKitchen(Painter& painter, int lit) const {
    const Vec2 size = Host().Size;
    Painter::Window inside(painter, {0, 0, size.x, size.y});
    Pen pen(painter);
    pen.Box(0, 0, size.x, size.y, {Color::Hex(0x2C8F8B), Color::Hex(0x7FD1C2)}, 46);
    // Odd rows shift by half a tile, 46 of 92, so each row starts one tile early to leave no gap
    // at the left.
    for (int row = 0; row < 8; row++)
        for (int i = -1; i < 12; i++)
            pen.Box(static_cast<float>(i) * 92 + (row % 2 ? 46 : 0) + 3, static_cast<float>(row) * 44 + 3, 86,
                    38, Theme::White.Faded(0.1f), 8);
    pen.Box(0, 120, size.x, 14, Color::Hex(0x6B4A3A));
    pen.Box(0, 116, size.x, 12, Color::Hex(0xB98A66));
    {
        Painter::Scope teacher(painter, {66, Plate + 62}, {1.4f, 1.4f});
        DrawPerson(painter, PersonLook::Chef(3), {.Left = true});  // the pan away from the gifts
    }
    for (size_t i = 0; i < gifts.size(); i++) {
        const float x = BarTo(gifts[i].Point);
        // Compares a position in the list with a count, so the gifts must be sorted by rising
        // points for the right lamps to light.
        const bool on = static_cast<int>(i) < lit;
        for (int beam = -3; on && beam <= 3; beam++)
            pen.Line(x, Lamp + 28, x + static_cast<float>(beam) * 15, Plate + 8, 30,
                     Color::Hex(0xFFE99A, 0.085f));
        pen.Line(x, 128, x, Lamp + 2, 8, Theme::Ink);
        pen.Box(x - 44, Lamp, 88, 40,
                on ? Gradient{Color::Hex(0xFF9A3D), Color::Hex(0xD9601A)}
                   : Gradient{Color::Hex(0x8FA3A6), Color::Hex(0x6B8084)},
                20);
        pen.Box(x - 50, Lamp + 24, 100, 14, on ? Theme::Orange.Lip : Color::Hex(0x566A6E), 7);
    }
    // The counter comes last, to cover the lower part of the cook and the ends of the beams.
    pen.Box(0, Plate, size.x, 110, {Color::Hex(0xF4F8F9), Color::Hex(0xB9C6CA)});
    pen.Box(0, Plate - 8, size.x, 16, Theme::White);
    pen.Box(0, Plate + 30, size.x, 80, {Color::Hex(0xC9D5D8), Color::Hex(0x9FB0B5)});
}
