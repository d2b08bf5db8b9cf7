/*
 * Runs a timed bonus on one stat, paid for with ads. A tap leads to Booster, which adds time to
 * the save and starts the tick; the tick shows the time left and takes the bonus off when it is
 * over. `value` is what the next bonus would be and `stat` what has been added, and the two are
 * kept apart so that exactly the added amount is removed. UIBoost adds a pulse that draws the eye
 * while an ad is ready.
 */
#include "progress/ui_multiplier.h"

#include <algorithm>

#include "app/hud/ui_main_game.h"
#include "app/screens/ui_toast.h"
#include "app/services/ads_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/screen/terms.h"
#include "platform/screen/widgets.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/purse/boost_save.h"
#include "tables/config.h"

namespace {
MultiplierSave& Boost() {
    return *DataManager::Save->Multiplier;
}
}  // namespace

UIMultiplier::UIMultiplier(std::string_view config, ::Stat stat)
    : UIButton({.Icon = "📺",
                .Side = HudSide::Left,
                .Rank = 2,
                .Paint = Theme::Green,
                .Lesson = Lesson::Boost,
                .Hands = {Lesson::Boost},
                .Says = "Use Booster to double your profit!",
                .Teach = [] { return Registry::Machines.CheckTutBooster(); }}),
      config(config),
      raised(stat) {}

bool UIMultiplier::IsMine() const {
    // Any setting but 1 counts as 0, so one of the two buttons remains and the other withdraws.
    const bool other = DataManager::Save->RemoteConfig.MultiplierConfigValue() == "1";
    return config == (other ? "1" : "0");
}

void UIMultiplier::OnCreate() {
    // Leaves before the listeners are registered, so the withdrawn button adds no bonus of its
    // own.
    if (!IsMine()) return Withdraw();
    UIButton::OnCreate();
    RegisterListener<EventID::ChangeStat>({this, &UIMultiplier::OnChangeStat});
    RegisterListener<EventID::StartGameSuccess>({this, &UIMultiplier::OnStartGameSuccess});
}

void UIMultiplier::OnStartGameSuccess() {
    // The value must be known before InitTime adds it. Time may be left from an earlier session,
    // and then the bonus starts at once.
    SetValue();
    if (Fill() > 0) InitTime();
}

void UIMultiplier::OnClick() {
    if (took.Just() || given.Just(0.8)) return;
    // Settled before EndHand, so whatever that does to the lesson cannot change this tap.
    bool free = Tutorials::S().Check(Lesson::Boost, 1);
    if (free) given.Now();  // a player who taps once more does not ask for an ad
    EndHand();
    PostEvent<EventID::HideLeanUI>();
    if (free) return Booster();
    // With 30 minutes for an ad and at most 4 of them, room is 5400 seconds: above 90 minutes
    // left, another 30 would pass the limit of 120.
    const int room = Config().TimeBooster * (Config().MaxBooster - 1) * 60;  // for one more ad, in seconds
    if (Boost().TimeBoost().TotalSeconds() > room) return Toast("The television is full");
    AdsManager::S().ShowRewardedAd({this, &UIMultiplier::Booster}, "R_Booster");
}

// Reached at once during the lesson and otherwise after the ad. TimeBooster is in minutes, the
// save takes seconds.
void UIMultiplier::Booster() {
    took.Now();
    Boost().AddBoostTime(Config().TimeBooster * 60);
    InitTime();
}

// --- The bonus.

void UIMultiplier::SetValue() {
    value = Registry::Stats[Stat::BoostMultiplier] * static_cast<float>(Config().ValueBooster);
    // While the bonus runs, the label belongs to the time left.
    if (!tick.IsRuning()) SetLabel(Format("x{0:0.##}", {value}));
}

void UIMultiplier::OnChangeStat(Stat changed) {
    if (changed != Stat::BoostMultiplier) return;
    SetValue();
    if (!tick.IsRuning()) return;
    // A running bonus changes its size by coming off with the old amount and going on with the
    // new.
    RemoveStat();
    AddStat();
}

void UIMultiplier::InitTime() {
    // More time for a running bonus must not add the stat a second time.
    if (tick.IsRuning()) return;
    AddStat();
    tick.RegisterTick();
}

void UIMultiplier::Tick() {
    TimeSpan left = Boost().TimeBoost();
    if (left > TimeSpan{}) return SetLabel(MathExtension::ShowTime(left));
    // The tick stops before SetValue, which writes the label only when nothing runs.
    tick.RemoveTick();
    RemoveStat();
    Boost().Save();
    SetValue();
}

void UIMultiplier::AddStat() {
    stat = value;
    PostEvent<EventID::AddStat>(StatData{raised, stat});
}

void UIMultiplier::RemoveStat() {
    // Setting it to zero while sending makes a second call harmless.
    if (stat != 0) PostEvent<EventID::RemoveStat>(StatData{raised, std::exchange(stat, 0.f)});
}

// --- The look.

float UIMultiplier::Fill() const {
    auto most = static_cast<float>(Config().TimeBooster * Config().MaxBooster * 60);
    return std::clamp(static_cast<float>(Boost().TimeBoost().TotalSeconds()) / most, 0.f, 1.f);
}

void UIMultiplier::Draw(Painter& painter) {
    UIButton::Draw(painter);
    if (!tick.IsRuning()) return;
    Theme::FillBar(painter, {0, Foot() - 8}, {96, 16}, Fill(), Theme::Green, Theme::Ink);
}
float UIMultiplier::Foot() const {
    // Makes room for the bar below the button while it is drawn.
    return UIButton::Foot() + (tick.IsRuning() ? 22 : 0);
}

// --- How the button calls.

void UIBoost::OnStartGameSuccess() {
    UIMultiplier::OnStartGameSuccess();
    Routines::StartFor(this, Cue(), Segment::Real);
}

// Waits out the pause, then looks once a second for a good moment. The pulse loops without end, so
// Kill has to stop it, either when the time is up or as soon as a condition fails.
Routine UIBoost::Cue() {
    while (true) {
        co_yield Seconds(Config().TimeCoolDownBoostVFX);
        while (!CanCue()) co_yield Seconds(1);
        Tweens::Scale(&Host(), Host().Scale * 1.12f, 0.4f).Ease(Ease::InOutSine).Loops(-1, true).RealTime();
        const double ends = Time::Real() + Config().TimeExsitBoostVFX;
        while (CanCue() && Time::Real() < ends) co_yield Seconds(0.2);
        Tweens::Kill(&Host());
    }
}

bool UIBoost::CanCue() const {
    return !Runs() && !UIMainGame::S()->Calls() && DataManager::Save->General.IsShowRewardAds() &&
           AdsManager::S().IsRewardedAdReady() && Tutorials::S().IsComplete(Lesson::Boost);
}
