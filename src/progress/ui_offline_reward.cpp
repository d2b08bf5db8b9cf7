/*
 * Pays for the time the player was away and shows it as a heap of coins on a tray. CheckOffline
 * asks Earned for the sum and opens the window if there is any; Show already gives the coins and
 * resets the clock, so Claim merely closes. A watched ad gives the same sum once more. Hide then
 * sends the heap to the purse, using the same coin places as the scene, and the payout is released
 * when the first coins arrive.
 */
#include "progress/ui_offline_reward.h"

#include <cmath>
#include <optional>

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/ads_manager.h"
#include "app/services/audio_manager.h"
#include "art/host.h"
#include "art/rising_text.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/shop/shop_save.h"
#include "save/time_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

// --- What the day has brought.

namespace {
// Whoever is on a journey sees the sky and the staff of that world.
struct Crew {
    Gradient Sky;
    Host Waiter, Cook, Waitress;
};
Universe World() {
    return UniverseSlot::IsAway() ? Player().CurrentUniverse().Universe : Universe::None;
}
// The sky, then the waiter, the cook and the waitress. A world without a case of its own gets the
// crew from home.
Crew CrewOf(Universe world) {
    const auto one = [](const char* head, uint32_t shirt, Color apron = {0, 0, 0, 0}) {
        const Color color = Color::Hex(shirt);
        return Host{.Head = head, .Shirt = {color, Darker(color, 0.12f)}, .Apron = apron};
    };
    switch (world) {
        case Universe::Moon:
            return {{Color::Hex(0x171A45), Color::Hex(0x5A5FA8)},
                    one("👨🏽‍🚀", 0xFF9A3D),
                    one("👩🏽‍🚀", 0xFFFFFF),
                    one("👩🏻‍🚀", 0xFF9A3D)};
        case Universe::Farm:
            return {{Color::Hex(0x6CC6F0), Color::Hex(0xE6F6FB)},
                    one("👨🏽‍🌾", 0x5A8CCB),
                    one("👩🏽‍🌾", 0x5A8CCB),
                    one("👩🏻‍🌾", 0x5A8CCB)};
        case Universe::Magic:
            return {{Color::Hex(0x3B2370), Color::Hex(0xA06BC8)},
                    one("🧝🏽", 0xE0704C),
                    one("🧙🏽", 0x4A5CB8),
                    one("🧝🏻‍♀️", 0xE0704C)};
        case Universe::Halloween:
            return {{Color::Hex(0x2B1B3D), Color::Hex(0xA8504A)},
                    one("🧛🏻", 0x3A2A44, Theme::Red.Bottom),
                    one("🧟", 0xF3EFE6),
                    one("🧛🏻‍♀️", 0x3A2A44, Theme::Red.Bottom)};
        case Universe::Noel_New:
            return {{Color::Hex(0x2F5D8C), Color::Hex(0xA9D0EA)},
                    one("🧑🏽‍🎄", 0x3F9A52, Theme::White),
                    one("🤶🏽", 0xE04A3E),
                    one("🧑🏻‍🎄", 0x3F9A52, Theme::White)};
        default:
            return {{Color::Hex(0x2E9C92), Color::Hex(0xA9E6CF)},
                    HostOf("🤵🏽"),
                    HostOf("👩🏽‍🍳"),
                    HostOf("🤵🏻‍♀️")};
    }
}
}  // namespace

void UIDayScene::Set(const CurrencyData& newEarned, float newPart) {
    earned = newEarned;
    part = newPart;
    // Starts the clock of the scene again, from which the jump of the coins and the counting sum
    // are both taken.
    age.Begin();
}

std::string UIDayScene::Says() const {
    return MathExtension::Show(earned.Value);
}

void UIDayScene::Draw(Painter& painter) {
    // Moves the origin from the middle of the scene to 8 outside its corner, so that a box at 8, 8
    // begins exactly at the edge.
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    const auto world = static_cast<int>(World());
    // The room does not change from frame to frame, so it is kept as a picture. The world is part
    // of the name, or another world would show the old room. The heap and the sum move and are
    // drawn outside it.
    painter.Cached("what the day has brought " + std::to_string(world), 0, {8, 8, 944, 712},
                   [&] { DrawRoom(painter); });
    DrawHeap(painter);
    // The sum counts up.
    const std::string amount = MathExtension::Show(earned.Value * static_cast<double>(age.Part(0.2f, 0.6f)));
    const Sprite* coin = ResourceManager::LoadSprite("Currency", Utils::GetCurrency(earned.Type));
    const TextStyle style{.Size = 138};
    // Measured with the full sum, not the one still counting, so the plate keeps its width. A text
    // 400 wide gives a plate of 638 that starts at 161; the 238 holds the coin and the margins,
    // and 900 is the most.
    const float wide = std::min(Painter::Measure(Says(), style).x + 238, 900.f), left = 480 - wide / 2;
    painter.Fill({480, 702}, Theme::MediumShadow(Shape::Box({wide, 172}, 60, Color::Hex(0x7F4526))));
    painter.Fill(
        {480, 691},
        Shape::Box({wide, 166}, 58, Theme::Chosen.Top, Theme::Chosen.Bottom).WithBorder(7, Theme::White));
    coin->Draw(painter, {left + 107, 690}, 122);
    // Once the plate has reached 900, a longer sum has to shrink into the 662 that remain.
    Theme::WriteFitted(painter, amount, {left + wide - 48, 690}, {.Size = 138, .Across = Align::Right},
                       wide - 238);
}

void UIDayScene::DrawRoom(Painter& painter) const {
    Pen pen(painter);
    Painter::Window inside(painter, {8, 8, 944, 712});
    const Crew crew = CrewOf(World());
    pen.Box(8, 8, 944, 712, crew.Sky, 48);
    DrawRays(pen, {480, 360}, 800);
    pen.Glow(480, 330, 390, Color::Hex(0xFFF3B0), 0.85f);
    DrawGarland(pen);
    const std::array cheering{Vec2{-62, -156}, Vec2{62, -156}};
    for (auto [host, x] : {std::pair{crew.Cook, 142.f}, {crew.Waitress, 818.f}}) {
        host.Hands = cheering;
        DrawHost(painter, host, {x, 610}, 1.62f);
    }
    ::Host waiter = crew.Waiter;
    waiter.Hands = {Vec2{-142, -10}, Vec2{142, -10}};
    DrawHost(painter, waiter, {480, 606}, 2.45f);
    // Drawn after the three figures, so that it stands in front of them; the tray follows and lies
    // on top.
    DrawWorktop(pen, 560, 720);
    // A tray.
    pen.Box(126, 556, 708, 24, Color::Hex(0x8C99A3), 12);
    pen.Box(126, 550, 708, 20, {Theme::White, Color::Hex(0xC4CED6)}, 10);
    for (const auto& [x, y, size] :
         {std::tuple{238.f, 384.f, 70.f}, {720.f, 372.f, 84.f}, {62.f, 250.f, 52.f}, {890.f, 236.f, 60.f}})
        pen.Glyph("✨", x, y, size);
}

// The longer the player was away, the higher the heap. From the upper row down.
std::vector<HeapCoin> UIDayScene::Heap() const {
    struct Row {
        int Coins;
        float Y, Size;
    };
    constexpr std::array<Row, 4> rows{{{7, 514, 110}, {6, 470, 106}, {5, 426, 102}, {3, 392, 98}}};
    // At least one row lies there, however short the absence. Half of the longest time gives 3
    // rows, which is 7 + 6 + 5 = 18 coins.
    const int high = part > 2 / 3.f ? 4 : part > 1 / 3.f ? 3 : part > 0.1f ? 2 : 1;
    std::vector<HeapCoin> heap;
    // Upper rows come first in the list, so the rows below are painted over them.
    for (int row = high; row-- > 0;) {
        const auto& [coins, y, size] = rows[static_cast<size_t>(row)];
        // Each row is centred on 480: seven coins stand from 204 to 756. The small shifts and
        // turns come from the index and not from chance, so each call gives the same heap and the
        // flight can begin where the drawn coins lie.
        for (int i = 0; i < coins; i++)
            heap.push_back({{480 + (static_cast<float>(i) - static_cast<float>(coins - 1) / 2) * 92,
                             y + static_cast<float>(i * 7 % 3) * 3},
                            size,
                            static_cast<float>(i * 37 % 30 - 15),
                            row});
    }
    return heap;
}

void UIDayScene::DrawHeap(Painter& painter) const {
    const Sprite* sprite = ResourceManager::LoadSprite("Currency", Utils::GetCurrency(earned.Type));
    for (const HeapCoin& coin : Heap()) {
        // Coins land one row after the other, and jump once.
        const float jump = 20 * std::sin(Pi * age.Part(0.08f * static_cast<float>(coin.Row), 0.3f));
        Painter::Scope turned(painter, coin.At - Vec2{0, jump}, {1, 1}, coin.Turn);
        sprite->Draw(painter, {}, coin.Size);
    }
    // The waiter's hands hold the tray.
    for (const float x : {128.f, 832.f}) Pen(painter).Disc(x, 562, 27, SkinOf(CrewOf(World()).Waiter.Head));
}

// --- The heap flies to the purse.

namespace {
// Shared by the drawing and by FlyHeap, which waits by the same numbers; changing them in one
// place alone would part the coins from the purse's count.
constexpr float Drop = 0.35f, Flight = 0.5f, RowApart = 0.08f;

// Draws the heap on its way after the window has closed. It owns a copy of the coins, since it
// lives on a layer of its own, and its places are measured from the middle of the canvas.
class FlyingHeap : public Visual {
  public:
    FlyingHeap(std::vector<HeapCoin> coins, const Sprite* sprite, Vec2 corner, Vec2 purse, bool twice)
        : coins(std::move(coins)), sprite(sprite), corner(corner), purse(purse), twice(twice) {}
    void Draw(Painter& painter) override {
        // The second heap falls from 650 above to 150 above the first during Drop, and then both
        // fly together.
        if (twice) DrawRows(painter, {0, -150 - 500 * (1 - age.Part(0, Drop))});
        DrawRows(painter, {});
    }

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    // The upper ones first.
    void DrawRows(Painter& painter, Vec2 above) const {
        for (const HeapCoin& coin : coins) {
            // Row 3 starts at once and row 0 starts 0.24 later; with two heaps all of them wait
            // for the fall first.
            const float start = (twice ? Drop : 0) + RowApart * static_cast<float>(3 - coin.Row),
                        part = Eased(Ease::InOutSine, age.Part(start, Flight));
            // A coin that has arrived is no longer drawn, as the purse has it now.
            if (part >= 1) continue;
            // Part 0 is the place in the heap, part 1 the purse. On the way a coin shrinks to 0.6
            // of its size and makes half a turn.
            const Vec2 from = corner + coin.At + above;
            Painter::Scope turned(painter, from + (purse - from) * part, Vec2{1, 1} * (1 - 0.4f * part),
                                  coin.Turn + 180 * part);
            sprite->Draw(painter, {}, coin.Size);
        }
    }
    std::vector<HeapCoin> coins;
    const Sprite* sprite;
    Vec2 corner, purse;  // from the middle of the canvas
    bool twice;
    ShowTime age;
};
}  // namespace

// --- The window.

Request<UIOfflineReward> UIOfflineReward::Earned() {
    const DatasaveManager& save = *DataManager::Save;
    const GameConfig& config = DataManager::Live->GameConfig;
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    Request<UIOfflineReward> earned;
    // MaxTimeOffline is the least the cap can be; the stat can lift it higher. Time beyond the cap
    // is not paid: with a cap of 120, an absence of 200 minutes counts as 120.
    earned.Cap =
        std::max(config.SumTimeOfflineRw * Registry::Stats[Stat::OfflineTime], config.MaxTimeOffline);
    earned.Minutes = std::min(static_cast<float>(save.Time->TimeOut().TotalSeconds() / 60), earned.Cap);
    // The shortest absence that pays depends on the mode played last, while the test below looks
    // at the present one.
    float shortest = save.LastMode == GameMode::MiniGame ? config.TimeOfflineReward : config.WaitingTime;
    if (save.Mode != GameMode::MiniGame && earned.Minutes >= shortest)
        earned.Coins = level.BaseOffline +
                       Registry::Machines.AllCurrency() * level.IncreOffline * std::floor(earned.Minutes);
    return earned;
}

void UIOfflineReward::CheckOffline(MainGameScene& scene) {
    // A newcomer first learns how to renovate, in either layout of the screen.
    if (!Tutorials::S().IsComplete(Lesson::RenovateA) && !Tutorials::S().IsComplete(Lesson::RenovateB))
        return;
    if (UniverseSlot::IsAway() && DataManager::Save->Universe->IsWellcome)
        return;  // nobody has played there yet
    if (auto earned = Earned(); earned.Coins > 0) scene.Show<UIOfflineReward>(earned);
}

void UIOfflineReward::Init() {
    currency.Type = Utils::SetCurrency();
    txtTitle->SetTerm(DataManager::Save->Mode == GameMode::Normal ? "HI BOSS" : "Offline Earnings");
    barTime->SetPaint(Theme::Yellow);
    barTime->SetLabel(Words::Term("You were away"));
    // The callback may come after the window has closed, which Watched allows for.
    btnDouble->SellForAd("R_OfflineReward", {this, &UIOfflineReward::Watched});
    LookAgain({EventID::PurchaseRewardSuccess});
}

void UIOfflineReward::Show() {
    currency.Value = Asked.Coins;
    UIView::Show();
    // The new time and the coins belong together: if only the coins were kept, the same absence
    // could be paid again.
    Store::Batch both;
    DataManager::Save->Time->SetLastTimeOut();
    DataManager::Save->Time->Save();
    // Given on opening, so the coins do not depend on how the window is left.
    payout.Give(currency, "OfflineReward", "Free");
}

namespace {
// The equipment that makes the restaurant earn longer; not every world has any.
std::optional<int> EarnsLonger() {
    for (const auto& [id, piece] : DataManager::Base->ZoneUniverse.LevelMode().Equipment)
        if (piece.Stat == Stat::OfflineTime) return id;
    return {};
}
}  // namespace

void UIOfflineReward::Fill() {
    NoAdsButton->SetActive(DataManager::Save->Shop.CanBuy(PackageType::RemoveAllAds) &&
                           Tutorials::S().IsComplete(Lesson::StarterPack));
    // The lesson on the collection comes first, and Increase relies on a piece having been found.
    const bool longer = EarnsLonger() && Tutorials::S().IsComplete(Lesson::Collection);
    IncreaseButton->SetActive(longer);
    // Alone the bar fills its row.
    barTime->At.x = longer ? 310 : 480;
    barTime->Host().Size.x = longer ? 524 : 864;
    btnDouble->SetLabel(Words::Term("Claim double"));
    auto time = [](float minutes) { return MathExtension::ShowLength(TimeSpan::FromSeconds(minutes * 60)); };
    // The lower bound of 1 prevents a division by zero when the cap is 0.
    barTime->Set(Asked.Minutes / std::max(Asked.Cap, 1.f));
    barTime->SetText(Terms::Translate("{0} of {1}", {time(Asked.Minutes), time(Asked.Cap)}));
    scene->Set(currency, Asked.Minutes / std::max(Asked.Cap, 1.f));
}

// The ad's button is grey while the ad is still on its way.
void UIOfflineReward::OnFrame() {
    // Where reward ads are not shown, there is nothing to wait for and the button stays active.
    btnDouble->SetInteractable(!DataManager::Save->General.IsShowRewardAds() ||
                               AdsManager::S().IsRewardedAdReady());
}

void UIOfflineReward::Claim() {
    // Nothing is paid here; closing starts the flight of what Show has given.
    Hide();
}

void UIOfflineReward::NoAds() {
    MainGameScene::S()->Show<UIRemoveAllAdsPackage>();
}

void UIOfflineReward::Increase() {
    // Takes the value without a test, because Fill shows this button only when EarnsLonger has an
    // answer.
    MainGameScene::S()->Show<UIInforEquipment>({*EarnsLonger()});
}

void UIOfflineReward::Watched() {
    payout.Give(currency, "OfflineReward", "Ads");  // even if the window has closed
    // Set before Hide, which starts the flight that reads it. With the window closed there is no
    // heap to double, so the payout flies by itself.
    doubled = IsShow();
    IsShow() ? Hide() : payout.Fly();
}

void UIOfflineReward::Hide() {
    // A second call must not start a second flight.
    if (!IsShow()) return;
    const UIFixItem* purse = MainGameScene::S()->Fix->Slot(currency.Type);
    // The corner is taken while the window is still open, and shifted to count from the middle of
    // the canvas as FlyingHeap expects.
    const Vec2 corner = Vec2{Area().x, Area().y} - CanvasSize / 2;
    UIView::Hide();
    // Without a place for this currency on the screen there is no target for the heap, so the
    // payout uses its own way.
    if (!purse) return payout.Fly();
    AudioManager::Play("Expense_Coin");
    Routines::StartFor(this, FlyHeap(corner, CanvasPlace(purse->Host()) - CanvasSize / 2), Segment::Real);
}

// The purse counts it when the first coins are there.
Routine UIOfflineReward::FlyHeap(Vec2 corner, Vec2 purse) {
    // Read and cleared in one step, so the next opening does not begin with a doubled heap.
    const bool twice = std::exchange(doubled, false);
    ::Object* sky = MainGameScene::S()->NewLayer("won", Layer::Flying);
    sky->Add<FlyingHeap>(scene->Heap(),
                         ResourceManager::LoadSprite("Currency", Utils::GetCurrency(currency.Type)), corner,
                         purse, twice);
    RiseText(sky, {0, 0}, "+" + MathExtension::Show(currency.Value * (twice ? 2 : 1)));
    // The layer may vanish during the waits; the reference tells whether there is still something
    // to destroy.
    const Ref<::Object> flying = sky;
    // 0.5 for one heap and 0.85 for two: the moment at which the coins of the top row of a full
    // heap land.
    co_yield Seconds((twice ? Drop : 0) + Flight);
    payout.Release();
    // The lower rows need up to 0.24 more, and the rising text has to finish too.
    co_yield Seconds(0.8);
    if (flying) flying->Destroy();
}
