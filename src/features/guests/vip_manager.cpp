/*
 * Brings guests of honour to the door after a wait, pays what they offer and looks after the
 * miner's diamonds. Once the game has started, CheckSpawn hooks up lessons, newly opened dishes
 * and a tick, which lead to Spawn; it allows one waiting routine or one present guest per type.
 * OnVipClick leads, through a video unless a lesson makes it free, to TakeSuccess, which pays an
 * offer once. Left empties the guest's slot and starts the next wait, except for the miner, who
 * depends on OnOpenDish. The diamonds have a list of their own, from which their offer is priced.
 */
#include "features/guests/vip_manager.h"

#include <algorithm>

#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/guests.h"
#include "app/services/ads_manager.h"
#include "app/services/analytics/firebase_manager.h"
#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/guests/ui_rewards.h"
#include "platform/screen/placing.h"
#include "platform/screen/theme.h"
#include "platform/world/clips.h"
#include "platform/world/time.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/scenery/scene_look.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

namespace {
// Where a diamond hangs at its station: it hides neither the cooks nor the level.
constexpr Vec2 Corner{-88, -118};
// Who comes, and to which of the places beside the door.
struct SpawnVipData {
    // Counted from 0 among the places of kind "Vip" in the house plan; PlaceOf turns it into a
    // position.
    int Spawn;
    // A plain function pointer, so the lambdas in SpawnOf can capture nothing; EventVip needs the
    // type handed in, the other two know theirs.
    Vip* (*Make)(Object& at, TypeVip type);
};
// The guests of two events stand beside one another.
SpawnVipData SpawnOf(TypeVip type) {
    if (type == TypeVip::Rexmond) return {0, [](Object& at, TypeVip) -> Vip* { return at.Add<Rexmond>(); }};
    if (type == TypeVip::Miner) return {1, [](Object& at, TypeVip) -> Vip* { return at.Add<Miner>(); }};
    const bool special = VipManager::KindOf(DataManager::Save->RemoteConfig.CurrentEventSpecial()) == type;
    return {special ? 3 : 2, [](Object& at, TypeVip kind) -> Vip* { return at.Add<EventVip>(kind); }};
}
// Counts down only on places of kind "Vip", since && skips the decrement for others: with 2, the
// first two such places are passed and the third is taken. The plan's numbers are moved to the
// middle of the canvas and then turned from pixels into units.
Vec2 PlaceOf(int number) {
    const MapPlace map = Player().CurrentMap();
    const HousePlan& plan = SceneMeasures::Get().Plan(SceneLook::Of(map.Zone, map.Level).Plan);
    for (const Sketch& place : plan.Places)
        if (place.Kind == "Vip" && number-- == 0)
            return (Vec2{place.Number(0), place.Number(1)} - CanvasSize / 2) / UnitPixels;
    // A plan with too few places gives a default position instead of an error.
    return {};
}
}  // namespace

// An event without a guest gives an empty optional, which compares unequal to any type, so SpawnOf
// can compare the result directly.
std::optional<TypeVip> VipManager::KindOf(EventType event) {
    const TypeVip* kind = Constant::Event2Vip.Find(event);
    return kind ? std::optional(*kind) : std::nullopt;
}

void VipManager::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &VipManager::CheckSpawn});
}

// --- Who may come, and when.

bool VipManager::Allowed(TypeVip type) const {
    // Each type asked for needs a row in the table, because the result of Find is used at once.
    const VipEntity& row = *DataManager::Base->Vip.Dictionary.Find(type);
    const MapSave& map = DataManager::Save->Map;
    // The level counts only within the same zone. For a row of zone 1, level 3, the map at zone 1,
    // level 2 is too early; zone 1, level 3 and zone 2, level 1 are both enough.
    return row.Zone < map.Zone || (row.Zone == map.Zone && map.Level >= row.Level);
}

void VipManager::CheckSpawn() {
    evtOpenDish.AddListener({this, &VipManager::OnOpenDish});
    Tutorials::S().RegisterInit(Lesson::Events, {this, &VipManager::CheckSpawnVipEvent});
    Tutorials::S().RegisterInit(Lesson::EventsSpecial, {this, &VipManager::CheckSpawnVipEvent});
    events.RegisterTick();
    // Stands after the other registrations, so that the miner and the guests of events work where
    // Rexmond may not come yet.
    if (!Allowed(TypeVip::Rexmond)) return;
    if (Tutorials::S().IsComplete(Lesson::Tip)) return Spawn(TypeVip::Rexmond);
    Tutorials::S().RegisterNext(Lesson::Tip, 1, Callback<>(this, [this] { Spawn(TypeVip::Rexmond); }));
}

// The guests of the events that run.
std::vector<TypeVip> VipManager::OfEvents() const {
    // Outside the normal mode the list stays empty, so FollowEvents sends the guests of events
    // away there, too.
    std::vector<TypeVip> kinds;
    if (DataManager::Save->Mode != GameMode::Normal) return kinds;
    for (const EventSlot& slot : EventSlot::Both())
        if (auto kind = KindOf(slot.Type()); slot.IsOpen() && kind && Allowed(*kind)) kinds.push_back(*kind);
    return kinds;
}

// May run as often as it likes: Spawn ignores a guest who waits or is present.
void VipManager::CheckSpawnVipEvent() {
    for (TypeVip kind : OfEvents()) Spawn(kind);
}

// A guest whose event is over has nothing to give any more.
void VipManager::FollowEvents() {
    // Deals only with guests who are already here. One whose event ends during the wait is stopped
    // by ISpawn itself.
    const std::vector<TypeVip> kinds = OfEvents();
    for (const auto& [event, type] : Constant::Event2Vip) {
        Vip* vip = Present(type);
        if (!vip || std::ranges::count(kinds, type)) continue;
        auto* scene = MainGameScene::S();
        // The window is closed only if it shows this guest's offer; that of another guest stays
        // open.
        if (scene->IsShow<UIRewards>() && scene->View<UIRewards>()->Asked.Guest == type)
            scene->Hide<UIRewards>();
        vip->ForeDestroy();
    }
    CheckSpawnVipEvent();
}

void VipManager::Spawn(TypeVip type) {
    // Without this check the repeated calls from the tick would start a second wait or bring a
    // second guest of the type.
    if (schedule[type].Alive() || here[type]) return;
    schedule[type] = Routines::StartFor(this, ISpawn(type));
}

Routine VipManager::ISpawn(TypeVip type) {
    const VipEntity& row = *DataManager::Base->Vip.Dictionary.Find(type);
    auto wait = static_cast<double>(DataManager::Save->General.Reward ? row.Spawn : row.SpawnOld);
    // A higher stat shortens the wait: 60 seconds at a value of 2 become 30.
    if (type == TypeVip::Rexmond) wait /= Registry::Stats[Stat::OfferGoldReward];
    co_yield Seconds(wait);
    // The event was open when the wait began but may have ended since, so the list is made anew.
    if (type != TypeVip::Rexmond && type != TypeVip::Miner && !std::ranges::count(OfEvents(), type))
        co_return;  // the guest's event is over
    Object* object = Object::New("vip" + std::string(EnumName(type)));
    const SpawnVipData spawn = SpawnOf(type);
    object->SetPosition(PlaceOf(spawn.Spawn));
    // Entered before the Click below, so that Present already finds the guest when a payment
    // follows.
    here[type] = spawn.Make(*object, type);
    if (type == TypeVip::Rexmond) rexmonds++;
    // Read after the wait, not before: if dish 4 opens and then dish 6 while the miner is on the
    // way, the diamond hangs at 6.
    if (type == TypeVip::Miner) OnDiamondAppear(newest);
    // Tuned from outside: Rexmond pays without a tap once the lesson about this guest is done.
    if (type == TypeVip::Rexmond && DataManager::Save->RemoteConfig.RexmondConfigValue() == "b" &&
        Tutorials::S().IsComplete(Lesson::Rexmond) && Tutorials::S().Current() != Lesson::Miner)
        here[type]->Click();
}

// Uses find rather than [], which would add an entry and could not be used in a const method. Null
// means that the guest has not come or is gone.
Vip* VipManager::Present(TypeVip type) const {
    auto found = here.find(type);
    return found == here.end() ? nullptr : found->second.Get();
}

// The miner comes back with the next station, all others by themselves.
void VipManager::Left(const VipData& offer) {
    // Both the slot and the routine must be cleared before Spawn below, which otherwise returns
    // without doing anything. The type is tested before AsksAgain, because that call may reset the
    // count.
    here[offer.Guest] = nullptr;
    schedule[offer.Guest].Kill();
    if (offer.Guest == TypeVip::Rexmond && AsksAgain()) MainGameScene::S()->Show<UIRewards>({offer});
    if (offer.Guest != TypeVip::Miner) Spawn(offer.Guest);
}

// Tuned from outside: every third Rexmond makes the offer again on leaving, but not in the first restaurant.
// Who declines sees an ad.
bool VipManager::AsksAgain() {
    const MapSave& map = DataManager::Save->Map;
    // A refusal leaves the count as it is. If the third Rexmond leaves in the first restaurant,
    // the next one to leave elsewhere may ask at once, with a count of 4.
    if (rexmonds < 3 || (map.Zone == 0 && map.Level == 1) ||
        DataManager::Save->RemoteConfig.AdInterstitialConfigValue() != "b")
        return false;
    rexmonds = 0;
    return true;
}

void VipManager::ShowInterAd() {
    AdsManager::S().ShowInterstitialAd({this, &VipManager::PayForInterAd}, "I_RexmondAds");
}

void VipManager::PayForInterAd() {
    const GameConfig& config = DataManager::Live->GameConfig;
    // With a base of 100, machines worth 400 and a ratio of 0.5 this gives 300 coins.
    const double coins = config.BaseRexmond + Registry::Machines.AllCurrency() * config.RatioRexmondInterAds;
    Loot::Fly(Loot::Give({CurrencyData{Utils::SetCurrency(), coins}}, "VipCharacter", "Ads"));
}

// --- Paying.

std::string VipManager::Placement(TypeVip type) {
    return "R_VipReward_" + std::string(EnumName(DataManager::Save->Mode)) + "_" +
           std::string(EnumName(type));
}

bool VipManager::Free() {
    const int lesson = Tutorials::S().Current();
    return lesson == Lesson::Rexmond || lesson == Lesson::Miner;
}

void VipManager::OnVipClick(const VipData& offer) {
    if (Free()) return TakeSuccess(offer);
    // The callback keeps a copy of the offer, since it runs after this call has returned.
    AdsManager::S().ShowRewardedAd(Callback<>(this, [this, offer] { TakeSuccess(offer); }),
                                   Placement(offer.Guest));
}

std::optional<CurrencyData> VipManager::Bonus() {
    // When both events pay points, those of the special one.
    const EventSlot& slot = EventSlot::Of(DataManager::Save->RemoteConfig.EnablePointEventSpecial());
    // An empty result makes TakeBonus pay nothing.
    if (DataManager::Save->Mode != GameMode::Normal || !slot.PaysPoints()) return std::nullopt;
    return CurrencyData{slot.Points, static_cast<double>(DataManager::Live->GameConfig.BonusPoint)};
}

void VipManager::TakeSuccess(const VipData& offer) {
    // Sets the flag and reads its old value in one step, so a second call for the same offer ends
    // here, before anything is paid or counted.
    if (std::exchange(*offer.Paid, true)) return;
    const TypeVip type = offer.Guest;
    MainGameScene::S()->Hide<UIRewards>();
    const std::string kind(EnumName(type));
    FirebaseManager::OnRewardVip(type);
    // The guest may have left during the video. The reward is paid all the same, only without an
    // object to fly from.
    Vip* vip = Present(type);
    Object* from = vip ? &vip->Host() : nullptr;
    Loot::Fly(Loot::Give({offer.Reward}, "VipCharacter", kind).front(), from);
    TakeBonus(kind, from);
    AudioManager::Play("Expense_Coin");
    if (type == TypeVip::Miner) OnDiamondRemove();
    // An offer for the diamonds may come from OfferDiamonds and not from the miner, so he goes in
    // either case. Others go only if the offer belongs to this visit; a late video must not send
    // away the next guest.
    if (vip && (type == TypeVip::Miner || vip->Made(offer))) vip->ForeDestroy();
}

void VipManager::TakeBonus(const std::string& guest, Object* from) {
    if (const auto bonus = Bonus()) Loot::Fly(Loot::Give({*bonus}, "BonusPointAds", guest).front(), from);
}

// --- The miner's diamonds.

void VipManager::OnOpenDish(int dish) {
    if (!Tutorials::S().IsComplete(Lesson::MinerComes) || !Allowed(TypeVip::Miner)) return;
    // Noted before the miner is looked for, because ISpawn reads it when he arrives.
    newest = dish;
    auto* miner = static_cast<Miner*>(Present(TypeVip::Miner));
    if (!miner) return Spawn(TypeVip::Miner);
    // A miner who is present is worth one diamond more and stays as long again, instead of a
    // second one coming.
    miner->SetPrice(miner->Price() + DataManager::Live->GameConfig.CurrencyMiner);
    miner->ResetAutoDestroy();
    OnDiamondAppear(dish);
    UIButton* button = UIMainGame::S()->Find("btnMiner");
    if (!button || !Tutorials::S().IsComplete(Lesson::Miner)) return;
    MainGameScene::S()->Fix->Fly(DataManager::Live->GameConfig.CurrencyMiner, "Diamond",
                                 {&Registry::Machines.Get(dish)->Host(), &button->Pos()});
}

void VipManager::OnDiamondAppear(int dish) {
    Machines* station = Registry::Machines.Get(dish);
    if (!station) return;
    Object* diamond = Object::New("diamond", &station->FirstCookPosition());
    listDiamond.emplace_back(diamond->Add<DimondBonusVip>());
}

void VipManager::RemoveDiamod(DimondBonusVip* diamond) {
    // Empty references go as well, so that the size of the list is the number of diamonds still
    // hanging.
    std::erase_if(listDiamond, [&](const Ref<DimondBonusVip>& one) { return !one || one == diamond; });
    diamond->Host().Destroy();
    const double each = DataManager::Live->GameConfig.CurrencyMiner,
                 left = each * static_cast<double>(listDiamond.size());
    // With 5 for each and three diamonds, the first to vanish leaves 10. When the last one goes,
    // the event reports 0, but a miner still present keeps a price of 5.
    if (auto* miner = static_cast<Miner*>(Present(TypeVip::Miner))) miner->SetPrice(std::max(left, each));
    evtDiamondTimeOut.Raise(left);
}

// Counts the diamonds on the floor and not the miner's price, so it works after he has left.
void VipManager::OfferDiamonds() {
    MainGameScene::S()->Show<UIRewards>(
        {{TypeVip::Miner,
          {DataManager::Base->Vip.Dictionary.Find(TypeVip::Miner)->Currency,
           DataManager::Live->GameConfig.CurrencyMiner * static_cast<double>(listDiamond.size())}}});
}

void VipManager::OnDiamondRemove() {
    // The list is emptied before the first diamond is destroyed; a reference may be empty by then
    // and is skipped.
    for (const Ref<DimondBonusVip>& diamond : std::exchange(listDiamond, {}))
        if (diamond) diamond->Host().Destroy();
}

void DimondBonusVip::OnCreate() {
    Host().Canvas = true;
    Host().Order = Layer::Over;
    ::Object* seen = ::Object::New("gem", &Host());
    // This child only takes the taps; the picture comes from Draw, which uses the same Corner.
    // Move both together.
    seen->Place = Corner;
    seen->Size = {90, 90};
    Tap::On(*seen, {this, &DimondBonusVip::OnClick});
    const auto life = static_cast<double>(DataManager::Base->Vip.Dictionary.Find(TypeVip::Miner)->Destroy);
    // Must be set before Fade starts, which takes its wait from it. Both run on real time.
    ends = Time::Real() + life;
    Routines::StartFor(this, Fade(), Segment::Real);
}

Routine DimondBonusVip::Fade() {
    co_yield Seconds(ends - Time::Real());
    VipManager::S()->RemoveDiamod(this);
}

void DimondBonusVip::OnClick() {
    VipManager::S()->OfferDiamonds();
}

void DimondBonusVip::Draw(Painter& painter) {
    const auto life = static_cast<float>(DataManager::Base->Vip.Dictionary.Find(TypeVip::Miner)->Destroy);
    // Falls from 1 to 0 and sets the length of the arc: 30 seconds left of 120 give 0.25.
    const float part = static_cast<float>(ends - Time::Real()) / life;
    // Sways by 4 up and down, while the area for taps stays still.
    Painter::Scope place(painter, Corner + Vec2{0, 4 * std::sin(static_cast<float>(Time::Now()) * 3)});
    painter.Fill({}, Theme::SmallShadow(Shape::Ellipse({80, 80}, Theme::Panel)));
    painter.Fill({}, Shape::Arc(80, 8, part, Theme::Blue.Bottom));
    painter.Glyph("💎", {}, 50);
}
