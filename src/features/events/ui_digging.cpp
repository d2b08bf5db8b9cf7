/*
 * Runs the digging game's window and the popup that shows a find. A tap goes from the scene
 * through OnPlot to UIDigging::Dig, which asks Digging to open the plot and lets the scene play
 * the result. The scene paints from its own copy of the field, so Set or Reveal must follow a
 * change there. A find occupies the window for three seconds, held by the routine in `showing`;
 * then a new field is laid and UIFoundIt opens. There a full basket is shown first and its gift
 * after it.
 */
#include "features/events/ui_digging.h"

#include <cmath>

#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/figures.h"
#include "art/pen.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "tables/datalive_manager.h"

namespace {
// On the canvas.
constexpr Vec2 Bed{54, 462};
constexpr float Pitch = 162, Length = Pitch * Digging::Side;
constexpr float Lower = 1520;  // the panel with the basket
constexpr Vec2 Shovels{156, Lower + 134};
constexpr float FlightTime = 0.4f;

// Ten looks come from five paints: ids from 5 on repeat them with white dots, so 7 has the paint
// of 2. The egg is drawn 98 high in a space of 100 and scaled to the width asked for.
void DrawEgg(Painter& painter, int id, Vec2 at, float width) {
    constexpr std::array<std::array<uint32_t, 2>, 5> paints{{{0xFF9CC2, 0xE8417E},
                                                             {0x8FD6F2, 0x2F9AD6},
                                                             {0xFFD95E, 0xF2A51C},
                                                             {0xB9E68A, 0x4FB02F},
                                                             {0xC9A4F2, 0x8450C4}}};
    const auto& paint = paints[static_cast<size_t>(id) % 5];
    const Color dots = id < 5 ? Color::Hex(0xFFE36B) : Theme::White;
    Painter::Scope place(painter, at, Vec2{1, 1} * (width / 100));
    Pen pen(painter);
    pen.Oval(0, 0, 76, 98, {Color::Hex(paint[0]), Color::Hex(paint[1])});
    // Four waves of 17 run from -34 to 34, which keeps the zigzag inside the egg's width of 76.
    for (int i = -2; i < 2; i++) {
        const float x = static_cast<float>(i) * 17;
        pen.Line(x, -7, x + 8.5f, 7, 7, Theme::White);
        pen.Line(x + 8.5f, 7, x + 17, -7, 7, Theme::White);
    }
    for (float x : {-18.f, 0.f, 18.f}) {
        pen.Disc(x, 27, 5.5f, dots);
        pen.Disc(x, -27, 5.5f, dots);
    }
}

void DrawBeachThing(Painter& painter, int type, const std::string& color, Vec2 at, float width) {
    ResourceManager::LoadSprite("HelloSummer",
                                std::string(EnumName(static_cast<HelloSummerType>(type))) + "_" + color)
        ->Draw(painter, at, width * 0.9f);
}
void DrawThing(Painter& painter, const Digging& game, int thing, Vec2 at, float width) {
    if (game.Event == EventType::Easter) return DrawEgg(painter, thing, at, width);
    // The number of a thing holds its type and its variant. With 15 kinds and a size of 5 there
    // are 3 variants, and thing 7 is type 2, variant 1. Kinds must not be less than Size, or this
    // would divide by zero.
    const int variants = game.Kinds / game.Size;
    DrawBeachThing(painter, thing / variants, std::to_string(thing % variants), at, width);
}

// `at`: the left end of its upper rim.
void DrawBasket(Painter& painter, const Digging& game, int number, const std::vector<int>& things, Vec2 at,
                float lands = 1) {
    constexpr float wide = 520;
    const std::vector<Paint>& paints = game.Look.Baskets;
    // Baskets beyond the list begin again with its first paint. The list must not be empty.
    const Paint& paint = paints[static_cast<size_t>(number) % paints.size()];
    Painter::Scope place(painter, at);
    Pen pen(painter);
    // The handle is painted twice, first thick and dark, then thin and light a little higher,
    // which makes it look round. Its 18 pieces follow the upper half of an oval, from the left end
    // to the right.
    for (auto [thick, color, down] : {std::tuple{24.f, paint.Lip, 0.f}, {12.f, paint.Top, -3.f}}) {
        Vec2 last{24, down - 10};
        for (int i = 1; i <= 18; i++) {
            const float turn = Pi + static_cast<float>(i) / 18 * Pi;
            const Vec2 next{wide / 2 + std::cos(turn) * (wide / 2 - 24), down - 10 + std::sin(turn) * 170};
            pen.Line(last.x, last.y, next.x, next.y, thick, color);
            last = next;
        }
    }
    // The places share the width without its margins: with five of them each gets 92, and the
    // first has its middle at 76.
    const float step = (wide - 60) / static_cast<float>(game.Size), width = game.Size > 5 ? 92.f : 116.f;
    for (int i = 0; i < game.Size; i++) {
        const float x = 30 + step * (static_cast<float>(i) + 0.5f);
        const auto count = static_cast<int>(things.size());
        // The newest thing alone falls, from 300 above at `lands` 0 to its place at 1. Callers
        // that leave `lands` out get a basket at rest.
        const float up = i == count - 1 ? 300 * (1 - lands) : 0;
        if (game.Event != EventType::HelloSummer) {
            pen.Oval(x, -22, width * 0.6f, width * 0.78f, paint.Lip.Faded(0.28f));
        } else if (i >= count) {  // the beach's things come in their order: one sees what is still missing
            Painter::Scope pale(painter, {}, {1, 1}, 0, 0.35f);
            DrawBeachThing(painter, i, "None", {x, -34}, width);
        }
        if (i < count) DrawThing(painter, game, things[static_cast<size_t>(i)], {x, -34 - up}, width);
    }
    // The front is painted after the things and hides their lower parts, so they seem to stand
    // inside.
    pen.Box(14, 8, wide - 28, 112, paint.Lip, 46);
    pen.Box(14, 0, wide - 28, 110, {paint.Top, paint.Bottom}, 46);
    // Odd rows are shifted by 14 and use the other colour, which gives the look of wicker.
    for (int row = 0; row < 4; row++)
        for (int i = 0; i < 11; i++)
            pen.Box(44 + static_cast<float>(i) * 40 + (row % 2 ? 14 : 0), 8 + static_cast<float>(row) * 25,
                    28, 17, (row % 2 ? paint.Top : paint.Lip).Faded(row % 2 ? 0.8f : 0.3f), 8);
    pen.Box(0, -18, wide, 38, paint.Lip, 19);
    pen.Box(0, -22, wide, 34, {paint.Top, paint.Bottom}, 17);
    pen.Glyph("🎀", wide / 2, 40, 96);
}
}  // namespace

// --- What is shown.

void UIDigScene::Set(const Digging& newGame) {
    game = &newGame;
    // Plots that the save doesn't list, or doesn't call open, must show grass, so everything is
    // cleared first.
    plots = {};
    for (const auto& [id, plot] : game->Saved().Dictionary) {
        // The id is used as an index below, so one outside the field is skipped.
        if (id < 0 || id >= Digging::Plots || plot.Type != LandPlotType::Open) continue;
        Plot& shown = plots[static_cast<size_t>(id)];
        shown = {true, plot.MarkEgg, -1, std::nullopt};
        if (plot.Reward != LandPlotSave::Nothing) shown.Reward = game->RewardOf(plot);
    }
    found = game->Saved().ListEggs;
    milestone = game->Saved().Milestone;
    thinksOf = game->Saved().Hidden();
    // The still picture is cached under this number. Without a new one the old field would stay on
    // the screen.
    version++;
}

void UIDigScene::Reveal(const Dug& dug, int plot) {
    // Opens what is still closed, with footprints on the plots at distance 1 from the find. The
    // order counts: the rewards and then the find itself overwrite what this loop has put in their
    // places. The basket must hold something, for its last entry is the thing just found; Dig
    // makes sure of that.
    for (int id = 0; id < Digging::Plots; id++)
        if (!IsOpen(id))
            plots[static_cast<size_t>(id)] = {true, Digging::Apart(id, plot) == 1, -1, std::nullopt};
    for (const Dug::Reward& reward : dug.Rewards)
        plots[static_cast<size_t>(reward.Plot)] = {true, false, -1, reward.What};
    plots[static_cast<size_t>(plot)] = {true, false, dug.Basket.back(), std::nullopt};
    version++;
}

void UIDigScene::Strike(int plot) {
    struck = plot;
    since = Time::Real();
}

void UIDigScene::Fly(const std::vector<Dug::Reward>& finds, Vec2 to) {
    // The rewards follow one another 0.06 seconds apart, so the third starts 0.62 seconds after
    // the call. Shovels go to the shovel disc, everything else to `to`.
    double begins = Time::Real() + 0.5;  // the find is seen first
    for (const Dug::Reward& find : finds) {
        const auto* currency = find.What.As<CurrencyData>();
        const bool shovel = currency && currency->Type == game->Shovel;
        flights.push_back({find.What, PlaceOf(find.Plot), shovel ? Shovels : to, begins});
        begins += 0.06;
    }
}

void UIDigScene::FlyShovel() {
    flights.push_back({CurrencyData{game->Shovel, 1}, CanvasSize / 2, Shovels, Time::Real()});
}

Vec2 UIDigScene::PlaceOf(int plot) {
    // Plots are counted row by row from the upper left. The half puts the point in the middle of a
    // plot: plot 0 lies at 54 + 81 = 135 across and 462 + 81 = 543 down.
    return Bed + Vec2{static_cast<float>(plot % Digging::Side) + 0.5f,
                      static_cast<float>(plot / Digging::Side) + 0.5f} *
                     Pitch;
}

void UIDigScene::Tapped(Vec2 at) {
    // The reverse of PlaceOf: from the widget's coordinates to the canvas, then into plots.
    const Vec2 bed = (at + CanvasPlace(Host()) - Bed) / Pitch;
    // Tested before the cast, which cuts towards zero: a tap at -0.5 would otherwise count as the
    // first column or row.
    if (bed.x < 0 || bed.y < 0 || bed.x >= Digging::Side || bed.y >= Digging::Side) return;
    OnPlot(static_cast<int>(bed.y) * Digging::Side + static_cast<int>(bed.x));
}

std::string UIDigScene::Says() const {
    return game ? Terms::Translate(game->Name) + " " + std::to_string(found.size()) : "";
}

void UIDigScene::Draw(Painter& painter) {
    if (!game) return;
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    // What is painted in here changes through Set and Reveal, and both raise the version. The
    // number of shovels can change without them, so DrawShovels stays outside, as does all that
    // moves.
    painter.Cached(std::string("digging ") + game->Name, version, {0, 0, CanvasSize.x, CanvasSize.y}, [&] {
        DrawGarden(painter);
        DrawGifts(painter);
        for (int id = 0; id < Digging::Plots; id++) DrawPlot(painter, id);
        DrawBasket(painter, *game, milestone, found, {296, Lower + 216});
    });
    DrawStrike(painter);
    DrawShovels(painter);
    const auto now = static_cast<float>(Time::Real());
    {
        Painter::Scope feet(painter, {932, Lower + 342});
        Painter::Zoom tall(painter, 1.14f);
        DrawPerson(painter, PersonLook::Of(game->Look.Thinker), {.How = Pose::Kind::Stand, .Time = now});
    }
    Pen pen(painter);
    const float breath = 3 * std::sin(now * 2);
    pen.Disc(878, Lower + 122, 13, Theme::White);
    pen.Disc(862, Lower + 96 + breath / 2, 19, Theme::White);
    painter.Fill(
        {912, Lower + 10 + breath},
        Theme::MediumShadow(Shape::Ellipse({176, 176}, Theme::White)).WithBorder(5, Color::Hex(0xE3B87A)));
    // Below zero there is nothing to think of, and the bubble stays empty.
    if (thinksOf >= 0) DrawThing(painter, *game, thinksOf, {912, Lower + 10 + breath}, 118);
    DrawFlights(painter);
}

void UIDigScene::DrawFlights(Painter& painter) {
    std::erase_if(flights, [](const auto& one) { return Time::Real() > one.Begins + FlightTime; });
    for (const auto& one : flights) {
        const float part = static_cast<float>(Time::Real() - one.Begins) / FlightTime;
        // Its turn hasn't come yet: Fly enters all flights at once with later beginnings.
        if (part < 0) continue;
        // A straight way with an arc of 120 laid over it; the reward shrinks from 100 to 70 as it
        // goes.
        const Vec2 at = one.From + (one.To - one.From) * part - Vec2{0, 120 * std::sin(part * Pi)};
        DrawReward(painter, one.What, at, 100 - 30 * part);
    }
}

void UIDigScene::DrawGarden(Painter& painter) const {
    const DiggingLook& look = game->Look;
    Pen pen(painter);
    pen.Box(0, 0, 1080, 1920, {look.SkyTop, look.SkyBottom});
    pen.Disc(890, 150, 110, Color::Hex(0xFFF3A8, 0.35f));
    pen.Disc(890, 150, 64, Color::Hex(0xFFF0A0));
    pen.Oval(180, 480, 900, 400, {look.FarTop, look.FarBottom});
    pen.Oval(900, 470, 900, 360, {look.FarTop, look.FarBottom});
    pen.Box(0, 420, 1080, 1500, {look.NearTop, look.NearBottom});
    for (int i = 0; i < 60; i++) {
        // The remainders scatter the grass but give the same places at each repaint, so it doesn't
        // jump when the version changes. Tuft 6 stands at 1182 % 1080 = 102 and 1420 + 498 % 480 =
        // 1438.
        const auto x = static_cast<float>(i * 197 % 1080), y = static_cast<float>(1420 + i * 83 % 480);
        pen.Line(x, y, x - 5, y - 14, 5, look.Blade.Faded(0.6f));
        pen.Line(x + 8, y, x + 13, y - 12, 5, look.Blade.Faded(0.6f));
    }
    for (int i = 0; i < 14; i++)
        pen.Box(14 + static_cast<float>(i) * 80, 366, 44, 74, i % 2 ? Theme::White : look.Rail, 18);
    pen.Box(0, 404, 1080, 18, Theme::White);
    pen.Box(Bed.x - 30, Bed.y - 26, Length + 60, Length + 66, Color::Hex(0x6B3A1E), 60);
    pen.Box(Bed.x - 30, Bed.y - 30, Length + 60, Length + 56, {Color::Hex(0xC98A4E), Color::Hex(0x9A5A32)},
            60);
    pen.Box(Bed.x - 8, Bed.y - 8, Length + 16, Length + 16, {Color::Hex(0x7A4A2C), Color::Hex(0x5F3620)}, 40);
    painter.Fill({540, Lower + 180},
                 Theme::WindowShadow(Shape::Box({1032, 360}, 60, Theme::Panel, Theme::Inset))
                     .WithBorder(6, Color::Hex(0xE3B87A)));
    const TextStyle style = Theme::OnPaint(look.Accent, Theme::TitleText, 6);
    const std::string name = Terms::Translate(game->Name);
    const float wide = std::clamp(Painter::Measure(name, style).x + 110, 400.f, 600.f);
    painter.Fill({540, 74}, Theme::MediumShadow(Shape::Box({wide, 112}, 44, look.Accent.Lip)));
    painter.Fill(
        {540, 69},
        Shape::Box({wide, 102}, 44, look.Accent.Top, look.Accent.Bottom).WithBorder(4, Theme::White));
    Theme::WriteFitted(painter, name, {540, 69}, style, wide - 60);
}

// A gift for each basket; the one of now is larger. The best one hangs at the end of the line from the start;
// whoever has it gets the same gift again and again.
void UIDigScene::DrawGifts(Painter& painter) const {
    const int best = static_cast<int>(game->Table().List.size()) - 2;
    // The row tries to keep two earlier gifts in view. With best 20 and milestone 9 it shows 7 to
    // 11 and then 20; with milestone 19 it stops at 15, so that 15 to 20 follow without a gap.
    // Past the best gift the current one hangs alone in the middle.
    const int first = milestone > best ? milestone : std::clamp(milestone - 2, 0, std::max(0, best - 5));
    Pen pen(painter);
    pen.Line(-10, 160, 1090, 160, 6, Color::Hex(0xB8703F));
    for (int i = 0; i < 6 && first + i <= std::max(best, milestone); i++) {
        // The sixth place belongs to the best gift, even when numbers between are left out.
        const int number = i == 5 ? best : first + i;
        const bool now = number == milestone, done = number < milestone;
        const LootData gift = game->Gift(number);
        const Paint& accent = game->Look.Accent;
        Painter::Scope place(painter, {milestone > best ? 540 : 92 + static_cast<float>(i) * 180, 236},
                             Vec2{1, 1} * (now ? 1.2f : 1.f));
        pen.Box(-70, -58, 140, 142, now ? Theme::Orange.Lip : accent.Lip, 34);
        painter.Fill({0, 8}, Shape::Box({140, 140}, 34, now ? Theme::Chosen.Top : Theme::White,
                                        now ? Theme::Chosen.Bottom : Color::Hex(0xF1E6FB))
                                 .WithBorder(5, now ? Theme::Orange.Bottom : accent.Top));
        DrawReward(painter, gift, {0, -4}, 82);
        painter.Write(AmountOf(gift), {0, 52}, {.Size = 34});
        if (done) Theme::DrawDone(painter, {54, -52}, 48);
        if (!done)
            painter.Fill({-54, -50}, Shape::Ellipse({48, 48}, now ? Theme::Orange.Bottom : accent.Bottom)
                                         .WithBorder(4, Theme::White));
        if (!done) painter.Write(std::to_string(number + 1), {-54, -50}, {.Size = 30, .Ink = Theme::White});
    }
}

void UIDigScene::DrawPlot(Painter& painter, int id) const {
    const DiggingLook& look = game->Look;
    const Plot& plot = plots[static_cast<size_t>(id)];
    const int row = id / Digging::Side, column = id % Digging::Side;
    Painter::Scope place(painter, PlaceOf(id));
    Pen pen(painter);
    if (!plot.Open) {
        // Plots alternate between two colours like a chessboard.
        const bool other = (row + column) % 2;
        pen.Box(-76, -70, 152, 150, look.Lip, 40);
        pen.Box(-76, -76, 152, 146,
                other ? Gradient{look.OtherTop, look.OtherBottom} : Gradient{look.PlotTop, look.PlotBottom},
                40);
        constexpr std::array<Vec2, 4> blades{{{-44, -40}, {40, -48}, {50, 30}, {-50, 36}}};
        for (size_t i = 0; i < blades.size(); i++) {
            // Each plot keeps two of the four tufts: even ids the second and fourth, odd ids the
            // first and third.
            if ((static_cast<size_t>(id) + i) % 2 == 0) continue;
            pen.Line(blades[i].x, blades[i].y, blades[i].x - 5, blades[i].y - 13, 5, look.Blade);
            pen.Line(blades[i].x + 7, blades[i].y, blades[i].x + 12, blades[i].y - 11, 5, look.Blade);
        }
        // Picks two plots out of five by their number alone, such as 0, 3, 5 and 8, so the same
        // ones bear plants at every repaint.
        if (id * 7 % 5 < 2)
            painter.Glyph(look.Grows[static_cast<size_t>((id * 5 + row) % 3)],
                          {static_cast<float>(id * 13 % 30) - 15, -4}, 60);
        return;
    }
    pen.Box(-74, -74, 148, 148, look.Edge, 38);
    pen.Box(-74, -66, 148, 140, {look.Soil, look.SoilBottom}, 38);
    pen.Oval(0, 8, 112, 92, look.Pit);
    pen.Oval(0, 14, 96, 74, look.PitBottom);
    if (plot.Foot)
        for (Vec2 foot : {Vec2{-20, 22}, Vec2{22, -16}}) {
            Painter::Scope print(painter, foot, {1.1f, 1.1f}, 12);
            pen.Oval(0, 8, 34, 28, Color::Hex(0xFFF3DC));
            for (Vec2 toe : {Vec2{-17, -9}, Vec2{-6, -18}, Vec2{7, -18}, Vec2{18, -9}})
                pen.Oval(toe.x, toe.y, 11, 15, Color::Hex(0xFFF3DC));
        }
    if (plot.Reward) {
        pen.Glow(0, 0, 60, Color::Hex(0xFFF3B0), 0.6f);
        DrawReward(painter, *plot.Reward, {0, -8}, 88);
        painter.Write(MathExtension::Show(plot.Reward->GetValue()), {42, 46},
                      {.Size = 42, .Ink = Theme::White, .Outline = 5, .OutlineColor = Theme::Ink});
    }
}

// The shovel comes down, crumbs fly, and the thing leaps out.
void UIDigScene::DrawStrike(Painter& painter) const {
    if (struck < 0) return;
    const auto age = static_cast<float>(Time::Real() - since);
    Painter::Scope place(painter, PlaceOf(struck));
    // The thing of a find is drawn here and not in DrawPlot, because it grows. After 0.4 seconds
    // it stays at full size until Set clears the plot's Thing.
    if (const int thing = plots[static_cast<size_t>(struck)].Thing; thing >= 0)
        DrawThing(painter, *game, thing, {0, -4}, 120 * Eased(Ease::OutBack, std::min(age / 0.4f, 1.f)));
    // For 0.15 seconds the shovel drops from -50 to -5 and turns from 40 to 10. The crumbs take
    // the next 0.35, so the strike ends at half a second, when the flights from Fly begin.
    if (age < 0.15f) return DrawShovel(painter, {20, -50 + 300 * age}, 0.8f, 40 - 200 * age);
    const float flight = (age - 0.15f) / 0.35f;
    if (flight >= 1) return;
    for (int i = 0; i < 8; i++) {
        const float turn = (static_cast<float>(i) + 0.5f) * Pi / 8, far = 90 * flight;
        // The crumbs spread in a half circle upwards; the squared term pulls them down more and
        // more, like a fall.
        Pen(painter).Disc(std::cos(turn) * far, -std::sin(turn) * far + 110 * flight * flight,
                          9 * (1 - flight / 2), game->Look.Soil);
    }
}

void UIDigScene::DrawShovels(Painter& painter) const {
    constexpr Vec2 at = Shovels;
    painter.Fill(at + Vec2{0, 8}, Theme::MediumShadow(Shape::Ellipse({212, 212}, Theme::Green.Lip)));
    painter.Fill(at, Pen::Round(212, {Theme::Green.Top, Theme::Green.Bottom}).WithBorder(7, Theme::White));
    DrawShovel(painter, at + Vec2{16, -8}, 1.06f, 32);
    painter.Fill(at + Vec2{0, 101},
                 Theme::SmallShadow(Shape::Box({166, 70}, 35, Theme::Panel)).WithBorder(4, Theme::Line));
    painter.Write(Format("{0}/{1}", {MathExtension::Show(game->Held()),
                                     DataManager::Live->GameConfig.MaxCurrencyShovel}),
                  at + Vec2{0, 101}, {.Size = 46});
}

// --- The game.

void UIDigging::Init() {
    scene->OnPlot = {this, &UIDigging::Dig};
    PutBehind(*scene);
    // Shovels can be spent or won elsewhere too, so the countdown is set again whenever a currency
    // changes.
    LookAgain({EventID::ChangeCurrency}, {this, &UIDigging::Refill});
}

void UIDigging::Show() {
    // The shovels earned meanwhile and a field to dig in are settled before the window appears, so
    // it doesn't open on an old state.
    Game().Refill();
    Game().Lay();
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    MainGameScene::S()->ShowFixed(this, false);
    Tutorials::S().RegisterInit(Game().FindsLesson(), {this, &UIDigging::TeachFinds});
    Routines::StartFor(this, TeachPlot(), Segment::Real);
    // Kept so that OnHide can stop it; a wait left over could otherwise hide the window later,
    // when it has been opened again.
    closing = Routines::StartFor(this, Close(), Segment::Real);
}

// The window closes with the event: nobody digs on after it.
Routine UIDigging::Close() {
    // A find on show puts the closing off until its routine has ended, even when the event's time
    // is up.
    co_await Until{
        [this] { return !showing.Alive() && Season::Of(Asked.Event).Ends() <= DateTimeStatic::UtcNow(); }};
    Hide();
}

// The find is seen first.
void UIDigging::Back() {
    // Leaving now would let OnHide kill ShowFind, and with it the new field and the popup that it
    // still has to bring.
    if (!showing.Alive()) Hide();
}

void UIDigging::OnHide() {
    showing.Kill();
    closing.Kill();
    MainGameScene::S()->ShowFixed(this, true);
    // Leads back to the ladder, unless the event is no longer enabled.
    if (DataManager::Save->RemoteConfig.CheckEnableEvent(Asked.Event))
        MainGameScene::S()->Show<UIEventPack>({Asked.Event});
}

void UIDigging::Fill() {
    scene->Set(Game());
    btnInfo->Of = &Season::Of(Asked.Event);
    Refill();
}

void UIDigging::Refill() {
    // This sets the countdown, while Game().Refill adds the shovels. At the limit no shovel is
    // awaited, so the countdown gets an empty time.
    const bool full = Game().Held() >= DataManager::Live->GameConfig.MaxCurrencyShovel;
    txtTime->Run(full ? DateTime{} : Game().Saved().TimeAddShovel, {this, &UIDigging::TakeShovel});
}

void UIDigging::TakeShovel() {
    // The game decides whether a shovel is due. Comparing the amounts keeps one from flying when
    // none was added.
    const double before = Game().Held();
    Game().Refill();
    if (Game().Held() > before) scene->FlyShovel();
}

void UIDigging::OpenShop() {
    // While the digging lesson is the current one, the shop stays shut.
    if (Tutorials::S().Current() == Game().Lesson()) return;
    MainGameScene::S()->Show<UIEventShop>({{Asked.Event, true}});
}

void UIDigging::OpenInfo() {
    MainGameScene::S()->Show<UIEventInfo>({{Asked.Event, true}});
}

void UIDigging::Dig(int plot) {
    // The field of a find is already open to view, and a new one comes with ShowFind; taps until
    // then do nothing.
    if (showing.Alive()) return;
    const std::optional<Dug> dug = Game().Open(plot);
    if (!dug) {
        // A tap on an open plot passes in silence. The message is for a closed one that merely
        // lacks a shovel.
        if (!Game().HasShovel() && !scene->IsOpen(plot)) Toast("You don't have enough shovel");
        return;
    }
    scene->Strike(plot);
    scene->Fly(dug->Rewards, CanvasPlace(btnShop->Host()));
    // The first dig completes step 2 of the lesson. The text about the basket comes next, and Tell
    // completes step 3 after it.
    if (const int lesson = Game().Lesson(); Tutorials::S().Check(lesson, 2)) {
        Tutorials::S().Next(lesson, {2});
        Routines::StartFor(this, Tell(lesson, 3, 2, objBasket), Segment::Real);
    }
    AudioManager::Play(!dug->Basket.empty() ? "Levelup" : "Upgrade_A");
    // Without a find, reading the save again is enough to show the opened plot. With one, Reveal
    // opens the rest of the field as well, and the save is read when ShowFind has laid the next
    // field.
    if (dug->Basket.empty()) return Fill();
    scene->Reveal(*dug, plot);
    showing = Routines::StartFor(this, ShowFind(*dug), Segment::Real);
}

// The first lesson lets the player dig; then come where the finds lie, and what a full basket brings.
Routine UIDigging::TeachPlot() {
    // The hand appears just while the lesson waits at step 2, the step that Dig completes.
    if (!Tutorials::S().Check(Game().Lesson(), 2)) co_return;
    const int plot = Game().Teach();
    co_yield NextFrame();  // until then nothing has its place
    // The marker is moved by the distance between where it is and where the plot is, both on the
    // canvas, so its parent's own place doesn't matter.
    const Vec2 way = UIDigScene::PlaceOf(plot) - CanvasPlace(*objPlot);
    objPlot->Place += way;
    if (auto* mark = objPlot->Get<Widget>()) mark->At += way;  // where it stays
    Tutorials::S().UI().ShowHand({.Parent = objPlot, .Lift = {content->Child("window")}});
}

void UIDigging::TeachFinds() {
    Routines::StartFor(this, Tell(Game().FindsLesson(), 1, 1, objGifts), Segment::Real);
}

// Shows a text for four seconds behind a lock and then completes the step. Text and step are
// counted apart: the basket has text 2 but step 3.
Routine UIDigging::Tell(int lesson, int step, int text, Ref<Object> place) {
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    Tutorials::S().UI().ShowText(Terms::Translate("Tutorial/Dest Tut_" + std::string(EnumName(Asked.Event)) +
                                                  "_" + std::to_string(text)),
                                 place);
    co_yield Seconds(4);
    Tutorials::S().Next(lesson, {step});
}

// The find is taken by value, because the routine outlives the call of Dig that started it.
Routine UIDigging::ShowFind(Dug dug) {
    co_yield Seconds(3);
    // The field is laid before Fill reads it, and the popup comes last, so the new field already
    // lies behind it.
    Game().Lay();
    Fill();
    MainGameScene::S()->Show<UIFoundIt>({{Asked.Event}, dug.Number, dug.Basket, dug.Gift});
}

// --- The basket, large.

void UIBasket::Set(const Digging& newGame, int newNumber, std::vector<int> newThings) {
    game = &newGame;
    number = newNumber;
    things = std::move(newThings);
    // Starts the fall of the newest thing again, also when the same basket is set twice.
    since = Time::Real();
}

void UIBasket::Draw(Painter& painter) {
    if (!game) return;
    // The fall lasts one second; held at 1, the basket then rests. Its start at -260 is half its
    // width of 520, which centres it.
    const float part = std::clamp(static_cast<float>(Time::Real() - since), 0.f, 1.f);
    DrawBasket(painter, *game, number, things, {-260, 60}, Eased(Ease::OutBounce, part));
}

void UIFullBasket::Fill(const Digging& newGame, int newNumber, std::vector<int> newThings) {
    game = &newGame;
    // The view beneath takes its ground from Of, so it must be set along with the game.
    Of = &Season::Of(game->Event);
    number = newNumber;
    things = std::move(newThings);
}

void UIFullBasket::DrawThing(Painter& painter, const Sprite& thing) const {
    {
        // At 0.7 the basket is 364 wide, so -182 centres it. The gift is painted after it and
        // stands in front.
        Painter::Scope below(painter, {-182, 88}, {0.7f, 0.7f});
        DrawBasket(painter, *game, number, things, {});
    }
    thing.Draw(painter, {0, -76}, 200);
}

void UIFoundIt::Fill() {
    const Digging& game = Digging::Of(Asked.Event);
    titleTxt->Plate = game.Look.Accent;
    basket->Set(game, Asked.Number, Asked.Basket);
    imgGift->Fill(game, Asked.Number, Asked.Basket);
    txtIndex->Set(Terms::Translate("Basket {0}", {Asked.Number + 1}));
    countTxt->Set(Format("{0}/{1}", {Asked.Basket.size(), game.Size}));
    // Sets the first page even when a gift follows, so a popup that is filled again doesn't keep
    // the gift page of the last time.
    Present(false);
    if (Asked.Gift) presenting = Routines::StartFor(this, PresentGift(), Segment::Real);
}

void UIFoundIt::Present(bool gift) {
    titleTxt->SetTerm(gift ? "Gift Done!" : "Found It!");
    // The two pages share one window: whatever belongs to the find is hidden when the gift's parts
    // are shown, and the other way round.
    for (Widget* part : {static_cast<Widget*>(basket), static_cast<Widget*>(countTxt)})
        part->SetActive(!gift);
    for (Widget* part :
         {static_cast<Widget*>(txtIndex), static_cast<Widget*>(imgGift), static_cast<Widget*>(txtGift)})
        part->SetActive(gift);
    btnGreat->SetLabel(Words::Term(gift ? "Awesome!" : "Great"));
    // The button waits for the last page. Without a gift it is there at once; with one it stays
    // hidden until the gift is shown, so it can't close the popup early.
    btnGreat->SetActive(gift == Asked.Gift.has_value());
}

// The full basket is seen first.
Routine UIFoundIt::PresentGift() {
    co_yield Seconds(3);
    // Picture and text are filled in before the page turns, so no empty gift is seen.
    SetIcon(*imgGift, *Asked.Gift);
    txtGift->Set(NameOf(*Asked.Gift) + " " + AmountOf(*Asked.Gift));
    Present(true);
    AudioManager::Play("Levelup");
}

// Nobody misses the gift of a full basket.
void UIFoundIt::Back() {
    // Going back works again once PresentGift has run to its end, or at once if the basket brought
    // no gift.
    if (!presenting.Alive()) Hide();
}

void UIFoundIt::Great() {
    Hide();
}

void UIFoundIt::OnHide() {
    presenting.Kill();
    // UIDigging::Show has registered TeachFinds for this lesson. It is asked for here, after the
    // popup, because its text points at the gifts behind it.
    Tutorials::S().Init(Digging::Of(Asked.Event).FindsLesson(), true);
}
