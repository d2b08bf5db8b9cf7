/*
 * Runs a station from offer to purchase to upgrades. Set joins the table row with the save and
 * replays the stored levels, so spots and profit are worked out anew rather than stored. Live
 * actions take the same Unlock and Upgrade paths with force off, which adds saving, effects, tips
 * and events. Opening a station raises evtOpenDish, on which the others check whether they can now
 * be offered.
 */
#include "restaurant/stations/machines.h"

#include "app/services/audio_manager.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "core/utils.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/clips.h"
#include "platform/world/time.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/stations/station_visual.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"
#include "tables/zone_table.h"

namespace {
double PointsOf(EventType event) {
    const GameConfig& config = DataManager::Live->GameConfig;
    return event == EventType::HelloSummer ? config.ValueUpgradePointHelloSummer
           : event == EventType::Easter    ? config.ValueUpgradePointEaster
                                           : config.ValueUpgradePoint;
}
}  // namespace

// May run before the station is created: one in an area that is still closed takes part in the day's
// beginning.
void Machines::Build() {
    // Both Set and OnCreate call this, in either order; a filled unlock pointer marks the work as
    // done.
    if (unlock) return;
    player = Host().Add<ClipPlayer>("Machine");
    Host().Add<StationVisual>(*this);
    Button("btnLocked")->SetActive(true);  // below the others
    unlock = Button("btnUnlock");
    upgrade = Button("btnUpgrade");
}

void Machines::OnCreate() {
    Build();
    evtOpenDish.AddListener({this, &Machines::OnOpenDish});
    RegisterListener<EventID::AniMachine>({this, &Machines::AnimationBounce});
}

Object* Machines::Button(const std::string& name) {
    Object* button = Object::New(name, &Host(), false);
    button->Place = {0, 0.85f};
    button->Size = {190, 170};
    Tap::On(*button, {this, &Machines::OnClick});
    return button;
}

void Machines::Set() {
    Build();
    Data.Init();
    save = &DataManager::Save->Machine->Get(Data.Dish.Id);
    for (PositionCook* cook : Cooks) cook->Set(this);
    // Offer goes before InitSave: it may switch the unlock button on even for a station already
    // owned, and Unlock(true) then switches it off.
    Offer();
    InitSave();
    // Only the station of the restaurant's first dish registers the lessons.
    if (Data.Dish.Id != PositionManager::S()->Dish().front()) return;
    auto& lessons = Tutorials::S();
    lessons.RegisterInit(Lesson::OpenStation,
                         Callback<>(this, [] {}));  // the hand comes with the first guest
    lessons.RegisterNext(Lesson::OpenStation, 1, {this, &Machines::TeachUnlock});
    lessons.RegisterInit(Lesson::RaiseStation, {this, &Machines::TeachUpgrade});
    lessons.Init(Lesson::OpenStation);
}

void Machines::InitSave() {
    if (save->IsOpen) Unlock(true);
    // A stored level of 3 means three forced upgrades, which raise Data but leave save->Level
    // alone, so the loop's limit stays put. Unlock has opened the first spot by then; milestones
    // open further ones.
    for (int level = 0; level < save->Level; level++) Upgrade(true);
}

void Machines::TeachUnlock() {
    Tutorials::S().UI().ShowHand({.Parent = unlock, .Lift = {&Host()}});
    Tutorials::S().UI().ShowText(Terms::Translate("Your first guests are hungry!"), &Host());
}

void Machines::TeachUpgrade() {
    Tutorials::S().UI().ShowHand({.Parent = upgrade, .Lift = {&Host()}});
    Tutorials::S().UI().ShowText(Terms::Translate("Better pizza, better price!"), &Host());
}

void Machines::Unlock(bool force) {
    unlock->SetActive(false);
    upgrade->SetActive(true);
    OpenSpot(force);
    if (force) return;
    Opened = Time::Now();
    // Must precede evtOpenDish: the listening stations read IsOpen from the save to decide whether
    // they are next.
    save->Open();
    DataManager::Save->Machine->Save();
    evtOpenDish.Raise(Data.Dish.Id);
    DataManager::Save->Happened(Deed::OpenStation);
}

void Machines::OpenSpot(bool force) {
    auto spot = static_cast<size_t>(Data.Machine);
    if (spot >= Cooks.size()) return;
    Cooks[spot]->Unlock(force);
    // Data.Machine is the index of the newest spot, so spot + 1 is how many are open. All of them
    // are placed afresh, because each new cook shifts the others.
    if (Width > 0) Share(spot + 1);
    evtOpenMachine.Raise(Data.Dish.Id);
}

void Machines::UnLockMachine(bool force) {
    if (static_cast<size_t>(Data.Machine) + 1 >= Cooks.size()) return;
    Data.Machine++;
    OpenSpot(force);
}

// Side by side along the worktop.
void Machines::Share(size_t cooks) {
    // With a Width of 303 the step is 1, and three cooks stand at -1, 0 and 1; two cooks get the
    // wider step of 1.28 and stand at -0.64 and 0.64.
    float step = (Width / 3 - 1) * (cooks == 2 ? 1.28f : 1) / 100;
    for (size_t i = 0; i < cooks; i++) {
        Cooks[i]->Closeness = cooks > 2 && Width < 200 ? 0.78f : 0.86f;
        Cooks[i]->Shift((static_cast<float>(i) - static_cast<float>(cooks - 1) / 2) * step);
    }
}

// Another station has opened: this one may be next.
void Machines::OnOpenDish(int) {
    // The listener exists from OnCreate on, so the event can arrive before Set has filled save.
    if (save && !save->IsOpen) Offer();
}

void Machines::Offer() {
    const int before = Before();
    unlock->SetActive(before == Data.Dish.Id || DataManager::Save->Machine->Get(before).IsOpen);
}

bool Machines::IsMaxLevel() const {
    return save && save->Level >= Data.Entity->Milestone.back();
}

void Machines::Upgrade(bool force) {
    if (!force) {
        save->LevelUp();
        DataManager::Save->Machine->StackSave(0.2f);
        ShowEffect(Host().Position() + Vec2{0, 1}, ParticleRule::Sparkles());
    }
    Data.LevelUp();
    // Data.Reward is the index of the last milestone reached. With milestones 10 and 25 and Reward
    // at 0, level 24 returns here, while level 25 moves Reward to 1 and grants that entry. One
    // call grants one milestone at most.
    auto next = static_cast<size_t>(Data.Reward + 1);
    const auto& milestones = Data.Entity->Milestone;
    if (next >= milestones.size() || Data.Level < milestones[next]) return;
    Data.Reward++;
    for (const UpgradeMachineData& reward : Data.Entity->Reward[next]) Reward(reward, force);
    if (force) return;
    TipCurrencyEventNoel_New();
    AudioManager::Play("NewDish");
    evtUpdateStar.Raise();
}

void Machines::Reward(const UpgradeMachineData& reward, bool force) {
    switch (reward.Type) {
        case UpgradeMachineType::Profit:
            // Applied when forced too, since Data starts from the table each time.
            Data.IncreaseProfit(reward.Value);
            break;
        case UpgradeMachineType::Machine:
            for (int opened = 0; static_cast<float>(opened) < reward.Value; opened++) UnLockMachine(force);
            break;
        case UpgradeMachineType::Diamond:
            // Not paid again on replay, as diamonds are kept in the user's save. The return skips
            // evtShowBonus.
            if (!force && DataManager::Save->Mode == GameMode::Normal) TipDiamond(reward.Value);
            return;
        case UpgradeMachineType::CookingTime:
            break;
    }
    if (!force) evtShowBonus.Raise(reward);
}

void Machines::Tip(CurrencyType type, double value) {
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(type, value, "MachineInMap", "Tip");
    user.Save();
    evtTipped.Raise({type, value}, upgrade);
}

void Machines::TipPoint(CurrencyType type, double value) {
    // A draw decides: the higher the rate, the more often the points are paid.
    if (DataManager::Live->GameConfig.RateUpgradePoint >= Random::Uniform()) Tip(type, value);
}

std::vector<CurrencyData> Machines::EventPoints() {
    std::vector<CurrencyData> points;
    for (const EventSlot& slot : EventSlot::Both())
        if (slot.PaysPoints()) points.push_back({slot.Points, PointsOf(slot.Type())});
    return points;
}

void Machines::TipDiamond(double value) {
    Tip(CurrencyType::Diamond, value);
    // The diamonds are certain, while each event's points get a draw of their own.
    for (const CurrencyData& points : EventPoints()) TipPoint(points.Type, points.Value);
}

void Machines::TipCurrencyEventNoel_New() {
    if (DataManager::Save->Mode != GameMode::Normal &&
        DataManager::Save->RemoteConfig.CheckGameModeEventUniverse(Universe::Noel_New))
        TipPoint(CurrencyType::Sock, DataManager::Live->GameConfig.ValuePointNoel_New);
}

void Machines::OnClick() {
    AnimationBounce(Data.Dish.Id);
    if (save->IsOpen)
        ShowUpgrade();
    else if (EnableOpen())
        ShowUnlock();
    else if (Machines* first = Registry::Machines.Get(Before()); first->EnableOpen())
        first->ShowUnlock();
}

int Machines::Before() const {
    const int first = PositionManager::S()->Dish().front(), base = Constant::Dependent.Get(Data.Dish.Id, -1);
    const bool begun = DataManager::Save->Machine->Get(first).IsOpen;
    // Until the first station is open, every station waits for it. Say the first dish is 1 and
    // Dependent maps 3 to 2: dish 3 gets 1 at the start and 2 once dish 1 is open. A dish without
    // an entry keeps waiting for the first, and the first itself gets its own id, which Offer
    // takes as buyable at once.
    return begun && base != -1 ? base : first;
}

void Machines::ShowUpgrade() {
    auto& lessons = Tutorials::S();
    // A tap on a station begins the lesson on upgrades, if the player is quicker than it.
    if (DataManager::Save->User.Currency[Utils::SetCurrency()] >= Data.GetUpgrade())
        lessons.Init(Lesson::RaiseStation, true);
    evtShowUpgrade.Raise(*this);
    lessons.Next(Lesson::RaiseStation, {1});
}

void Machines::ShowUnlock() {
    evtShowUnlock.Raise(*this);
    Tutorials::S().Next(Lesson::OpenStation, {1, 2});  // the player may be quicker than the guests
}

void Machines::AnimationBounce(int dish) {
    if (dish == Data.Dish.Id) player->Play("Click");
}

Vec2 MachinesF::GetRandomPosition() const {
    // Limit reaches to either side, so it is doubled into a full size: {0.9, 0.15} gives an area
    // 1.8 wide and 0.3 high.
    return Utils::GetRandomPositionInCollider(Rect::Around(Host().Position() + Pasture, Limit * 2));
}
