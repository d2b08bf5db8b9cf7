/*
 * Paints the season's windows and widgets from the colours and pictures of a SeasonLook. The
 * window and the view put their still parts into Painter::Cached, under a name made from the
 * season, and draw what moves after it from real time. DrawSeasonLand is shared by both, and both
 * lay a frame over what spills past their edges. The disc, the purse and the bar read the season
 * anew in every Draw, so their numbers follow the save without being told. Without a season the
 * scene and these three widgets draw nothing, while the view falls back to an evening sky.
 */
#include "features/events/season_scene.h"

#include <algorithm>
#include <cmath>

#include "art/figures.h"
#include "art/host.h"
#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"

namespace {
// From the window's corner. Its widget ends a margin above the window.
constexpr float Width = 1020, Height = 1684;
constexpr Rect Land{12, 12, 996, 366};
// Foot is 12 + 366 = 378, the lower edge of the land. Hills, things and the guest are placed from
// it, so they move together if Land changes.
constexpr float Foot = Land.y + Land.h;

// The difference is taken in double and narrowed afterwards, so short spans keep their fractions
// however long the clock has run.
float Since(double moment) {
    return static_cast<float>(Time::Real() - moment);
}
}  // namespace

// Paints from back to front: sun, far hills, near hills, garland. The hills are whole ovals that
// reach well below the foot, so the caller must cover what hangs over.
void DrawSeasonLand(Pen& pen, const SeasonLook& look, Vec2 garland, float foot) {
    pen.Disc(830, garland.y + 100, 102, look.Sun.Faded(0.3f));
    pen.Disc(830, garland.y + 100, 60, look.Sun);
    pen.Oval(270, foot + 10, 760, 250, look.Far);
    pen.Oval(830, foot + 20, 620, 200, look.Far);
    pen.Oval(170, foot + 70, 820, 270, {look.HillTop, look.HillBottom});
    pen.Oval(830, foot + 80, 860, 290, {look.HillTop, look.HillBottom});
    // The string touches its upper height at every fourth point and hangs 44 deep halfway between,
    // which makes bows 240 wide. Sixteen pieces join the points 0 to 16, 960 in all.
    const auto string = [&](int i) {
        return garland +
               Vec2{static_cast<float>(i) * 60, std::abs(std::sin(static_cast<float>(i) * Pi / 4)) * 44};
    };
    for (int i = 0; i < 16; i++)
        pen.Line(string(i).x, string(i).y, string(i + 1).x, string(i + 1).y, 5, look.Accent.Lip.Faded(0.75f));
    // There is one more pendant than there are pieces, so the last end has one too. Four pictures
    // to a bow of four points let each bow begin with the same picture.
    for (int i = 0; i < 17; i++)
        pen.Glyph(look.Garland[static_cast<size_t>(i) % 4], string(i).x, string(i).y + 16, 44,
                  static_cast<float>(i % 3 - 1) * 10);
}

// A call during the quarter second of a hop is ignored; otherwise the guest would drop back to the
// ground and start again.
void UISeasonScene::Hop() {
    if (Since(hopped) > 0.25f) hopped = Time::Real();
}

void UISeasonScene::Draw(Painter& painter) {
    if (!season) return;
    const SeasonLook& look = season->Look;
    Painter::Scope corner(painter, Host().Size / -2);
    painter.Fill(Vec2{Width, Height} / 2,
                 Theme::WindowShadow(Shape::Box({Width, Height}, 56, look.Panel)).WithBorder(6, look.Line));
    // The version stays 0, so nothing that changes while a season is shown may be painted in here.
    // The guest, who changes with the page, is therefore drawn afterwards.
    painter.Cached(std::string("season ") + season->Name, 0, Land, [&] { DrawLandscape(painter); });

    Pen pen(painter);
    const auto now = static_cast<float>(Time::Real());
    // Petals, flakes or bubbles fall for ever, each at its own pace.
    constexpr std::array<Vec2, 6> falling{{{440, 42}, {380, 34}, {510, 28}, {782, 34}, {206, 28}, {836, 32}}};
    constexpr float from = Land.y + 84, depth = 236;
    for (size_t i = 0; i < falling.size(); i++) {
        const auto number = static_cast<float>(i);
        // A piece falls 16 + 3i a second from its own start and begins again at 236. Piece 2 at
        // second 2 stands at 22 * 2 + 194 = 238, which wraps to 2, just below the top.
        const float y = std::fmod(now * (16 + number * 3) + number * 97, depth);
        // The last value fades a piece in over its first 40 units and out over its last 40, which
        // hides the jump from the bottom to the top.
        Painter::Scope one(painter, {falling[i].x + 14 * std::sin(now + number * 2), from + y}, {1, 1},
                           24 * std::sin(now * 0.8f + number), std::min({1.f, y / 40, (depth - y) / 40}));
        painter.Glyph(look.Falling[i % 3], {}, falling[i].y);
    }
    if (guest >= 0) {
        constexpr float x = 638, feet = Foot - 34;
        // The shadow is painted before the hop moves the origin, so it stays on the ground while
        // the guest is in the air.
        pen.Oval(x, feet - 2, 250, 46, look.Accent.Lip.Faded(0.25f));
        // After the hop the part stays at 1, where the sine is back at about zero, so the guest
        // rests on the ground until the next Hop. Halfway he is 26 up.
        const float part = std::clamp(Since(hopped) / 0.25f, 0.f, 1.f);
        Painter::Scope place(painter, {x, feet - 26 * std::sin(part * Pi)});
        Painter::Zoom tall(painter, 1.36f);
        DrawPerson(painter, PersonLook::Of(guest), {.How = Pose::Kind::Stand, .Time = now});
    }
    DrawTitle(painter);
}

void UISeasonScene::DrawLandscape(Painter& painter) const {
    const SeasonLook& look = season->Look;
    Pen pen(painter);
    constexpr float round = 46, over = 24;
    pen.Box(Land.x, Land.y, Land.w, Land.h, {look.SkyTop, look.SkyBottom}, round);
    DrawSeasonLand(pen, look, {Land.x + 18, Land.y + 26}, Foot);
    for (const SeasonLook::Thing& thing : look.Things) {
        pen.Box(thing.X - thing.Size * 0.4f, Foot - 42, thing.Size * 0.8f, 16, Theme::Ink.Faded(0.13f), 8);
        // The middle is lifted by a share of the size, so that things of different sizes stand on
        // one line near the foot.
        pen.Glyph(thing.Glyph, thing.X, Foot - 40 - thing.Size * 0.43f, thing.Size);
    }
    // The hills reach into the lower corners, which are round too.
    Painter::Window lower(painter, {Land.x, Foot - round, Land.w, round});
    // The frame begins 24 outside the land and is 24 thick, so its inner edge is the land's own,
    // with the radius 46. Its panel colour covers the hills beyond that edge.
    pen.Frame(Land.x - over, Land.y - over, Land.w + 2 * over, Land.h + 2 * over, over, look.Panel,
              round + over);
}

void UISeasonScene::DrawTitle(Painter& painter) const {
    const Paint& accent = season->Look.Accent;
    const TextStyle style = Theme::OnPaint(accent, Theme::TitleText, 6);
    // The plate follows the translated name within limits. A name of 500 gets 630; one of 900 gets
    // 760, and WriteFitted then squeezes it into 680.
    const float wide = std::clamp(Painter::Measure(Says(), style).x + 130, 440.f, 760.f);
    painter.Fill({Width / 2, 2}, Theme::MediumShadow(Shape::Box({wide, 112}, 44, accent.Lip)));
    painter.Fill({Width / 2, -3},
                 Shape::Box({wide, 102}, 44, accent.Top, accent.Bottom).WithBorder(4, Theme::White));
    Theme::WriteFitted(painter, Says(), {Width / 2, -3}, style, wide - 80);
}

void UISeasonView::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    if (size.x <= 0 || Empty()) return;
    const std::string name = std::string("view of ") + (Of ? Of->Name : "the evening");
    painter.Cached(name, 0, Rect::Around({}, size), [&] {
        Painter::Scope corner(painter, size / -2);
        DrawGround(painter, size);
    });
    Painter::Scope floats(painter, {0, 8 * std::sin(static_cast<float>(Time::Real()) * 2)});
    // DrawThing is virtual, so a derived view can show the picture in its own way on the same
    // ground.
    DrawThing(painter, *ResourceManager::LoadSprite(Says()));
}

void UISeasonView::DrawThing(Painter& painter, const Sprite& thing) const {
    thing.Draw(painter, {}, 230);
}

void UISeasonView::DrawGround(Painter& painter, Vec2 size) const {
    constexpr float round = 44, over = 24;
    Pen pen(painter);
    if (Of) {
        const SeasonLook& look = Of->Look;
        pen.Box(0, 0, size.x, size.y, {look.SkyTop, look.SkyBottom});
        DrawSeasonLand(pen, look, {-48, 18}, size.y);
        // Two of the three things are used, one near each side, because the middle belongs to the
        // picture in the light.
        for (auto [thing, x] : {std::pair{look.Things[0], 116.f}, {look.Things[1], size.x - 110}})
            pen.Glyph(thing.Glyph, x, size.y - 24 - thing.Size * 0.43f, thing.Size);
    } else {
        pen.Box(0, 0, size.x, size.y, {Color::Hex(0x3B2370), Color::Hex(0xC76BB0)});
        for (auto [x, y, wide] :
             {std::tuple{0.1f, 0.24f, 60.f}, {0.2f, 0.7f, 44.f}, {0.83f, 0.66f, 64.f}, {0.9f, 0.2f, 46.f}})
            pen.Glyph("✨", x * size.x, y * size.y, wide);
    }
    DrawRays(pen, size / 2, size.x);
    pen.Glow(size.x / 2, size.y / 2, 130, Theme::White, 0.7f);
    // Hills and rays reach into the corners, which are round.
    pen.Frame(-over, -over, size.x + 2 * over, size.y + 2 * over, over, Theme::Panel, round + over);
}

void UISeasonDisc::Draw(Painter& painter) {
    if (!Of) return;
    const Paint& accent = Of->Look.Accent;
    painter.Fill({0, 4}, Shape::Ellipse({66, 66}, accent.Lip));
    // The rim below is already painted and stays where it is; the face alone sinks, which looks
    // like a press.
    Painter::Scope sunk(painter, {0, Pressed() ? 3.f : 0.f});
    painter.Fill({}, Pen::Round(66, {accent.Top, accent.Bottom}).WithBorder(4, Theme::White));
    if (Arrow) return Theme::DrawMark(painter, Theme::Mark::Right, {}, 34);
    painter.Write("i", {}, {.Size = 42, .Ink = Theme::White});
}

std::string UISeasonPurse::Says() const {
    return Of ? MathExtension::Show(Of->Held()) : "";
}

void UISeasonPurse::Draw(Painter& painter) {
    if (!Of) return;
    const Paint& accent = Of->Look.Accent;
    painter.Fill({0, 8}, Theme::MediumShadow(Shape::Ellipse({156, 156}, accent.Lip)));
    Painter::Scope sunk(painter, {0, Pressed() ? 6.f : 0.f});
    painter.Fill({}, Pen::Round(156, {accent.Top, accent.Bottom}).WithBorder(6, Theme::White));
    painter.Glyph(Of->Look.Point, {0, -12}, 92);
    painter.Write(Says(), {0, 50}, Theme::OnPaint(accent, 40));
}

void UISeasonBar::IconAnimation() {
    flying.push_back(Time::Real());
}

std::string UISeasonBar::Says() const {
    if (!Of) return "";
    const MilestoneEventSave& saved = Of->Saved();
    if (saved.IsCollectAllMilestones()) return Terms::Translate("All gifts are yours!");
    return Format("{0} / {1}", {saved.Collected(saved.Milestone), saved.Target(saved.Milestone)});
}

void UISeasonBar::Draw(Painter& painter) {
    if (!Of) return;
    const SeasonLook& look = Of->Look;
    const MilestoneEventSave& saved = Of->Saved();
    const Vec2 size = Host().Size;
    const double target = saved.Target(saved.Milestone);
    const bool full = saved.IsCollectedFull(saved.Milestone);
    // The divisor is at least 1, so a target of zero can't divide by zero.
    const auto part = static_cast<float>(saved.Collected(saved.Milestone) / std::max(target, 1.));
    const float end = size.x / 2 - 56, left = -size.x / 2 + 96;
    const auto now = static_cast<float>(Time::Real());
    painter.Fill({}, Shape::Box({size.x, 108}, 54, look.Inset));
    Pen pen(painter);
    const Vec2 middle{(left + end) / 2, 0};
    if (full)
        painter.Fill(
            middle, Shape::Box({end - left, 50}, 25, Theme::Yellow.Top).WithShadow(0, 44, Theme::Yellow.Top));
    Theme::FillBar(painter, middle, {end - left, 58}, part, Theme::Yellow);
    Theme::WriteFitted(painter, Says(), middle - Vec2{20, 0},
                       {.Size = 40, .Ink = Theme::White, .Outline = 4, .OutlineColor = Theme::Ink},
                       end - left - 90);
    // Points that have landed are dropped here, so the list stays short without IconAnimation
    // having to tidy it.
    std::erase_if(flying, [](double moment) { return Since(moment) > 0.35f; });
    float bump = 1;
    for (double moment : flying) {
        const float t = Since(moment) / 0.35f, x = left - 180 + (end - left + 180) * t;
        pen.Glyph(look.Point, x, -90 * std::sin(t * Pi), 50, 200 * t);
        // The disc swells in the last quarter of a flight: at t = 0.9 by 0.2 * 0.6, to 1.12. With
        // several points under way the largest bump counts, so they don't add up.
        bump = std::max(bump, 1 + 0.2f * std::max(0.f, 4 * t - 3));
    }
    painter.Fill({end, 0},
                 Shape::Ellipse({100 * bump, 100 * bump}, look.Panel).WithBorder(5, look.Accent.Bottom));
    painter.Glyph(look.Point, {end, 0}, 70 * bump);
    if (!full) return;
    constexpr std::array<Vec2, 3> sparks{{{0.08f, -30}, {0.6f, -36}, {0.86f, 24}}};
    for (const Vec2& spark : sparks)
        pen.Glyph("✨", left + (end - left) * spark.x, spark.y, 44 + 12 * std::sin(now * 4 + spark.x * 9));
}
