/*
 * Runs the chef's hat and the boosts, from the window where they are had to their effect on the
 * restaurant. The window only writes to the save and raises events. UIButtonHat ticks one
 * UIHatItem for the hat and one for each boost; these compare the time left in the save with what
 * they last saw, and add or remove their stats when it begins or ends. So effects need the button
 * and its tick, not the window. Notices of what has begun wait in a queue and are shown one after
 * another.
 */
#include "features/shop/boosts/ui_operation.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "art/hats.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "restaurant/floor/tap.h"
#include "restaurant/people/animation_human.h"
#include "save/datasave_manager.h"
#include "save/purse/boost_save.h"
#include "save/shop/shop_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

namespace {
constexpr int Special = 5;  // the last of a cycle

OperationSave& Saved() {
    return DataManager::Save->Operation;
}
bool Runs() {
    return Saved().TimeHat() > TimeSpan{};
}
bool Ready() {
    return Saved().ReadyHat();
}
OperationType HatOf(bool special) {
    return special ? OperationType::HatSpecial : OperationType::Hat;
}
std::string IconOf(OperationType type) {
    return "IconLineOperation/" + std::string(EnumName(type));
}
// Both the facts in the window and the effect of UICountDownHatItem come from this list, so what
// is told and what is done stay the same.
std::vector<StatData> StatsOfHat() {
    return {{Stat::CookingTime, Config().CookingTimeOperation},
            {Stat::WorkerSpeed, Config().SpeedWorkerOperation},
            {Stat::CustomerSpeed, Config().SpeedCustomerOperation}};
}
}  // namespace

// --- The window.

void UIProfitHatItem::Set(const StatData& stat) {
    const std::string glyph = stat.Stat == Stat::CookingTime   ? "🍳 "
                              : stat.Stat == Stat::WorkerSpeed ? "🏃 "
                                                               : "🚶 ";
    // The share becomes a percentage with at most two decimals: 0.125 is written as 12.5.
    Text::Set(glyph + Terms::Translate("Desc_Operation/" + std::string(EnumName(stat.Stat)),
                                       {Format("{0:0.##}", {stat.Value * 100})}));
}

void UIOperation::Init() {
    btnAds->SellForAd("R_OperationHat", {this, &UIOperation::ClickHat});
    LookAgain({evtClickHat, evtEndTimeHat, evtReadyHat});
    evtBuyBoost.AddListener({this, &UIOperation::BuyItemBoost});
}

void UIOperation::Fill() {
    const bool special = Saved().MilestoneHat == Special;
    const int minutes = Config().TimeHat;
    scene->Set(Runs()    ? UIHatScene::State::On
               : Ready() ? UIHatScene::State::Ready
                         : UIHatScene::State::Rests,
               Saved().MilestoneHat, 2 * minutes,
               Runs()    ? Terms::Translate("Everybody is quicker")
               : Ready() ? Terms::Translate("Everybody is quicker for {0} minutes",
                                            {special ? 2 * minutes : minutes})
                         : Terms::Translate("The hats are in the wash"));
    // These follow the order of StatsOfHat and are filled by its length, so another stat there
    // needs another line here.
    UIProfitHatItem* const lines[]{txtCookingTime, txtWorkerSpeed, txtCustomerSpeed};
    const std::vector<StatData> stats = StatsOfHat();
    for (size_t i = 0; i < stats.size(); i++) lines[i]->Set(stats[i]);
    txtTimeHat->Run(Runs() ? Saved().LastTime : DateTime{});
    // The wait is counted only while the hat rests. When it is over, Fill runs again and turns the
    // scene and the ad button to ready.
    txtTimeReady->Run(Runs() || Ready() ? DateTime{} : Saved().TimeReady, {this, &UIOperation::Fill});
    btnAds->SetActive(Ready());
    operationItems->Set({CurrencyType::BoosterX2, CurrencyType::BoosterX5, CurrencyType::JackPot});
    ShowFacts(false);
}

void UIOperation::OnShow() {
    scene->Begin();
}

void UIOperation::About() {
    ShowFacts(!scene->Facts);
}

void UIOperation::ShowFacts(bool on) {
    scene->Facts = on;
    for (UIProfitHatItem* line : {txtCookingTime.Get(), txtWorkerSpeed.Get(), txtCustomerSpeed.Get()})
        line->SetActive(on);
}

void UIOperation::ClickHat() {
    // This has to be read before AddTimeHat, after which the count stands for the next hat: the
    // sixth is taken at 5, and UICountDownHatItem::Begin then finds 0. With a TimeHat of 10 the
    // sixth gets 20 minutes, passed on as 1200.
    const bool special = Saved().MilestoneHat == Special;
    const int minutes = Config().TimeHat * (special ? 2 : 1);
    Saved().AddTimeHat(minutes * 60);
    evtClickHat.Raise();
    bought.clear();  // the hat alone is announced
    Hide();
    MainGameScene::S()->Show<UINotificationBoost>(
        {IconOf(HatOf(special)), Terms::Translate("Desc_Operation/Desc_Noti_Hat", {minutes})});
}

void UIOperation::BuyItemBoost(CurrencyType type) {
    // The event also comes from purchases made elsewhere, so only those made while this window is
    // open are kept for OnHide to announce.
    if (IsShow() && !std::ranges::count(bought, type)) bought.push_back(type);
}

void UIOperation::OnHide() {
    for (CurrencyType type : std::exchange(bought, {})) {
        const std::string name(EnumName(type));
        MainGameScene::S()->Show<UINotificationBoost>(
            {"Currency/" + name, Terms::Translate("Desc_Operation/" + name + "_Desc")});
    }
}

// --- What has just begun.

void UINotificationBoost::Show() {
    queue.push_back(Asked);
    // Only the first in the queue is shown at once. Later ones wait until OnHide takes the first
    // away and calls Display for the next, so the queue is not empty whenever Fill reads its
    // front.
    if (queue.size() == 1) Display();
}
void UINotificationBoost::Display() {
    UIView::Show();
    // If a notice was closed early, its timer would still run and hide the next one too soon.
    leaving.Kill();
    leaving = Routines::StartFor(this, Leave(), Segment::Real);
}
void UINotificationBoost::Fill() {
    const std::string& icon = queue.front().Icon;
    const size_t slash = icon.find('/');
    imgIcon->Set(icon.substr(0, slash), icon.substr(slash + 1));
    txtDesc->Set(queue.front().Text);
}
Routine UINotificationBoost::Leave() {
    co_yield Seconds(Config().TimeCountDownInfo);
    Hide();
}
void UINotificationBoost::OnHide() {
    queue.pop_front();
    if (!queue.empty()) Display();
}

// --- What runs.

void UIHatItem::Tick() {
    // Work is done only when running and `on` differ, so stats are added once and removed once,
    // however often this is called, and more time bought meanwhile changes nothing. As `on` starts
    // false, a boost still running in the save takes effect at the first tick.
    if (on == (Left() > TimeSpan{})) return;
    on = !on;
    for (const StatData& stat : stats)
        on ? PostEvent<EventID::AddStat>(stat) : PostEvent<EventID::RemoveStat>(stat);
    on ? Begin() : End();
}
std::string UIHatItem::Time() const {
    return on ? ResourceManager::LoadSprite(IconOf(Id))->Glyph + " " + MathExtension::ShowLeft(Left()) : "";
}

UICountDownHatItem::UICountDownHatItem() : UIHatItem(OperationType::Hat, StatsOfHat()) {
    PersonVisual::CrewHat = nullptr;  // of the restaurant before
}
TimeSpan UICountDownHatItem::Left() const {
    return Saved().TimeHat();
}
void UICountDownHatItem::Begin() {
    const bool special = Saved().MilestoneHat == 0;
    Id = HatOf(special);
    PersonVisual::CrewHat = special ? &DrawTopHat : &DrawCap;
}
void UICountDownHatItem::End() {
    PersonVisual::CrewHat = nullptr;
    Saved().SetLastOpenTime(Config().TimeReadyHat);  // the hat has to rest
    Saved().Save();
    // Raised last, since an open window fills itself again on this event and has to find the rest
    // already in the save.
    evtEndTimeHat.Raise();
}

// A boost's number is that of its row in the boost table.
UIBoostHatItem::UIBoostHatItem(OperationType boost)
    : UIHatItem(boost,
                {{Stat::FoodProfit,
                  static_cast<float>(DataManager::Base->Boost.List[static_cast<size_t>(boost)].Value)}}) {}
TimeSpan UIBoostHatItem::Left() const {
    return DataManager::Save->Shop.Boosts[static_cast<int>(Id)].TimeBoost();
}

// --- On the main screen.

UIButtonHat::UIButtonHat()
    : UIButton({.Icon = IconOf(OperationType::Hat),
                .Rank = 1,
                .Paint = Theme::Orange,
                .Lesson = Lesson::Hats,
                .Condition = &FirstStationOpen,  // before that there is nothing to boost
                .Open = [] { MainGameScene::S()->Show<UIOperation>(); }}) {}

void UIButtonHat::OnCreate() {
    UIButton::OnCreate();
    items.push_back(std::make_unique<UICountDownHatItem>());
    for (OperationType boost : {OperationType::BoostX2, OperationType::BoostX5})
        items.push_back(std::make_unique<UIBoostHatItem>(boost));
    RegisterListener<EventID::StartGameSuccess>({this, &UIButtonHat::Begin});
    fold = ::Object::New("times", &Host());
    fold->Place = {0, 66};
    fold->Size = {150, 56};
    Tap::On(*fold, {this, &UIButtonHat::ActiveProfitTime});
}

void UIButtonHat::Begin() {
    Tutorials::S().Mark(Lesson::Hats);
    tick.RegisterTick();
}

void UIButtonHat::Tick() {
    for (const auto& item : items) item->Tick();
    // exchange stores the new answer and returns the old one, so the event is raised only when
    // false turns to true, which includes a first tick with a hat ready. The items tick before,
    // because the end of a hat sets its rest.
    if (!std::exchange(ready, Ready()) && ready) evtReadyHat.Raise();
}

std::vector<std::string> UIButtonHat::Times() const {
    std::vector<std::string> times;
    for (const auto& item : items)
        if (const std::string time = item->Time(); !time.empty()) times.push_back(time);
    return times;
}

void UIButtonHat::Look() {
    UIButton::Look();
    const std::vector<std::string> times = Times();
    // Each time is shown for three seconds: at 7 s the turn is 2, which with two times is the
    // first again.
    const auto turn = static_cast<size_t>(Time::Real() / 3);
    SetLabel(times.empty() ? "" : times[turn % times.size()]);
    fold->SetActive(!times.empty());
}

void UIButtonHat::Draw(Painter& painter) {
    UIButton::Draw(painter);
    if (!unfolded) return;
    const TextStyle style{.Size = Theme::SmallestText, .Ink = Theme::White};
    const std::vector<std::string> times = Times();
    // The plates are 48 apart and centred on the button: three of them lie at -48, 0 and 48.
    float y = -24 * (static_cast<float>(times.size()) - 1);
    for (const std::string& time : times) {
        const float wide = Painter::Measure(time, style).x + 32;
        painter.Fill({74 + wide / 2, y}, Theme::SmallShadow(Shape::Box({wide, 42}, 21, Theme::Ink)));
        painter.Write(time, {74 + wide / 2, y}, style);
        y += 48;
    }
}

UINotiOperation::UINotiOperation() : UINoti(&Ready, {evtClickHat, evtReadyHat}) {}
