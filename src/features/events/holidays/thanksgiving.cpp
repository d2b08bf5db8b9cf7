/*
 * Runs a wheel whose prizes are each won once, at a price that depends on how many are already
 * gone. Spin draws a prize first, finds the cabin that shows it and then lets the wheel turn
 * there, so the wheel only displays a result that is already settled. The save holds which prizes
 * are won, while the order of the cabins belongs to the window. Changed rebuilds the wheel, the
 * button and the count from both. With no prizes left, the button offers a refill, which clears
 * the wins and mixes the cabins.
 */
#include "features/events/holidays/thanksgiving.h"

#include <algorithm>

#include "app/blocks/price_button.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/general.h"
#include "app/services/analytics/analytics.h"
#include "art/figures.h"
#include "art/pen.h"
#include "core/positions.h"
#include "core/specials.h"
#include "platform/drawing/hex.h"
#include "platform/random.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/events/thanksgiving_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const std::vector<ThanksGivingEntity>& Prizes() {
    return DataManager::Base->ThanksGiving.List;
}
const ThanksGivingEntity& PrizeOf(int prize) {
    return Prizes()[static_cast<size_t>(prize)];
}
bool IsSpecial(int prize) {
    return PrizeOf(prize).Reward.Type == LootType::Special;
}
// The saved flags run parallel to the prize table, so one position serves both.
bool IsWon(int prize) {
    return DataManager::Save->ThanksGiving.List[static_cast<size_t>(prize)];
}
std::vector<int> All() {
    return Positions(Prizes().size());
}
}  // namespace

std::vector<int> ThanksGiving::Left() {
    std::vector<int> left = All();
    std::erase_if(left, &IsWon);
    return left;
}

// At least one prize must be left, for the picked entry is dereferenced unchecked; Spin makes sure
// of it. Specials keep their own rate throughout, but receive a share of the won weight only when
// few prizes remain.
int ThanksGiving::Draw() {
    const std::vector<int> left = Left();
    const bool late = static_cast<int>(left.size()) <= DataManager::Live->GameConfig.LateSpecial;
    const auto shares = [late](int prize) { return late || !IsSpecial(prize); };
    float won = 0;
    for (int prize : All())
        if (IsWon(prize)) won += PrizeOf(prize).Rate;
    // With rates 10, 20 and 30 and the first one won, two ordinary prizes share its 10: they weigh
    // 25 and 35, and the sum stays 60. The lower bound of 1 avoids dividing by zero when none
    // takes a share.
    const float share = won / static_cast<float>(std::max<int64_t>(1, std::ranges::count_if(left, shares)));
    return *Random::PickBy(left,
                           [&](int prize) { return PrizeOf(prize).Rate + (shares(prize) ? share : 0); });
}

Deal ThanksGiving::Turn(int prize) {
    // The number of prizes won is the row of the price: with 12 prizes and 9 left, row 3 prices
    // the fourth turn. With none left the row would lie past the table, so callers check first.
    const size_t turn = Prizes().size() - Left().size();
    return {.Price = CurrencyData{CurrencyType::Diamond, Prizes()[turn].Milestone},
            .Rewards = {PrizeOf(prize).Reward},
            .Location = "ThanksGiving"};
}

// --- The window.

void UIEventThanksGiving::Init() {
    PutBehind(*scene);
    Mix();
}

void UIEventThanksGiving::OnShow() {
    MainGameScene::S()->Fix->ShowHideStatProfit(false);
}

void UIEventThanksGiving::OnHide() {
    MainGameScene::S()->Fix->ShowHideStatProfit(true);
}

// Cabin i shows prize cabins[i]. Mixing changes only the places; the odds go by prize.
void UIEventThanksGiving::Mix() {
    cabins = All();
    Random::Shuffle(cabins);
}

void UIEventThanksGiving::Fill() {
    SetTime(DataManager::Save->RemoteConfig.LastEventTime(EventType::ThanksGiving));
    Changed();
}

void UIEventThanksGiving::Changed() {
    std::vector<WheelPrize> prizes;
    for (int prize : cabins) prizes.push_back({PrizeOf(prize).Reward, IsWon(prize)});
    wheel->Set(std::move(prizes), {.Steel = Color::Hex(0x8A4A22),
                                   .Shine = Color::Hex(0xF2B25C),
                                   .Leg = Color::Hex(0x8DB85F),
                                   .LegEdge = Color::Hex(0x5E8A3A),
                                   .Foot = Color::Hex(0x3F5E26)});
    const std::vector<int> left = ThanksGiving::Left();
    // The price is the same whichever prize is passed, so the first one left will do. An empty
    // list must not reach Turn.
    const auto price = left.empty() ? CurrencyData{} : *ThanksGiving::Turn(left[0]).Price.As<CurrencyData>();
    btnSpin->Set(Words::Term(left.empty() ? "Refill" : price.Value > 0 ? "Spin" : "Free"), price);
    txtLeft->Set(left.empty() ? Terms::Translate("All gifts are yours!")
                              : Terms::Translate("Prizes left", {left.size()}));
}

void UIEventThanksGiving::Spin() {
    // A tap during a turn is ignored, so a second prize is not drawn while the first is still on
    // its way.
    if (wheel->Runs()) return;
    if (ThanksGiving::Left().empty())
        return void(MainGameScene::S()->Show<UIConfirm>({ConfirmType::NoYes,
                                                         "Title Confirm Refill",
                                                         "Des Confirm Refill",
                                                         {this, &UIEventThanksGiving::Reset}}));
    const int prize = ThanksGiving::Draw();
    // The cabins hold each table position once, so the drawn prize is found: with cabins 2, 0, 1,
    // prize 0 is in cabin 1.
    const auto cabin = static_cast<int>(std::ranges::find(cabins, prize) - cabins.begin());
    // Built before the prize is noted as won, since that would move the price on to the next row.
    const Deal turn = ThanksGiving::Turn(prize);
    // The wheel gets the deal, the refresh and the change that saves the win. Only a true answer
    // counts as a turn; otherwise the failed purchase is handled below.
    if (wheel->Spin(cabin, turn, {this, &UIEventThanksGiving::Changed}, [prize] {
            DataManager::Save->ThanksGiving.Set(prize);
            DataManager::Save->ThanksGiving.Save();
        }))
        return Analytics::Log(FirebaseTracking::thanksgiving{"thanksgiving_event"});
    PriceButton::BuyFailure(turn);
}

void UIEventThanksGiving::Reset() {
    // The question is answered later than it was asked, so the wheel is checked once more before
    // the wins are cleared.
    if (!ThanksGiving::Left().empty()) return;
    DataManager::Save->ThanksGiving.ResetSpin();
    DataManager::Save->ThanksGiving.Save();
    // Mixed before the refresh, because Changed reads the order of the cabins.
    Mix();
    Changed();
}

void UIEventThanksGiving::Infor() {
    MainGameScene::S()->Show<UIInforEvent>({EventType::ThanksGiving});
}

// --- How it looks.

namespace {
// The height at which the meadow begins, shared by the still background and the moving figures so
// that they stay in line.
constexpr float Meadow = 1236;

// Drawn from the upper left corner of the window.
void DrawHarvest(Painter& painter) {
    Pen pen(painter);
    painter.Fill(
        {510, 842},
        Theme::WindowShadow(Shape::Box({1020, 1684}, 56, Theme::Panel)).WithBorder(6, Theme::Orange.Bottom));
    pen.Box(12, 12, 996, 1660, {Hex(0xA8501E), Hex(0xFFD08A)}, 46);
    pen.Glow(250, 420, 380, Hex(0xFFE9A8), 0.5f);
    pen.Disc(250, 420, 120, Hex(0xFFE9A8).Faded(0.8f));
    // A fixed seed scatters the leaves the same way whenever the picture is drawn again.
    Seeded chance(5);
    for (const char* leaf : {"🍂", "🍁", "🍂", "🍁", "🍂", "🍁", "🍂", "🍁", "🍂"})
        pen.Glyph(leaf, 60 + chance() * 900, 150 + chance() * 900, 34 + chance() * 26, chance() * 360);
    {
        Painter::Window inside(painter, {12, 12, 996, Meadow});
        pen.Oval(240, Meadow + 60, 940, 330, Hex(0xC98A3C));
        pen.Oval(820, Meadow + 70, 900, 300, Hex(0xB5782E));
    }
    pen.Box(12, Meadow, 996, 1672 - Meadow, {Hex(0x8DB85F), Hex(0x5E8A3A)}, 46);
    // Squares off the rounded upper corners of the meadow, so that only the lower ones stay round.
    pen.Box(12, Meadow, 996, 60, Hex(0x8DB85F));
}
}  // namespace

void UIHarvestScene::Draw(Painter& painter) {
    Painter::Scope corner(painter, Host().Size / -2);
    // The still part is cached, with a margin of at least 60 around the window for its shadow.
    // What moves is painted over it in each frame.
    painter.Cached("harvest", 0, {-60, -60, 1140, 1840}, [&] { DrawHarvest(painter); });
    Pen pen(painter);
    const auto now = static_cast<float>(Time::Real());
    for (float x : {600.f, 750.f, 890.f}) pen.Shadow(x, Meadow + 364, 130);
    // The absolute sine lets the turkey hop up by at most 8 and never sink below its resting
    // place.
    pen.Glyph("🦃", 890, Meadow + 292 - 8 * std::abs(std::sin(now * 3)), 160);
    pen.Glyph("🎃", 750, Meadow + 304, 136);
    pen.Glyph("🌽", 600, Meadow + 304, 124, 12);
    Painter::Scope feet(painter, {190, Meadow + 370});
    Painter::Zoom tall(painter, 1.8f);
    DrawPerson(painter, PersonLook::Of(SpecialStaff::Sterling), {.How = Pose::Kind::Stand, .Time = now});
}
