/*
 * Plays the show on two clocks: age runs from Begin, while over stands still until End, so Left()
 * is 0 up to then. Begin lays out the house, hides the room's signs and places the people through
 * Gather. From then on OnFrame plays the sounds and makes the people hop, and Draw works out its
 * picture from the same clocks. house is the switch for both: they return at once without it, and
 * OnFrame drops it when Left() reaches 1. The drawing helpers use house unchecked, so they must be
 * called from Draw.
 */
#include "progress/renovation/reveal.h"

#include "app/services/audio_manager.h"
#include "art/furniture.h"
#include "art/pen.h"
#include "platform/drawing/particles.h"
#include "platform/screen/placing.h"
#include "platform/world/scenes.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "progress/renovation/curtain.h"
#include "progress/renovation/restaurant_parts.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/worker.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/station_style.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

namespace {
constexpr Color Ribbon = Color::Hex(0xF2564D);

// A bow around a station's worktop. Burst: 0 tied, 1 gone.
void DrawBow(Painter& painter, float burst) {
    // Burst acts through this scope and not inside the cached picture, which stays the same: at
    // 0.5 the bow is 30 higher, 1.3 times as large and half faded.
    Painter::Scope flying(painter, {0, -60 * burst}, Vec2{1, 1} * (1 + 0.6f * burst), 0, 1 - burst);
    painter.Cached("bow", 0, {-104, -96, 208, 216}, [&] {
        Pen pen(painter);
        pen.Box(-13, -36, 26, 150, Ribbon);
        pen.Box(-98, 28, 196, 24, Ribbon);
        pen.Glyph("🎀", 0, -44, 92);
    });
}

ParticleRule Snippets() {
    ParticleRule rule = ParticleRule::Confetti();
    rule.Count = 140;
    rule.Life = 6;
    rule.Endless = true;
    rule.Area = {1100, 60};
    rule.Speed = {0, 250};
    rule.Burst = 60;
    rule.Fall = 0;
    rule.Turn = 160;
    return rule;
}
}  // namespace

void Reveal::Begin() {
    age.Begin();
    over.Begin();
    ended = opened = cheered = false;
    // Must come before Gather, which reads the tables, the door and the street from it.
    house.emplace(Player().CurrentMap());
    old = RestaurantBefore(DataManager::Save->Map);
    ShowSign(false);
    Gather();
    SetEnabled(true);
}

void Reveal::Gather() {
    const HousePlan& plan = house->Plan;
    people.clear();
    auto place = [&](Human& who, Vec2 feet, float high) {
        // Feet are given in canvas pixels from the top left corner, people stand in world units
        // from the middle. The delay below grows with the people already placed: the first hops at
        // once, the second 0.13 s later.
        who.TelePort((feet - CanvasSize / 2) / UnitPixels);
        if (high > 20) who.Content->Scale = {1.2f, 1.2f};
        people.push_back({who.Content, high, 0.13f * static_cast<float>(people.size())});
    };
    auto staff = Registry::Workers.Values();
    // Spreads the staff evenly around x 540. Four get a step of 860 / 4 = 215, so widest is 322.5
    // and they stand from 217.5 to 862.5; with three or fewer the step is 270. The house needs at
    // least one table for Tops.front().
    const float count = static_cast<float>(staff.size()), aisle = house->Tables.Tops.front().y - 112,
                step = std::min(270.f, 860 / count);
    widest = step * (count - 1) / 2;
    for (size_t i = 0; i < staff.size(); i++)
        place(*staff[i], {540 + (static_cast<float>(i) - (count - 1) / 2) * step, aisle + (i % 2) * 16.f},
              34);
    constexpr int queue = 5;
    auto& seats = Registry::Dinners;
    for (int i = 0; i < queue; i++) {
        Customer* guest = HumanManager::S()->SpawnCustomer();
        place(*guest, {plan.Door - 150 - 108 * static_cast<float>(i), plan.Street + 48 + (i % 2) * 6.f}, 12);
        seats.BlankCustomers().empty() ? PositionManager::S()->AddWaitSeat(guest)
                                       : guest->StartOrder(seats.RemoveBlankCustomers());
    }
}

// The room's own signs are hidden during the show, which drops one in: nothing may invite to buy yet.
void Reveal::ShowSign(bool on) {
    std::vector<Object*> hidden{Scenes::FindObject("sign"), Scenes::FindObject("openSign")};
    for (const auto& station : Registry::Machines) hidden.push_back(station.Value->Host().Find("icon"));
    for (Object* object : hidden)
        if (object) object->Alpha = on ? 1 : 0;
}

void Reveal::Skip() {
    // Sets the clock forward but leaves a later time alone, so End can call it without turning the
    // show back. Sounds that were still due play in the next OnFrame.
    if (!Complete()) age.Begin(Whole);
}

void Reveal::End() {
    Skip();
    ended = true;
    // The people go on to work and eat, so the offset and the scale of the show are undone. The
    // emptied list keeps OnFrame from lifting them again.
    for (const Jumper& jumper : people)
        if (jumper.Who) jumper.Who->Place.y = 0, jumper.Who->Scale = {1, 1};
    people.clear();
}

void Reveal::OnFrame() {
    if (!house) return;
    age.Tick();
    if (ended) over.Tick();
    if (age >= Opens && !std::exchange(opened, true)) AudioManager::Play("Renovate");
    if (age >= SignDrops && !std::exchange(cheered, true)) AudioManager::Play("PhaoHoa");
    // The absolute sine gives one hop in Pi / 5, about 0.63 s. High is in canvas pixels, whose y
    // grows downward, so the minus lifts the figure.
    for (const Jumper& jumper : people)
        if (jumper.Who && age > SignLands + jumper.Late)
            jumper.Who->Place.y =
                jumper.High / -UnitPixels.y * std::abs(std::sin((age - SignLands - jumper.Late) * 5));
    if (Left() < 1) return;
    ShowSign(true);
    house.reset();
    SetEnabled(false);
}

void Reveal::Draw(Painter& painter) {
    if (!house) return;
    const float left = Left();
    Painter::Scope corner(painter, CanvasSize / -2);
    // Painted from back to front. Until Opens the closed curtain hides the room, so nothing behind
    // it is drawn.
    if (age > Opens) {
        DrawRays(painter);
        DrawRoom(painter);
        if (age > SignDrops) DrawSign(painter);
    }
    if (age > SignLands) {
        Painter::Scope above(painter, {540, -40}, {1, 1}, 0, 1 - left);
        static const ParticleRule snippets = Snippets();
        DrawParticles(painter, snippets, age - SignLands + 1.5f);
    }
    if (age > SignLands)
        for (float side : {200.f, 880.f}) {
            Painter::Scope burst(painter, {side, house->Plan.Awning + 40});
            DrawParticles(painter, ParticleRule::Confetti(), age - SignLands);
        }
    const float opening = age.Part(Opens, 0.7f),
                trembling = age < Opens ? 0.012f * std::abs(std::sin(age * 24)) : 0;
    // For the curtain 0 is shut, 1 is open and 2 is gone. End brings age to Whole, past the 1.4 s
    // at which the opening is done, so the value goes on from 1 without a jump.
    Curtain::Draw(painter,
                  left > 0 ? 1 + Eased(Ease::InQuad, left) : trembling + Eased(Ease::OutBack, opening));
    Curtain::DrawTitle(painter, Eased(Ease::OutBack, age.Part(0, 0.3f)) * (1 - left),
                       Eased(Ease::InOutQuad, opening));
    // The old picture hops from 2.0 to 2.3 s and is 24 high at 2.15. The 0 in DrawMemory is the
    // value at which the loading screen left it, so the picture seems to stay in place between the
    // two.
    const float hop = std::sin(age.Part(Whole - 0.1f, 0.3f) * Pi) * 24;
    Painter::Scope away(painter, Vec2{-360, 160} * Eased(Ease::InQuad, left) - Vec2{0, hop});
    Curtain::DrawMemory(painter, old, 0);
}

void Reveal::DrawRays(Painter& painter) const {
    const Rect sky{0, 0, CanvasSize.x, house->Plan.Awning};
    Painter::Scope fading(painter, {}, {1, 1}, 0, 1 - Left());
    // The height of the sky is part of the key, so a house with another awning gets rays of its
    // own.
    painter.Cached("rays", static_cast<int>(sky.h), sky, [&] {
        constexpr Color light = Color::Hex(0xFFF6C8);
        constexpr int rays = 16, soft = 3;
        for (int i = 0; i < rays; i++) {
            Painter::Scope ray(painter, {540, 390}, {1, 1}, 22.5f * static_cast<float>(i) + 8);
            for (int j = 0; j < soft; j++) {
                const float wide = 24 + 22 * static_cast<float>(j);
                Pen(painter).Box(-wide / 2, 60, wide, 1100, light.Faded(0.09f));
            }
        }
        Pen(painter).Glow(540, 380, 200, light, 0.2f);
    });
}

// Ribbons around what is new, flowers on the tables, balloons.
void Reveal::DrawRoom(Painter& painter) const {
    const HousePlan& plan = house->Plan;
    const float left = Left();
    // To the middle, zoom, and back: the zoom is about the middle of the canvas, while places
    // still count from its corner.
    Painter::Scope middle(painter, CanvasSize / 2);
    Painter::Zoom zoom(painter, house->Zoom);
    Painter::Scope corner(painter, CanvasSize / -2);
    const std::vector<int> dishes = DataManager::Base->ZoneB.Level().Machine.Keys();
    const auto spots = plan.Stations(dishes);
    // From the last dish to the first, so earlier stations are painted over later ones. spots
    // follows the order of dishes and shares its index.
    for (size_t i = dishes.size(); i-- > 0;) {
        if (DataManager::Save->Machine->Get(dishes[i]).IsOpen) continue;
        Painter::Scope top(painter, spots[i].Top);
        if (left <= 0)  // the cover hides the price
            painter.Cached("gift " + std::to_string(dishes[i]), 0, {-110, -70, 220, 220},
                           [&] { DrawCover(painter, StationStyle::Of(dishes[i]).Front, ""); });
        DrawBow(painter, left);
    }
    Painter::Scope party(painter, {}, {1, 1}, 0, 1 - left);
    Pen pen(painter);
    // The same aisle as in Gather; change both together, or the balloons leave the row of the
    // staff.
    const float aisle = house->Tables.Tops.front().y - 112, rise = -260 * left;
    pen.Glyph("🎈", 540 - widest - 92, aisle - 190 + rise, 96, -8);
    pen.Glyph("🎉", 540 + widest + 96, aisle - 150, 92);
    const float ribbon = plan.Street - 112;
    Painter::Scope door(painter, {plan.Door, ribbon + 12}, {1 + left, 1});
    pen.Box(-104, -12, 208, 24, Ribbon);
    pen.Box(-104, -8, 208, 4, Theme::White.Faded(0.4f));
    pen.Glyph("🎀", 0, 0, 92);
    for (float side : {-150.f, 150.f}) pen.Glyph("🎈", side, -176 + rise, 84, side / 15);
}

void Reveal::DrawSign(Painter& painter) const {
    const float left = Left(), falls = age.Part(SignDrops, SignLands - SignDrops),
                lands = age.Part(SignLands, 0.2f), large = 1 + 0.15f * (1 - left),
                y = house->Plan.Awning + 12;
    {
        // Falls from 120 above the canvas to y; with InQuad half of the time covers a quarter of
        // the way. Landing squashes the sign by up to 14 % for 0.2 s. At Left() 1 size and tilt
        // are normal again, so the room's own sign can take over.
        Painter::Scope place(painter, {540, y - (y + 120) * (1 - Eased(Ease::InQuad, falls))},
                             Vec2{large, large * (1 - 0.14f * std::sin(lands * Pi))}, -2 * (1 - left));
        Painter::Scope corner(painter, {-540, -y});
        house->DrawSign(painter);
    }
    if (lands <= 0) return;
    Painter::Scope stars(painter, {540, y}, Vec2{1, 1} * (0.6f + 0.4f * lands), 0, lands * (1 - left));
    constexpr struct {
        std::string_view Glyph;
        Vec2 At;
        float Size;
    } all[] = {{"✨", {-334, -66}, 84}, {"✨", {344, -84}, 92}, {"⭐", {-304, 56}, 60}, {"⭐", {310, 52}, 60}};
    for (const auto& one : all) {
        float swell = 1 + 0.12f * std::sin(age * 5 + one.At.x);
        Painter::Scope scope(painter, one.At, {swell, swell});
        painter.Glyph(one.Glyph, {}, one.Size);
    }
}
