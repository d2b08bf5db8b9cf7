/*
 * Draws the flight between home and another world, frame by frame, from nothing but the request
 * and the time. DrawWay turns the time into the part of the way flown and paints from back to
 * front: space, drifting planets, start, guests, goal, ship, name board and clouds. WayAt is the
 * one source for the ship's path, so smoke, trail and drift all follow from it. Still pictures go
 * through painter.Cached under a name; whatever moves is drawn or placed outside of them. The
 * planets come from one list, in which index 0 is home.
 */
#include "features/universe/planets.h"

#include <cmath>
#include <tuple>

#include "art/pen.h"
#include "art/things.h"
#include "art/views.h"
#include "platform/resource_manager.h"
#include "platform/world/tween.h"
#include "progress/renovation/restaurant_parts.h"
#include "restaurant/scenery/house.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/player_view.h"
#include "tables/settings.h"

struct OnRim {
    // The angle in degrees at which the thing stands; 0 is the top of the planet.
    float At = 0;
    std::vector<Sketch> Views;
};
MEMBERS(OnRim, At, Views)

struct PlanetLook {
    // The radius for which the parts are laid out. DrawPlanet divides by it to reach the size on
    // screen, so a look that is drawn needs one above zero.
    float Radius = 0;
    std::vector<OnRim> Rim;
    std::vector<Sketch> Face;
};
MEMBERS(PlanetLook, Radius, Rim, Face)

struct Planet {
    Sketch Ground;
    // Needs at least one view, since the last one names the cached image.
    std::vector<Sketch> Ship;
    // The glyph that the ship leaves behind. Empty means a rocket, with smoke, flame and luggage.
    std::string Trail;
    PlanetLook Near, Far;
};
MEMBERS(Planet, Ground, Ship, Trail, Near, Far)

struct PlanetList {
    std::vector<Planet> Planets;
};
MEMBERS(PlanetList, Planets)

namespace {
constexpr Color White = Theme::White;
constexpr Vec2 Start{250, 1650}, Goal{772, 470};
constexpr float StartRadius = 330, GoalRadius = 236;

const std::vector<Planet>& All() {
    // Read once, at the first call, and kept from then on.
    static const auto list = Settings::Load<PlanetList>("../scenes/Planets");
    return list.Planets;
}

// Gables can't be drawn askew: what stands on the rim is an image first, and turned then.
void DrawRim(Painter& painter, const PlanetLook& look) {
    for (const OnRim& thing : look.Rim) {
        // Turns around the planet's centre first and then moves up along the turned axis, so the
        // thing stands upright on the rim. Its foot sinks in by 4, and the disc painted later
        // covers that.
        Painter::Scope turned(painter, {}, {1, 1}, thing.At);
        Painter::Scope foot(painter, {0, 4 - look.Radius});
        // Named after the first view alone, so things that share their first view share the image
        // too.
        painter.Cached("on rim " + thing.Views.front().Line, 0, {-160, -270, 320, 310}, [&] {
            for (const Sketch& view : thing.Views) DrawView(painter, view);
        });
    }
}

void DrawPlanet(Painter& painter, size_t world, Vec2 centre, float radius, float grown = 1) {
    const Planet& planet = All().at(world);
    // The drifting planets, with radii of 60 to 92, take the far look if they have one. The goal
    // is exactly at the limit and keeps the near look.
    const bool far = radius < GoalRadius && planet.Far.Radius > 0;
    const PlanetLook& look = far ? planet.Far : planet.Near;
    // Room for the glow and 110 more on each side: a radius of 200 gives 310 + 110 = 420.
    const float half = look.Radius * 1.55f + 110;
    Painter::Scope place(painter, centre, {grown, grown});
    Painter::Zoom size(painter, radius / look.Radius);
    painter.Cached("planet " + planet.Ground.Line + (far ? " far" : ""), 0,
                   {-half, -half, 2 * half, 2 * half}, [&] {
                       Pen pen(painter);
                       pen.Glow(0, 0, look.Radius * 1.55f, planet.Ground.Paint(2), 0.4f);
                       DrawRim(painter, look);
                       pen.Disc(0, 0, look.Radius, {planet.Ground.Paint(0), planet.Ground.Paint(1)});
                       for (const Sketch& part : look.Face) DrawView(painter, part);
                   });
}

// The guests of a planet come out as soon as the ship draws near.
void DrawGuests(Painter& painter, size_t world, float radius, float time) {
    for (int i = 0; i < 3; i++) {
        Painter::Scope turned(painter, Goal, {1, 1}, -66 - 17 * static_cast<float>(i));
        // The absolute value keeps the guests from dropping below the rim, and the shift by i
        // keeps them from hopping in step.
        const float hop = 34 * std::abs(std::sin(time * 7 + static_cast<float>(i)));
        Painter::Scope rim(painter, {0, 6 - radius - hop});
        Painter::Zoom size(painter, 1.1f);
        DrawPerson(painter, SceneLook::Guest({ZoneOfWorld(static_cast<Universe>(world)), 0}, i, i));
    }
}

Vec2 WayAt(float part) {
    const Vec2 from = Start + Vec2{90, -StartRadius - 20}, to = Goal + Vec2{-60, GoalRadius + 40};
    // The way runs from (340, 1300) to (712, 746). The sine bends it to the right and vanishes at
    // both ends; halfway it adds its full 70, which gives (596, 1023).
    return from + (to - from) * part + Vec2{70 * std::sin(part * Pi), 0};
}

void DrawSmoke(Pen& pen, float part) {
    for (auto [color, size] : {std::pair{Color::Hex(0xB9B4EE), 47.f}, {White, 36.f}})
        for (int i = 13; i-- > 0;) {
            const float behind = static_cast<float>(i) * 0.024f, old = static_cast<float>(i) / 13;
            // No smoke from before the start: at a part of 0.1 only puffs 0 to 4 are drawn, as the
            // fifth would lie 0.12 behind.
            if (behind > part) continue;
            const Vec2 at = WayAt(part - behind) + Vec2{-128 + (i % 2 ? 18.f : -16.f), 236};
            pen.Disc(at.x, at.y, size * (1 - old / 3), color.Faded(0.9f * (1 - old)));
        }
}

void DrawTrail(Pen& pen, const std::string& glyph, float part, float time) {
    for (int i = 1; i < 9; i++) {
        const float behind = static_cast<float>(i) * 0.05f;
        if (behind > part) continue;
        const Vec2 at = WayAt(part - behind) + Vec2{i % 2 ? 60.f : -66.f, 130 + static_cast<float>(i) * 12};
        Painter::Scope fading(pen.On, at, {1, 1}, 30 * std::sin(time * 4 + static_cast<float>(i)),
                              1 - static_cast<float>(i) / 9);
        pen.Glyph(glyph, 0, 0, 62);
    }
}

void DrawFlame(Pen& pen, float time) {
    // The height swings by 12 percent either way, so the outer flame is between about 167 and 213
    // high.
    const float flicker = 1 + 0.12f * std::sin(time * 40);
    for (auto [y, w, h, color] : {std::tuple{196.f, 92.f, 190.f, Color::Hex(0xFF8A2E)},
                                  {182, 62, 140, Color::Hex(0xFFC93A)},
                                  {168, 34, 90, Color::Hex(0xFFF6C8)}})
        pen.Oval(0, y, w, h * flicker, color);
}

void DrawLuggage(Pen& pen, float time) {
    constexpr Color rope = Color::Hex(0xFFE9C0, 0.9f);
    constexpr std::tuple<const char*, float, float, float> pieces[]{
        {"🧳", -170, 90, 88}, {"🥘", -260, 122, 74}, {"🍳", -336, 74, 72}};
    Vec2 last{-78, 86};
    // Two passes, so that all ropes lie behind all pieces. The swing starts afresh in each pass,
    // which puts the ropes and the pieces at the same points; one step less per piece makes each
    // lag behind the one before.
    for (bool ropes : {true, false})
        for (float swing = time * 5; auto [glyph, x, y, size] : pieces) {
            const Vec2 at{x, y + 8 * std::sin(swing -= 1)};
            if (ropes)
                pen.Line(last.x, last.y, at.x, at.y - 16, 4, rope);
            else
                pen.Glyph(glyph, at.x, at.y, size, x / 12);
            last = at - Vec2{0, 16};
        }
}

void DrawShip(Painter& painter, const Planet& planet, float part, float time) {
    Pen pen(painter);
    const bool rocket = planet.Trail.empty();
    rocket ? DrawSmoke(pen, part) : DrawTrail(pen, planet.Trail, part, time);
    // The cube keeps the shrinking for the end: halfway the size is still about 0.96, at the goal
    // 0.65.
    const float size = 1 - 0.35f * part * part * part;  // the ship dives into the depth
    Painter::Scope place(painter, WayAt(part) + Vec2{0, 8 * std::sin(time * 5)}, {size, size});
    if (rocket) DrawLuggage(pen, time);
    // The luggage is drawn before this turn and so hangs level, while the flame comes after it and
    // tilts with the ship.
    Painter::Scope ahead(painter, {}, {1, 1}, rocket ? 29.f : 3 * std::sin(time * 3));
    if (rocket) DrawFlame(pen, time);
    painter.Cached("ship " + planet.Ship.back().Line, 0, {-280, -320, 620, 560}, [&] {
        for (const Sketch& view : planet.Ship) DrawView(painter, view);
    });
}

void DrawSpace(Painter& painter) {
    const Rect all{0, 0, CanvasSize.x, CanvasSize.y};
    painter.Cached("space", 0, all, [&] {
        Pen pen(painter);
        pen.Box(0, 0, all.w, all.h, {Color::Hex(0x05061A), Color::Hex(0x4E3F9E)});
        // A fixed seed gives the same sky each time it is painted. The order of the calls to any()
        // matters: one more or one less moves the stars that follow.
        Seeded any(41);
        for (int i = 0; i < 190; i++) {
            const float x = any() * all.w, y = any() * all.h, size = any();
            pen.Disc(x, y, 1.4f + size * size * 4.4f,
                     Color::Hex(i % 6 ? 0xFFF9DE : 0x9FE3FF, 0.35f + any() * 0.65f));
        }
        for (auto [x, y, size] :
             {std::tuple{66.f, 1010.f, 40.f}, {470, 352, 52}, {1014, 930, 44}, {300, 830, 36}})
            pen.Glyph("✨", x, y, size);
    });
}

// The other planets drift by, at a third of the ship's speed.
void DrawOthers(Painter& painter, size_t from, size_t to, float part) {
    constexpr std::tuple<Vec2, float> places[]{
        {{172, 330}, 78}, {{150, 800}, 60}, {{936, 1080}, 70}, {{840, 1560}, 92}};
    // Zero halfway, so the places above are those of mid-flight. At the start the shift is about
    // (85, -92), and the planets then slide down against the ship's course.
    const Vec2 drift = (WayAt(0.5f) - WayAt(part)) / 3;
    size_t place = 0;
    for (size_t world = 1; world < All().size(); world++) {
        // Home is one of the two ends. A list of six planets therefore leaves four to draw, as
        // many as there are places.
        if (world == from || world == to) continue;
        const auto& [at, radius] = places[place++];
        DrawPlanet(painter, world, at + drift, radius);
    }
}

MapPlace MapOf(const JourneyRequest& journey) {
    const MapSave& home = DataManager::Save->Map;
    if (!journey.Entering) return {home.Zone, home.Level};
    return {ZoneOfWorld(journey.World), 0};
}
}  // namespace

void Planets::Load() {
    // Reads the list ahead of time, so the first frame of a flight need not wait for it.
    All();
}

std::string Planets::GoalOf(const JourneyRequest& journey) {
    if (!journey.Entering) return House(MapOf(journey)).Name();
    return ZoneName(MapOf(journey).Zone);
}

void Planets::DrawWay(Painter& painter, const JourneyRequest& journey, float time) {
    constexpr float near = 1.7f, landing = 2.4f;
    const auto world = static_cast<size_t>(journey.World);
    // Either way the flight goes from the lower planet to the upper one; only the roles of home
    // and world change.
    const size_t from = journey.Entering ? 0 : world, to = journey.Entering ? world : 0;
    auto between = [time](float begin, float end) {
        // Held between 0 and 1 outside the span: from 1.7 to 2.1, a time of 1.9 gives 0.5.
        return std::clamp((time - begin) / (end - begin), 0.f, 1.f);
    };
    const float part = Eased(Ease::InOutSine, between(0, landing)),
                grown = 1 + 0.3f * Eased(Ease::OutBack, between(near, near + 0.4f));
    DrawSpace(painter);
    DrawOthers(painter, from, to, part);
    DrawPlanet(painter, from, Start + (WayAt(0) - WayAt(part)) / 3, StartRadius);
    // Drawn before the goal so that its disc hides their feet, and with the grown radius so that
    // they rise with the rim. Home has no guests.
    if (time > near && to) DrawGuests(painter, to, GoalRadius * grown, time);
    DrawPlanet(painter, to, Goal, GoalRadius, grown);
    DrawShip(painter, All().at(world), part, time);
    if (const float shown = Eased(Ease::OutBack, between(near, near + 0.25f)); shown > 0) {
        Sketch sign = House(MapOf(journey)).Look.Sign;
        if (to) sign.Kind = ResourceManager::LoadSpriteAsset("IconUniverse", journey.World);
        Painter::Scope board(painter, {CanvasSize.x / 2, 130}, Vec2{1.4f, 1.4f} * shown);
        DrawNameBoard(painter, GoalOf(journey), sign);
    }
    // The clouds begin to close at the landing and meet 0.05 seconds before the end.
    DrawClouds(painter, 1 - between(landing, Seconds - 0.05f));
}

void Planets::DrawClouds(Painter& painter, float open) {
    if (open >= 1) return;
    constexpr float edge = 190, half = CanvasSize.x / 2;
    for (float side : {-1.f, 1.f}) {
        // The puffs reach at most 180 past the inner edge (20 + 160), so moving by half the canvas
        // plus 190 takes them out of sight.
        const float aside = (half + edge) * Eased(Ease::InOutSine, open);
        // The left side is the same image mirrored.
        Painter::Scope place(painter, {half + side * aside, 0}, {side, 1});
        painter.Cached("clouds", 0, {-edge, 0, half + 2 * edge, CanvasSize.y}, [&] {
            Pen pen(painter);
            pen.Box(0, 0, half + edge, CanvasSize.y, White);
            Seeded any(12);
            for (float y = -40; y < CanvasSize.y + 60; y += 96)
                pen.Disc(40 - any() * 60, y, 90 + any() * 70, White);
        });
    }
}
