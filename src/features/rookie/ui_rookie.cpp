/*
 * Shows the rookie week, its missions and the gifts for their points, and pays both out. The
 * window keeps one active day; a tapped tab changes it, and Changed() rebuilds the gift track, the
 * tabs and that day's mission rows from the save. A claim or gift is first marked in the save and
 * paid within one batch, and only then shown to the player. After that evtReceivedMissionRookie is
 * raised, so that the marks on the tabs and on the main screen's button look again. Days count
 * from 0 throughout.
 */
#include "features/rookie/ui_rookie.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/feature_controller.h"
#include "art/pen.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/positions.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/purse/boost_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

namespace {
using enum RookieMissionType;

RookieSave& Saved() {
    return DataManager::Save->Rookie;
}
// The saved day may run past the week, so it is held to 0 up to Missions::Days - 1: with seven
// days a saved 9 gives 6. The lock tests compare with the raw Saved().Day instead.
int Today() {
    return std::clamp(Saved().Day, 0, Missions::Days - 1);
}
// Expects a type that is in the table. The rows built in Changed() take their types from its keys,
// so Find has something to point at.
const RookieMissionEntity& MissionOf(const MissionRow& row) {
    return *DataManager::Base->RookieMission.Dictionary.Find(row.Type);
}
const char* GlyphOf(RookieMissionType type) {
    switch (type) {
        case Checkin:
            return "🗓️";
        case CompleteLevelInZone:
        case CompleteZone:
            return "🗺️";
        case OpenGoldenChest:
        case OpenSeasonChest:
            return "🎁";
        case Ads:
            return "🎬";
        case Customer:
            return "😋";
        case Upgrade:
            return "🛠️";
        case Diamond:
            return "💎";
        default:
            return "🍳";
    }
}
}  // namespace

// --- Days.

void UITabRookie::Set(const int& newDay) {
    day = newDay;
    // The mark reads Day() from this tab, so day has to be stored before it is asked.
    Host().Get<UINotiTabRookie>()->UpdateNoti();
}

std::string UITabRookie::Says() const {
    return Terms::Translate("D{0}", {day + 1});
}

void UITabRookie::OnClick() {
    Above<UIRookie>()->Active(day);
}

void UITabRookie::Draw(Painter& painter) {
    // With a saved Day of 2, tabs 0 to 2 are open and 3 to 6 are locked. Where both apply, the
    // colours of the chosen tab win over those of a locked one.
    const bool on = day == Above<UIRookie>()->Active(), locked = day > Saved().Day;
    // A fixed tilt for each day, so a sheet hangs the same way at every redraw. It is indexed by
    // day, which must therefore stay below Missions::Days.
    constexpr float tilt[Missions::Days]{-2, 2, 0, -2, 2, -1, 2};
    Painter::Scope sheet(painter, {0, 6}, on ? Vec2{1.1f, 1.1f} : Vec2{1, 1}, tilt[day]);
    Pen pen(painter);
    const Color head = on ? Theme::Orange.Bottom : locked ? Theme::Grey.Bottom : Color::Hex(0x35CBC6);
    // This box ends at 64 and the one drawn over it at 58, so six units of the darker colour
    // remain visible as an edge.
    pen.Box(-58, -52, 116, 116, on ? Theme::Orange.Lip : Darker(head, 0.1f), 20);
    pen.Box(-58, -56, 116, 114,
            on       ? Gradient{Theme::Chosen.Top, Theme::Chosen.Bottom}
            : locked ? Gradient{Color::Hex(0xEDE4D6), Color::Hex(0xD9CDBB)}
                     : Gradient{Theme::White, Color::Hex(0xEAF8F5)},
            20);
    pen.Box(-58, -56, 116, 36, head, 18);
    for (float ring : {-28.f, 28.f}) pen.Box(ring - 7, -68, 14, 32, Color::Hex(0xE9B36A), 6);
    painter.Write(Says(), {0, locked ? 8.f : 18.f},
                  {.Size = locked ? 38.f : 48.f, .Ink = locked ? Theme::SoftInk : Theme::Ink});
    if (locked) painter.Glyph("🔒", {34, 40}, 42);
}

UINotiTabRookie::UINotiTabRookie() : UINoti({}, {EventID::TrackingRookie, evtReceivedMissionRookie}) {}
bool UINotiTabRookie::HasNoti() {
    const int day = Host().Get<UITabRookie>()->Day();
    // The day is compared first, so a locked day shows no mark and Waits() is not asked about it.
    return day <= Saved().Day && Missions::Waits(day);
}

Panel* UIDaysRookie::NewCell(Object* host) {
    Panel* day = Rows::NewCell(host);
    // Tab and mark must share one host, because each finds the other through Host().Get.
    host->Add<UINotiTabRookie>();
    return day;
}

void UIDaysRookie::Draw(Painter& painter) {
    // The line stops 6 short of both ends: a width of 300 gives -144 to 144.
    const float end = Host().Size.x / 2 - 6;
    Pen(painter).Line(-end, -52, end, -52, 7, Color::Hex(0xB98A66));
}

// --- A mission.

void UIItemRookie::Set(const MissionRow& newRow) {
    row = newRow;
    const bool received = Missions::Received(MissionOf(row), row.Day),
               complete = Missions::Of(MissionOf(row), row.Day).Complete();
    // A finished mission can be claimed, an unfinished one offers the way to it, and a received
    // one shows neither button.
    btnClaim->SetActive(complete && !received);
    btnInProgress->SetActive(!complete && !received);
}

MissionSlip UIItemRookie::Slip() const {
    const RookieMissionEntity& mission = MissionOf(row);
    const MissionProgress progress = Missions::Of(mission, row.Day);
    return {.Icon = GlyphOf(row.Type),
            .Text = Missions::Text(mission, row.Day),
            .Current = progress.Current,
            .Target = progress.Target,
            .Pays = {{"⭐", std::to_string(mission.Point[static_cast<size_t>(row.Day)])},
                     {"💎", "+" + std::to_string(Missions::Diamonds(mission, row.Day))}},
            .Paid = Missions::Received(mission, row.Day)};
}

void UIItemRookie::Claim() {
    // Any value but "c" pays once straight away. With "c" a window asks first and answers through
    // the callback with 1 or 3.
    if (RookieSave::Ab_7_Days_Value() != "c") return RewardReceive(row, 1);
    // Meanwhile the rows may change places.
    const Callback<int> pay(this, [this, claimed = row](int times) { RewardReceive(claimed, times); });
    // The window gets the plain amount; RewardReceive() does the multiplying.
    MainGameScene::S()->Show<UIRookieClaimReward>({Missions::Diamonds(MissionOf(row), row.Day), pay});
}

// Pays a mission once, however often this is asked.
void UIItemRookie::RewardReceive(MissionRow claimed, int times) {
    const RookieMissionEntity& mission = MissionOf(claimed);
    const int day = claimed.Day;
    // Only the diamonds are multiplied: 5 of them with times at 3 become 15, while the points that
    // fly further down stay as they are.
    const CurrencyData diamonds{CurrencyType::Diamond,
                                static_cast<double>(Missions::Diamonds(mission, day) * times)};
    {
        // One batch spans the mark that the mission is paid and the payment itself. It closes
        // before the flying and the event.
        Store::Batch both;
        // Receive() has to succeed before anything is given, so an unfinished or already received
        // mission ends here without pay.
        if (!Missions::Of(mission, day).Complete() || !Saved().Receive(mission, day)) return;
        Saved().Save();
        Loot::Give({diamonds}, times == 1 ? "Rookie" : "Ads_Rookie", std::to_string(getIndex()));
    }
    UIFixMain& sky = *MainGameScene::S()->Fix;
    sky.Fly(diamonds, {.Start = &btnClaim->Host()});
    evtReceivedMissionRookie.Raise(day);
    auto* view = Above<UIRookie>();
    // The diamonds and the event need no window, but the points fly to its gift track, so the rest
    // is left out when there is none.
    if (!view) return;
    sky.Fly(mission.Point[static_cast<size_t>(day)], "Rookie",
            {.Start = &Host(), .End = &view->rewards->PosPoint()});
    view->Changed();
}

// Leads to where it can be done.
void UIItemRookie::InProgress() {
    MainGameScene* scene = MainGameScene::S();
    // Gives true when the lesson is done; otherwise it tells the player what to unlock, and the
    // caller opens nothing.
    auto open = [](int lesson, const char* otherwise) {
        if (Tutorials::S().IsComplete(lesson)) return true;
        Toast(otherwise);
        return false;
    };
    switch (row.Type) {
        case OpenSeasonChest:
            if (open(Lesson::UseRecruit, "Please unlock recruiting season"))
                scene->Show<UIShop>({ShopStatus::RecruitmentSeason});
            return;
        case Upgrade:
            scene->Show<UIUpgrades>();
            return;
        case UpgradeEquipment:
            if (open(Lesson::Collection, "Please unlock Collection")) scene->Show<UICollection>();
            return;
        case OpenGoldenChest:
        case HaveRareEquipment:
        case HaveEpicEquipment:
        case Diamond:
            if (open(Lesson::Shop, "Please unlock Shop")) scene->Show<UIShop>({ShopStatus::Chest});
            return;
        case Ads:
            if (Tutorials::S().IsComplete(Lesson::Hats) && DataManager::Save->Operation.ReadyHat()) {
                scene->Show<UIOperation>();
                return;
            }
            [[fallthrough]];  // while the hats rest, the main screen has other videos
        default:              // comes by playing
            Above<UIRookie>()->Hide();
    }
}

// --- The window.

void UIRookie::Init() {
    txtTime->Phrase = "Time end:";
    rewards->OnGift = {this, &UIRookie::OnGift};
    // Progress redraws through Changed() rather than Fill(), so the countdown is not started anew
    // each time.
    LookAgain({EventID::TrackingRookie}, {this, &UIRookie::Changed});
}

void UIRookie::Show() {
    // CheckDay() comes first so that Today() reads the day as it is now. The active day starts at
    // -1 and must be set before the mission rows are built.
    Saved().CheckDay();
    active = Today();
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
}

void UIRookie::Active(int day) {
    if (day > Saved().Day) Saved().CheckDay();  // it may have turned since
    if (day > Saved().Day) {
        // A day opens that many days after OpenTime, counted in UTC: day 3 opens three days later
        // and is shown to the player as 4. The active day stays unchanged.
        const TimeSpan left = Saved().OpenTime.AddDays(day) - DateTimeStatic::UtcNow();
        return MainGameScene::S()->Toast->Show(
            Terms::Translate("Come back on monday", {day + 1, MathExtension::ShowLength(left)}));
    }
    active = day;
    Fill();
    dsv->SetOffset(0);
}

void UIRookie::Fill() {
    // The window closes itself when the week is over, here if LastTime has been reached and
    // otherwise when the countdown ends.
    if (Saved().LastTime <= DateTimeStatic::UtcNow()) return Hide();
    txtTime->Run(Saved().LastTime, {this, &UIRookie::Hide});
    Changed();
}

void UIRookie::Changed() {
    std::vector<PassGift> gifts;
    const auto& rows = DataManager::Base->RookieReward.List;
    for (int i = 0; i < static_cast<int>(rows.size()); i++) {
        const RookieRewardEntity& row = rows[static_cast<size_t>(i)];
        // A gift is known by its place in the table: Rewarded holds these indexes and OnGift()
        // receives the same number. Moving rows in the table would change which gifts count as
        // taken.
        gifts.push_back({row.Point, row.Rewards.front(), std::ranges::count(Saved().Rewarded, i) > 0});
    }
    rewards->Set(Saved().Point, std::move(gifts));
    Follow(*tabs, Positions(Missions::Days));

    std::vector<MissionRow> missions;
    for (const auto& [type, mission] : DataManager::Base->RookieMission.Dictionary)
        if (Missions::Offered(mission, active)) missions.push_back({type, active});
    // What can be claimed, then what is still to do.
    std::ranges::stable_sort(missions, {}, [](const MissionRow& row) {
        const RookieMissionEntity& mission = MissionOf(row);
        // False sorts before true, so claimable missions give (false, false), open ones (false,
        // true), and received ones follow. The stable sort keeps the dictionary's order within a
        // group.
        return std::pair(Missions::Received(mission, row.Day), !Missions::Of(mission, row.Day).Complete());
    });
    Follow(*dsv, std::move(missions));
}

// A gift already taken does nothing, one that still lacks points shows what it holds, and
// otherwise it is paid.
void UIRookie::OnGift(int gift) {
    const RookieRewardEntity& row = DataManager::Base->RookieReward.List[static_cast<size_t>(gift)];
    if (std::ranges::count(Saved().Rewarded, gift)) return;
    if (Saved().Point < row.Point) return ShowInfoEntityReward(row.Rewards.front());
    std::vector<Given> given;
    {
        Store::Batch both;
        // The gift is marked before it is granted, which makes the test on Rewarded above stop a
        // second payment.
        Saved().Reward(gift);
        Saved().Save();
        given = Granting::Give(Utils::Extract(row.Rewards), "Rookie", "Reward" + std::to_string(gift));
    }
    Changed();
    evtReceivedMissionRookie.Raise(active);
    MainGameScene::S()->Show<UILootOpen>({std::move(given)});
}

// --- Three times as much.

void UIRookieClaimReward::Init() {
    btnWatch->SellForAd("R_SevenDaysWatchAd", Callback<>(this, [this] { Pay(3); }));
}
void UIRookieClaimReward::Fill() {
    amountTxt->Set(Format("X{0}", {Asked.Diamonds}));
}
void UIRookieClaimReward::Claim() {
    Pay(1);
}
void UIRookieClaimReward::Pay(int times) {
    // The callback is moved out of the request before hiding, so the call below works on a local
    // one whatever happens to Asked meanwhile.
    Callback<int> pay = std::exchange(Asked.Pay, {});
    Hide();
    pay(times);
}

// --- On the main screen.

UIButtonRookie::UIButtonRookie()
    : UIButton(
          {.Icon = "🎒",
           .Side = HudSide::Left,
           .Rank = 4,
           .Paint = Theme::Blue,
           .Modes = {GameMode::Normal},
           .Lesson = Lesson::Rookie,
           .Condition = [] { return FeatureController::Shows("SevenDays"); },
           .Left = [] { return Saved().IsOpen ? Saved().LastTime - DateTimeStatic::UtcNow() : TimeSpan{}; },
           .Open = [] { MainGameScene::S()->Show<UIRookie>(); }}) {}

void UIButtonRookie::OnCreate() {
    UIButton::OnCreate();
    Tutorials::S().RegisterComplete(Lesson::Rookie, {this, &UIButtonRookie::Open});
}

void UIButtonRookie::Open() {
    // The week must be open in the save before the window shows, because Fill() hides it once
    // LastTime has passed. The icon's effect is asked for after the window, so it waits for the
    // scene to clear again.
    Saved().Open();
    MainGameScene::S()->WhenClear(Callback<>(this, [this] {
        MainGameScene::S()->Show<UIRookie>();
        MainGameScene::S()->WhenClear({this, &UIButtonRookie::ShowTrainIconFx});
    }));
}

void UIButtonRookie::ShowTrainIconFx() {
    if (Host().ActiveInScene()) UIMainGame::ShowTrainIconFx(Line().Icon, Pos());
}

UINotiButtonRookie::UINotiButtonRookie()
    : UINoti(
          [] {
              if (!Saved().Enable()) return false;
              // Earlier days can still hold unclaimed missions, so with a saved Day of 2 the days
              // 0, 1 and 2 are asked. The gifts are looked at only when none of these waits.
              for (int day = 0; day <= Today(); day++)
                  if (Missions::Waits(day)) return true;
              return Missions::GiftWaits();
          },
          {EventID::TrackingRookie, EventID::StartGameSuccess, evtReceivedMissionRookie}) {}
