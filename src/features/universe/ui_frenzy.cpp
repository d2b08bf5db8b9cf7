/*
 * Shows how far the clovers have filled the greenhouse and which gifts they bring. The greenhouse
 * paints from values that UpdateProgress has fetched, so it has to be called after clovers change;
 * the list and the info window read the slot's save instead. Claiming happens in a row of the
 * list, which gives the gift, shows it as loot and refreshes all rows.
 */
#include "features/universe/ui_frenzy.h"

#include <algorithm>
#include <cmath>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "features/universe/slot_machine.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/player_view.h"
#include "tables/zone_universe_table.h"

namespace {
constexpr Vec2 TubeAt{84, 1698};
constexpr float TubeWide = 700;
}  // namespace

// --- The greenhouse.

void UILeafClover::UpdateProgress() {
    // Draw uses just these two copies for the tube and the gift, so they belong together and are
    // fetched in one go.
    next = Frenzy::Next();
    clovers = DataManager::Save->User.Balance(Slot().Clover);
}

void UILeafClover::Draw(Painter& painter) {
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    Pen pen(painter);
    painter.Fill({540, 1722},
                 Theme::WindowShadow(Shape::Box({992, 324}, 60, Color::Hex(0xF1F5FF), Color::Hex(0xCBD5F3)))
                     .WithBorder(6, Theme::White));
    painter.Write(Terms::Translate("Clover Frenzy"), {92, 1606},
                  {.Size = 44, .Ink = Color::Hex(0x333B78), .Across = Align::Left});
    pen.Box(TubeAt.x, TubeAt.y - 56, TubeWide, 112, Color::Hex(0x8FA0D8), 56);
    pen.Box(TubeAt.x + 6, TubeAt.y - 50, TubeWide - 12, 100, {Color::Hex(0x2B5E4E), Color::Hex(0x1E4A45)},
            50);
    // The divisor is at least 1, so a cost of 0 can't divide by zero, and the clamp keeps surplus
    // clovers from overflowing the tube.
    const float part = std::clamp(static_cast<float>(clovers / std::max(next.Cost, 1)), 0.f, 1.f);
    if (part > 0) {
        // The filling is 100 high with round ends, so it is never narrower than 100. At a quarter
        // it is 172 wide, at 5% it is 100 instead of 34.
        const float wide = std::max(100.f, (TubeWide - 12) * part);
        pen.Box(TubeAt.x + 6, TubeAt.y - 50, wide, 100, {Color::Hex(0xA7E86B), Color::Hex(0x4FB02F)}, 50);
        // One clover for each 44 of width, less one to stay off the round end: 172 gives two. The
        // remainder by 3 sets them high, middle and low in turn.
        for (int i = 0; i < static_cast<int>(wide / 44) - 1; i++)
            painter.Glyph(
                "🍀",
                {TubeAt.x + 46 + static_cast<float>(i) * 44, TubeAt.y + static_cast<float>(i % 3 - 1) * 24},
                50);
    }
    pen.Box(TubeAt.x + 40, TubeAt.y - 40, TubeWide - 120, 14, Theme::White.Faded(0.45f), 7);
    painter.Write(next.Open ? Format("{0}/{1}", {MathExtension::Show(clovers), next.Cost})
                            : Terms::Translate("All done!"),
                  {TubeAt.x + TubeWide / 2, TubeAt.y},
                  {.Size = 52, .Ink = Theme::White, .Outline = 7, .OutlineColor = Color::Hex(0x173D33)});
    // What three of a kind bring.
    pen.Box(TubeAt.x, 1780, 704, 84, Theme::White.Faded(0.75f), 42);
    painter.Write("3 ×", {TubeAt.x + 62, 1822}, {.Size = 40, .Ink = Color::Hex(0x333B78)});
    constexpr std::array places{126.f, 272.f, 388.f, 512.f, 620.f};
    for (size_t i = 0; i < places.size(); i++) {
        const auto symbol = static_cast<int>(i);
        // Three equal symbols yield a single reward, the triple's, already converted for this
        // world; asking TallyScore keeps the sign in step with what a pull pays. The five places
        // stand for symbols 0 to 4.
        const LootData three = SlotMachine::TallyScore({symbol, symbol, symbol}).front();
        // Money is shown by the picture on the reels, other rewards by their own.
        DrawReward(painter, three.Type == LootType::Currency ? SlotMachine::Symbol(symbol) : three,
                   {TubeAt.x + places[i], 1822}, 58);
        Theme::WriteFitted(painter, MathExtension::Show(three.GetValue()), {TubeAt.x + places[i] + 32, 1822},
                           {.Size = 32, .Across = Align::Left}, 88);
    }
    // With no step left to open, the tube says so and there is no gift to paint.
    if (!next.Open) return;
    constexpr Vec2 gift{910, 1674};
    // A full greenhouse makes the whole disc swell by 5%, gift and badge included.
    const float glad = next.Full ? 1 + 0.05f * std::sin(static_cast<float>(Time::Real()) * 5) : 1;
    Painter::Scope disc(painter, gift, {glad, glad});
    painter.Fill({0, 8}, Theme::MediumShadow(Shape::Ellipse({196, 196}, Color::Hex(0xA8660A))));
    painter.Fill({}, Pen::Round(196, {Color::Hex(0xFFFBEA), Color::Hex(0xFFE39A)})
                         .WithBorder(8, next.Full ? Theme::Orange.Bottom : Color::Hex(0xFFC83A)));
    const auto count = static_cast<float>(next.Rewards.size());
    // Two rewards get 82 each and lie at -41 and 41; a single one gets 108 in the middle. The
    // amounts shrink as well, from size 44 to 38.
    const float wide = count > 1 ? 164 / count : 108;  // they share the disc
    float x = (1 - count) / 2 * wide;
    for (const LootData& reward : next.Rewards) {
        DrawReward(painter, reward, {x, -12}, wide);
        painter.Write(AmountOf(reward), {x, 62 - 6 * (count - 1)},
                      {.Size = 50 - 6 * count,
                       .Ink = Theme::White,
                       .Outline = 5,
                       .OutlineColor = Color::Hex(0x7A4A08)});
        x += wide;
    }
    if (next.Full) Theme::DrawBadge(painter, {74, -74}, "!");
}

// --- All gifts for clovers.

void UIFrenzyItem::Set(const FrenzyStep& newRow) {
    // The button is set just here, while Draw looks up the state in each frame; after a claim the
    // rows need a refresh.
    row = newRow;
    btnClaim->SetActive(Slot().Frenzy.CanClaim(row.Mile));
}
void UIFrenzyItem::Draw(Painter& painter) {
    const auto at = static_cast<size_t>(row.Mile);
    const FrenzyMilestoneSave& saved = Slot().Frenzy;
    const auto& steps = Slot().Level().FrenzyMilestone;
    // A row whose step is not in the level's list paints nothing, which also guards the index
    // below.
    if (at >= steps.size()) return;
    // The saved list may be shorter than the steps; a step without an entry counts as not taken.
    const bool taken = at < saved.List.size() && saved.List[at], can = saved.CanClaim(row.Mile);
    const Vec2 size = Host().Size;
    Painter::Scope left(painter, {size.x / -2, 0});
    painter.Fill({size.x / 2, 0}, Shape::Box(size, 32, can ? Theme::Chosen.Top : Theme::White)
                                      .WithBorder(4, can ? Theme::Orange.Bottom : Theme::Line));
    painter.Glyph("🍀", {62, 0}, 64);
    painter.Write(std::to_string(steps[at].Point), {104, 0}, {.Size = 44, .Across = Align::Left});
    float x = 230;
    for (const LootData& reward : Frenzy::RewardsOf(row.Mile)) {
        DrawReward(painter, reward, {x, 0}, 72);
        painter.Write(AmountOf(reward), {x + 46, 0}, {.Size = 40, .Across = Align::Left});
        x += 190;
    }
    if (taken) Theme::DrawDone(painter, {size.x - 60, 0}, 56);
}
void UIFrenzyItem::Claim() {
    // The gift is claimed while the request for the loot window is built, so the refresh below
    // already finds the step taken.
    MainGameScene::S()->Show<UILoot>({Loot::Bought(Frenzy::Claim(row.Mile))});
    Above<Rows<UIFrenzyItem>>()->Refresh();
}
void UIFrenzyMilestone::Fill() {
    const std::string world(EnumName(Player().CurrentUniverse().Universe));
    desc->SetTerm("Progress will be reset after the " + world + " event ends");
    std::vector<FrenzyStep> rows;
    // Counts down, so the last step stands at the top: four steps give 3, 2, 1, 0.
    for (auto mile = static_cast<int>(Slot().Level().FrenzyMilestone.size()); mile-- > 0;)
        rows.push_back({mile});
    dsc->Set(std::move(rows));
}

void UIInforCoinFrenzy::Fill() {
    const FrenzyMilestoneSave& saved = Slot().Frenzy;
    // Milestone indexes the list directly, so this window needs a step that is still in it.
    const int cost = Slot().Level().FrenzyMilestone[static_cast<size_t>(saved.Milestone)].Point;
    txtHint->SetTerm("Clovers from the slot machine fill the greenhouse. Each full one brings a gift.");
    rewards->Set(Frenzy::RewardsOf(saved.Milestone));
    // The divisor is at least 1 for a cost of 0; the text below keeps the cost as it is.
    fill->Set(static_cast<float>(saved.Point) / static_cast<float>(std::max(cost, 1)));
    fill->SetText(Format("{0}/{1}", {saved.Point, cost}));
}
void UIInforCoinFrenzy::ShowFrenzy() {
    // Closes this window first, so the list doesn't open on top of it.
    Hide();
    MainGameScene::S()->Show<UIFrenzyMilestone>();
}
