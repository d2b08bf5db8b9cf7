/*
 * Takes a race from its invitation to its prize, with the standing kept in the RaceEventSave that
 * Saved() returns. Closing the invitation starts the race: InitRaceEvent sets the clock, the
 * scores and the ranks. While the race window is open, its routine moves the other ships on, ranks
 * them afresh and lets the scene glide to the new places. Once the time is up and the player has a
 * score, CheckEndLeaderBoardRaceEvent opens the last window, which pays as it closes. Entry 0 of
 * UserRaceEvents is the player, and the drawing relies on that.
 */
#include "features/universe/ui_space_race.h"

#include <algorithm>
#include <cmath>

#include "app/hud/ui_button.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "art/pen.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "tables/config.h"
#include "tables/zone_universe_table.h"

namespace {
RaceEventSave& Saved() {
    return Slot().Race;
}
}  // namespace

// --- The race itself.

bool SpaceRace::CanBegin() {
    // InitRaceEvent turns the task amplifier on, so a second start is refused for as long as that
    // flag stands.
    return UniverseSlot::IsAway() && !Slot().Tasks.IsActiveTaskAmplifier && Saved().IsTimePlayEvent();
}

// Only the Moon has a lesson about the race; elsewhere the race comes with the slot machine.
bool SpaceRace::Offered() {
    const JourneyLessons& lessons = Slot().Lessons;
    return CanBegin() && FirstStationOpen() &&
           Tutorials::S().IsComplete(Slot().Theme() == Universe::Moon ? lessons.SpaceRace : lessons.Tasks);
}

void SpaceRace::CheckTaskAmplifier() {
    if (Offered()) MainGameScene::S()->Show<UITaskSpaceShipRace>();
}

void SpaceRace::InitRaceEvent() {
    // Asked again here because the invitation calls this whenever it closes, however long it has
    // been open.
    if (!CanBegin()) return;
    {
        // The inner braces end the batch before a window opens or the event is raised.
        Store::Batch both;
        Slot().Tasks.SetActiveTaskAmplifier(true);
        Slot().Tasks.Save();
        Saved().ResetRank();
        // The table counts in minutes, the clock in seconds: 30 becomes 1800. The cast comes
        // first, so the product is made in 64 bits.
        Saved().InitOpenTime(static_cast<int64_t>(Config().TimeRaceEvent) * 60);
        Saved().InitScoreUsers();
        // Ranks come last, since they follow from the scores set just above.
        Saved().UpdateRank();
    }
    if (!Saved().IsHelloRateEvent) MainGameScene::S()->Show<UIWelcomeRaceEvent>();
    evtStartRaceEvent.Raise();
}

bool SpaceRace::Runs() {
    return Saved().TimeCoolDown() > TimeSpan{};
}
bool SpaceRace::IsDue() {
    const auto& ships = Saved().UserRaceEvents;
    // The test for an empty list must stand before front(), which has no meaning without a first
    // entry.
    return UniverseSlot::IsAway() && !Runs() && !ships.empty() && ships.front().Score > 0;
}
bool SpaceRace::CheckEndLeaderBoardRaceEvent() {
    if (!IsDue()) return false;
    // The order matters: the other ships catch up on the time away, then the ranks are settled and
    // saved, and then the window opens, which reads the player's final rank from the save.
    Saved().CalculatorBotOffLine();
    Saved().UpdateRank();
    Saved().Save();
    MainGameScene::S()->Show<UIEndSpaceShip>();
    return true;
}
const LeaderBoardEntity* SpaceRace::Prize(int place) {
    return PrizeOf(Slot().Level(), place);
}
// Null when the level's table has no row for the place, so callers must test the result. Places
// past the fourth share row 3: place 5, the sixth ship, is clamped to 3.
const LeaderBoardEntity* SpaceRace::PrizeOf(const LevelUniverseEntity& level, int place) {
    const auto& rows = level.LeaderBoardRaceEvent;
    const auto row = static_cast<size_t>(std::clamp(place, 0, 3));
    return row < rows.size() ? &rows[row] : nullptr;
}

// --- What invites to it.

void UITaskSpaceShipRace::Fill() {
    imgIcon->SetGlyph("🛸");
    txtHint->SetTerm("Race five other dishes through space! Every pull of the slot machine drives you on.");
    // The table holds a fraction, so 0.2 is shown as 20. Rounding keeps a product that falls just
    // short of a whole number from losing a percent.
    txtBonus->Set(Terms::Translate("Meanwhile tasks pay {0} % more tickets.",
                                   {static_cast<int>(std::lround(Config().SaleProfitTask * 100))}));
}
void UITaskSpaceShipRace::Start() {
    // The button merely closes the window. The race starts in OnHide, so the button and other ways
    // of closing share one path.
    Hide();
}
void UITaskSpaceShipRace::OnHide() {
    SpaceRace::InitRaceEvent();
}

void UIWelcomeRaceEvent::Fill() {
    imgIcon->SetGlyph("🏁");
    txtHint->Set(Terms::Translate("The race is on for {0} minutes. The first three win the most!",
                                  {static_cast<int>(Config().TimeRaceEvent)}));
}
void UIWelcomeRaceEvent::OnHide() {
    Saved().SetWelCome(true);
    Saved().Save();
}
void UIWelcomeRaceEvent::OpenRateEvent() {
    Hide();
    MainGameScene::S()->Show<UISpaceShipRace>({});
}

// --- The road.

namespace {
// One paint for each of the first three places and a fourth for the rest. An index must be clamped
// to 0..3 first.
constexpr std::array metals{Paint{Color::Hex(0xFFE588), Color::Hex(0xF0A51C), Color::Hex(0x9A5B06)},
                            Paint{Color::Hex(0xF3F7FB), Color::Hex(0xB4C3D4), Color::Hex(0x62748A)},
                            Paint{Color::Hex(0xF7BE8C), Color::Hex(0xD0804A), Color::Hex(0x7E4319)},
                            Paint{Color::Hex(0xFFF8E8), Color::Hex(0xE3CDA2), Color::Hex(0x8B6449)}};
void DrawCrown(Painter& painter, size_t place, Vec2 at, float width) {
    // The winner's crown keeps the glyph's own colours. The others are greyed before they are
    // tinted, so that the gold does not show through.
    const GlyphLook tinted{.Grey = 1, .Tint = place == 1 ? Color::Hex(0xD3DEEA) : Color::Hex(0xD98C5A)};
    painter.Glyph("👑", at, width, place ? tinted : GlyphLook{});
}

struct ShipLook {
    const char *Pilot, *Dish;
    Paint Hull;
};
// In the order of UserRaceEvents, so the first look is the player's. The count matches the six
// items of the scene.
constexpr std::array<ShipLook, 6> Ships{
    {{"👩🏽", "🍕", {Color::Hex(0xFF9A5C), Color::Hex(0xE4573B), Color::Hex(0x93261F)}},
     {"👽", "🍩", {Color::Hex(0xF7A3CB), Color::Hex(0xD9558F), Color::Hex(0x8A2558)}},
     {"🤖", "🍔", {Color::Hex(0x8FDDE8), Color::Hex(0x2F9FB5), Color::Hex(0x145E70)}},
     {"🐵", "🍌", {Color::Hex(0xFFE588), Color::Hex(0xEBA21F), Color::Hex(0x8F5A08)}},
     {"👨🏼", "🧇", {Color::Hex(0xB9E68A), Color::Hex(0x5FB23A), Color::Hex(0x2D6A18)}},
     {"👧🏻", "🍣", {Color::Hex(0xC5A4F2), Color::Hex(0x8450C4), Color::Hex(0x4A2882)}}}};

// The middle of the road at a height: a sine that swings 30 to either side of 540 and repeats
// every 688 units. At y = 478 it gives 540 + sin(0.6) * 30, about 557.
float RoadAt(float y) {
    return 540 + std::sin((y - 478) / 172 * Pi / 2 + 0.6f) * 30;
}
// Takes fractions too, for ships between two places. Place 0 lies at 490, place 5 at 1340.
float HeightOf(float place) {
    return 490 + place * 170;
}

void DrawShip(Painter& painter, size_t ship, Vec2 at, bool left, bool moves) {
    const ShipLook& look = Ships[ship];
    // The ship's index shifts its clock, so that the ships do not bob and flicker in step.
    const auto now = static_cast<float>(Time::Real()) + static_cast<float>(ship);
    Pen pen(painter);
    // Rays mark the player's ship. They are drawn before the scope below, in the caller's
    // coordinates, so they neither tilt nor bob with it.
    if (ship == 0)
        for (int i = 0; i < 18; i++) {
            const float turn = static_cast<float>(i) / 18 * 2 * Pi + now / 4;
            const Vec2 ray{std::cos(turn), std::sin(turn)};
            pen.Line(at.x + ray.x * 118, at.y - 14 + ray.y * 118, at.x + ray.x * 144, at.y - 14 + ray.y * 144,
                     9, Color::Hex(0xFFE36B));
        }
    // From here on the origin is the ship's own middle, and the ship leans according to its side
    // of the road.
    Painter::Scope place(painter, at + Vec2{0, 5 * std::sin(now * 2)}, {0.93f, 0.93f}, left ? 5 : -5);
    // Idle flames flicker between 0.85 and 1.15 of their length, those of a moving ship between
    // 1.7 and 2.3.
    const float flame = (moves ? 2.f : 1.f) * (1 + 0.15f * std::sin(now * 17));
    for (float jet : {-46.f, 46.f}) {
        pen.Oval(jet, 82 + 10 * flame, 42, 78 * flame, Color::Hex(0xFF7A3D, 0.6f));
        pen.Oval(jet, 80, 30, 58 * flame, Color::Hex(0xFFC83A));
        pen.Box(jet - 20, 56, 40, 26, Color::Hex(0x5A6288), 10);
    }
    // Painted from back to front: the dome, the pilot, a glint, and then the hull, which hides the
    // lower edge of the dome.
    pen.Oval(0, -38, 146, 160, Color::Hex(0xBFE9FF, 0.5f));
    painter.Glyph(look.Pilot, {0, -46}, 100);
    pen.Oval(-44, -72, 18, 46, Theme::White.Faded(0.8f));
    pen.Oval(0, 44, 222, 88, look.Hull.Lip);
    pen.Oval(0, 35, 222, 84, {look.Hull.Top, look.Hull.Bottom});
    for (float lamp : {-84.f, -50.f, 50.f, 84.f})
        pen.Disc(lamp, 38 - std::abs(lamp) * 0.1f, 9, Color::Hex(0xFFF3B0));
    painter.Fill({0, 44}, Shape::Ellipse({68, 68}, Theme::White).WithBorder(5, look.Hull.Lip));
    painter.Glyph(look.Dish, {0, 44}, 46);
}

// The tag of a ship: who flies it, and how far.
void DrawTag(Painter& painter, size_t ship, Vec2 at) {
    // The ship must be an index within UserRaceEvents; the scene's Draw sees to that by its loop
    // bound.
    const UserRaceEvent& who = Saved().UserRaceEvents[ship];
    const auto place = static_cast<size_t>(std::clamp(who.Rank, 0, 3));
    const Paint& metal = metals[place];
    constexpr Vec2 size{296, 120};
    Pen pen(painter);
    if (ship == 0) painter.Fill(at, Shape::Box(size + Vec2{16, 16}, 42, Theme::Orange.Bottom));
    pen.Box(at.x - 148, at.y - 54, 296, 120, metal.Lip, 36);
    pen.Box(at.x - 148, at.y - 60, 296, 118, {metal.Top, metal.Bottom}, 36);
    pen.Box(at.x - 140, at.y - 52, 280, 102,
            ship == 0 ? Gradient{Color::Hex(0xFFFBEA), Color::Hex(0xFFE9A0)} : Gradient{Theme::Panel}, 29);
    // The first three get a narrower name, which leaves room for the crown in the corner.
    Theme::WriteFitted(painter, who.Name, at + Vec2{-122, -24}, {.Size = 40, .Across = Align::Left},
                       place < 3 ? 190.f : 240.f);
    painter.Write(Terms::Translate("Rank {0}", {who.Rank + 1}), at + Vec2{-122, 24},
                  {.Size = 32, .Ink = metal.Lip, .Across = Align::Left});
    painter.Write(std::to_string(static_cast<int64_t>(who.Score)), at + Vec2{122, 22},
                  {.Size = 46, .Across = Align::Right});
    if (place < 3) DrawCrown(painter, place, at + Vec2{114, -56}, 72);
}

// A step of rock, for one place or for all that follow.
void DrawStep(Painter& painter, size_t place, Rect step) {
    // The place picks a metal without a clamp, so it must be 0..3. The last one stands for the
    // fourth place and beyond, hence its "4+".
    Pen pen(painter);
    const float middle = step.x + step.w / 2;
    pen.Box(step.x, step.y, step.w, step.h, {Color::Hex(0x8F97C9), Color::Hex(0x565E96)}, 24);
    pen.Box(step.x, step.y, step.w, 40, {metals[place].Top, metals[place].Bottom}, 20);
    pen.Disc(middle, step.y + 44, 36, metals[place].Lip);
    pen.Disc(middle, step.y + 40, 34, {metals[place].Top, metals[place].Bottom});
    painter.Write(place < 3 ? std::to_string(place + 1) : "4+", {middle, step.y + 40}, {.Size = 38});
}
}  // namespace

void UIShipRaceItem::Draw(Painter& painter, size_t ship, float seconds) const {
    // The ship waits half a second at From, glides for one second and then rests at To. From 3 to
    // 1, one second in, it is halfway at place 2, which is a height of 830.
    const float place = From + (To - From) * std::clamp(seconds - 0.5f, 0.f, 1.f), y = HeightOf(place);
    // Even places lie on the left. The side follows the goal, not the place on the way, so it
    // changes once at the start instead of in mid-glide.
    const bool left = static_cast<int>(std::lround(To)) % 2 == 0;
    // Flames grow just for a ship that gains places, and until the glide ends at 1.5 seconds.
    DrawShip(painter, ship, {540.f + (left ? -74.f : 74.f), y}, left, From > To && seconds < 1.5f);
    DrawTag(painter, ship, {left ? 206.f : 874.f, y + 4});
}

std::string UIGamePlayRaceEvent::Says() const {
    const auto& ships = Saved().UserRaceEvents;
    return ships.empty() ? "" : Terms::Translate("Rank {0}", {ships.front().Rank + 1});
}

void UIGamePlayRaceEvent::SetShipRace() {
    const auto& users = Saved().UserRaceEvents;
    for (size_t i = 0; i < ships.size(); i++)
        ships[i] = {ships[i].To, i < users.size() ? static_cast<float>(users[i].Rank) : ships[i].To};
    since = Time::Real();
}

void UIGamePlayRaceEvent::Draw(Painter& painter) {
    // Undoes the widget's own position, so that what follows can use coordinates of the whole
    // canvas.
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    // Just the still picture goes in here; whatever depends on time or rank is drawn after it.
    painter.Cached("space race", 0, {0, 0, CanvasSize.x, CanvasSize.y}, [&] { DrawSpace(painter); });
    // Counts down so that the player's ship is painted last and stays on top when ships pass. The
    // bound keeps the index within both lists.
    for (size_t ship = std::min(Saved().UserRaceEvents.size(), ships.size()); ship-- > 0;)
        ships[ship].Draw(painter, ship, static_cast<float>(Time::Real() - since));
}

void UIGamePlayRaceEvent::DrawSpace(Painter& painter) const {
    Pen pen(painter);
    painter.Fill({540, 1046}, Theme::WindowShadow(Shape::Box({1030, 1736}, 56, Color::Hex(0x2A2F78))));
    pen.Box(42, 196, 996, 1698, {Color::Hex(0x12123F), Color::Hex(0x6A4DB4)}, 46);
    // A fixed seed puts the stars in the same places at each drawing.
    Seeded chance(31);
    for (int i = 0; i < 120; i++) {
        const float x = 60 + chance() * 960, y = 230 + chance() * 1220;
        pen.Disc(x, y, 1.5f + chance() * 3, Color::Hex(0xFFF3C4, 0.25f + chance() * 0.65f));
    }
    for (auto [glyph, x, y, size] : {std::tuple{"🪐", 858.f, 486.f, 176.f},
                                     {"🌍", 196.f, 650.f, 132.f},
                                     {"☄️", 890.f, 826.f, 116.f},
                                     {"🌙", 200.f, 1000.f, 104.f},
                                     {"🛰️", 872.f, 1166.f, 122.f},
                                     {"🌟", 206.f, 1340.f, 84.f}})
        painter.Glyph(glyph, {x, y}, size);
    // Three passes from wide to narrow leave two borders, 9 and 6 units thick. The strips are 4
    // high at a step of 3, so they overlap and show no gaps on the curve.
    for (auto [thick, color] : {std::pair{372.f, 0x8FA4FFu}, {354.f, 0x2B2F86u}, {342.f, 0x3A40A6u}})
        for (float y = 300; y < 1700; y += 3) pen.Box(RoadAt(y) - thick / 2, y, thick, 4, Color::Hex(color));
    for (float y = 300; y < 1700; y += 60)
        for (float aside : {-58.f, 58.f})
            pen.Line(RoadAt(y) + aside, y, RoadAt(y + 30) + aside, y + 30, 10, Color::Hex(0xC9D2FF, 0.9f));
    for (float y = 312; y < 1700; y += 58) {
        pen.Disc(RoadAt(y) - 166, y, 7, Color::Hex(0x7FF0FF));
        pen.Disc(RoadAt(y) + 166, y, 7, Color::Hex(0xFFD447));
    }
    // The finish, where the countdown hangs.
    constexpr Vec2 finish{540, 330};
    for (float post : {-206.f, 206.f})
        pen.Line(finish.x + post, finish.y - 40, finish.x + post, finish.y + 84, 16, Color::Hex(0xFFD447));
    pen.Box(finish.x - 232, finish.y - 64, 464, 128, Color::Hex(0xFFD447), 30);
    // 16 by 4 squares of 28 make 448 by 112, which leaves a rim of 8 around them on the board.
    for (int i = 0; i < 16; i++)
        for (int j = 0; j < 4; j++)
            pen.Box(finish.x - 224 + static_cast<float>(i) * 28, finish.y - 56 + static_cast<float>(j) * 28,
                    28, 28, (i + j) % 2 ? Color::Hex(0x23234A) : Theme::White);
}

void UIShipRaceRewards::Draw(Painter& painter) {
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    constexpr std::array highs{400.f, 380.f, 362.f, 280.f};
    // The steps stand on the lower edge of the space window, 196 + 1698, and four of them fill its
    // width of 996.
    constexpr float lower = 1894, wide = 249;
    Pen pen(painter);
    pen.Box(42, lower - 60, 4 * wide, 60, Color::Hex(0x565E96), 46);
    for (size_t i = highs.size(); i-- > 0;) {
        const float x = 42 + static_cast<float>(i) * wide, top = lower - highs[i];
        DrawStep(painter, i, {x, top, wide, highs[i]});
        if (i < 3) DrawCrown(painter, i, {x + wide / 2, top - 26}, 92);
        const LeaderBoardEntity* prize = SpaceRace::Prize(static_cast<int>(i));
        // A step without a row in the table is still drawn, but bare.
        if (!prize) continue;
        float y = top + 134;
        for (const LootData& reward : Utils::ConvertListCurrencyUniverse(prize->Rewards)) {
            pen.Box(x + wide / 2 - 98, y - 40, 196, 80, {Theme::White, Color::Hex(0xFFF1D6)}, 30);
            DrawReward(painter, reward, {x + wide / 2 - 44, y}, 70);
            Theme::WriteFitted(painter, AmountOf(reward), {x + wide / 2 + 42, y}, {.Size = 44}, 96);
            y += 90;
        }
    }
}

void UISpaceShipRace::Init() {
    PutBehind(*scene);
    LookAgain({EventID::NextDay});  // the race ends with the day
}
void UISpaceShipRace::Fill() {
    // The countdown gets Hide as its callback, so the window closes when the time runs out.
    txtTime->Run(Saved().LastTime, {this, &UISpaceShipRace::Hide});
}
void UISpaceShipRace::OnShow() {
    PostEvent<EventID::HideLeanUI>();
    // The time away is made up before the routine ranks the ships for the first time.
    Saved().CalculatorBotOffLine();
    // Ends an earlier loop first, or two of them would drive the other ships at once.
    racing.Kill();
    racing = Routines::StartFor(this, Race(), Segment::Real);
}
void UISpaceShipRace::OnHide() {
    racing.Kill();
    Asked.Closed();
}

// The other ships fly on while the player looks.
Routine UISpaceShipRace::Race() {
    // Has no end of its own; OnHide kills it. The ranking comes before the first wait, so the
    // scene is right at once, and what the bots gain after a wait shows on the next pass.
    while (true) {
        Saved().UpdateName();
        Saved().UpdateRank();
        Saved().Save();
        scene->SetShipRace();
        co_yield Seconds(static_cast<float>(Config().RaceEventCooldown));
        Saved().CalculatorBotOnline();
    }
}

// --- Its end.

void UIPodium::Draw(Painter& painter) {
    constexpr std::array highs{210.f, 170.f, 130.f, 74.f};
    const Vec2 size = Host().Size - Vec2{60, 20};
    const float wide = (size.x - 24) / 4, lower = size.y / 2 - 12;
    Pen pen(painter);
    painter.Fill({}, Theme::SmallShadow(Shape::Box(size, 44, Color::Hex(0x12123F), Color::Hex(0x6A4DB4))));
    Seeded chance(31);
    for (int i = 0; i < 50; i++) {
        const float x = (chance() - 0.5f) * (size.x - 60), y = (chance() - 0.5f) * (size.y - 60);
        pen.Disc(x, y, 1.5f + chance() * 3, Color::Hex(0xFFF3C4, 0.25f + chance() * 0.65f));
    }
    // Places beyond the fourth share the last step: place 5 stands on step 3.
    const size_t own = std::min<size_t>(static_cast<size_t>(place), 3);
    for (size_t i = highs.size(); i-- > 0;) {
        const float x = -size.x / 2 + 12 + static_cast<float>(i) * wide;
        DrawStep(painter, i, {x, lower - highs[i], wide, highs[i]});
        if (i == own) DrawShip(painter, 0, {x + wide / 2, lower - highs[i] - 108}, true, false);
    }
}

void UIEndSpaceShip::Fill() {
    // Without saved ships the player counts as last of six, which reads "Rank 6".
    const int place = Saved().UserRaceEvents.empty() ? 5 : Saved().UserRaceEvents.front().Rank;
    podium->Set(place);
    txtRank->Set(Terms::Translate("Rank {0}", {place + 1}));
    const LeaderBoardEntity* prize = SpaceRace::Prize(place);
    rewards->Set(prize ? Utils::ConvertListCurrencyUniverse(prize->Rewards) : std::vector<LootData>{});
}
void UIEndSpaceShip::Claim() {
    // Paying is left to OnHide, so that the button does not pay a second time.
    Hide();
}
// The prize is paid however the window closes.
void UIEndSpaceShip::OnHide() {
    // Asked anew at closing, so nothing is paid unless an end is still due. The reset travels with
    // the gift as its Also step, which ties it to the payment.
    if (!SpaceRace::IsDue()) return;
    MainGameScene::S()->Show<UILoot>(
        {Loot::Give(rewards->All(), "Universe", "RaceEvent", {.Also = [] { Saved().ResetRank(); }})});
}
