/*
 * Runs the places where guests sit, portions are cooked and handed over, and tips pile up. A
 * cooking spot enters the free spots of Registry::Cooks when it is unlocked and again when its
 * portion is gone; in between it holds the portion and drives its progress bar. A counter stacks
 * portions and sends the dispatcher a call for each; a waiter registers for a call and later takes
 * the top portion. A counter is reported free again when its last portion leaves, whether by a
 * waiter or by ForceComplete. Tips are kept in one heap per kind until they are collected.
 */
#include "restaurant/floor/places.h"

#include <algorithm>

#include "app/services/audio_manager.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/templates.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/people/waiter.h"
#include "restaurant/scenery/prefabs.h"
#include "restaurant/stations/dish.h"
#include "restaurant/stations/machine.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/tip.h"
#include "save/purse/currency_utils.h"
#include "tables/datalive_manager.h"

std::vector<Position*> PositionDinner::GetBlankCustomer() const {
    std::vector<Position*> seats;
    // A closed table has no blank seats, whatever its seats say.
    if (Open) std::ranges::copy_if(PosCustomers, std::back_inserter(seats), &Position::Open);
    return seats;
}

Vec2 PositionDinner::Above() const {
    return Host().Position() + Vec2{0, 2.79f};
}

void EnablePositionDinner::OnEnable() {
    auto* table = Host().Get<PositionDinner>();
    Registry::Dinners.Add(table);
    Registry::Dinners.AddBlankCustomers(table);
}

// --- Cooking spots.

const DishData& PositionCook::Dish() const {
    return station->Data.Dish;
}

void PositionCook::Set(Machines* newStation) {
    station = newStation;
    Tap::On(PosMachine->Host(), {station, &Machines::OnClick});
    RegisterListener<EventID::ChangeStat>({this, &PositionCook::OnChangeStat});
}

void PositionCook::OnChangeStat(Stat stat) {
    // A portion under way goes on at the new speed. An idle bar needs nothing, as Cooking passes
    // the speed of its own moment.
    if ((stat == Stat::MachineSpeed || stat == Stat::SpeedUp) && Progress->Running())
        Progress->Set(CalculatorSpeed(), station->Data.GetCookingTime());
}

float PositionCook::CalculatorSpeed() const {
    return Registry::Stats[Stat::SpeedUp] * Registry::Stats[Stat::MachineSpeed];
}

// Set must have run before, as Dish reads the station. The spot is reported free near the end,
// because Cooking needs the look that is made here.
void PositionCook::Unlock(bool force) {
    Open = true;
    look = ResourceManager::LoadMachine(Dish().Id)->Create(&PosMachine->Host())->Get<::Machine>();
    if (!look) throw std::runtime_error("There is no such look for station " + std::to_string(Dish().Id));
    look->Set(this);
    PosMachine->Host().SetActive(true);
    look->Unlock(force);
    Registry::Cooks.AddFree(this);
    PostEvent<EventID::UnlockPositionCook>(this);
}

void PositionCook::Cooking(SpeedPtr speed, ::Human& human, Callback<> complete) {
    cook = &human;
    human.Anim.Person().Closeness = Closeness;
    look->Atk();
    // Comes before the copy, or the portion would carry the old price. After that, changes at the
    // station no longer reach it; IncreaseProfit does.
    station->Data.UpdatePrice();
    current = std::make_shared<DishData>(Dish());
    // May be done at once, and then the portion is there already.
    Progress->Set(human.Data.IsComplete ? 0.15f : station->Data.GetCookingTime(), std::move(speed),
                  std::move(complete), CalculatorSpeed());
}

void PositionCook::CookingComplete() {
    Leave();
    Progress->Hide();
    Registry::Cooks.AddFree(this);
    look->Complete();
    current = nullptr;
}

void PositionCook::Leave() {
    // cook itself stays set, so Cook still names the last one after the portion is gone.
    if (cook) cook->Anim.Person().Closeness = 1;
}

void PositionCook::Shift(float x) {
    // Taken before the move, because the cook is still at the old place.
    Vec2 before = PosChef->At();
    PosChef->Host().Place.x = Progress->Host().Place.x = x;
    // Whoever cooked here last may have walked off long ago. A cook within 0.05 of the old place
    // counts as standing here and moves along.
    if (!cook || (cook->Host().Position() - before).Length() > 0.05f) return;
    cook->Anim.Person().Closeness = Closeness;
    cook->Host().SetPosition(PosChef->At());
}

void PositionCook::Stop() {
    Leave();
    look->Idle();
    Progress->Stop();
}

void PositionCook::IncreaseProfit(float by) {
    if (current) current->IncreaseProfit(by);
}

void PositionCookA::Set(Machines* newStation) {
    PositionCook::Set(newStation);
    legs = Host().Add<Walker>();
    legs->Speed = DataManager::Live->GameConfig.SpeedAnimal;
}

// Starts a round: Tick follows the walk, Wait rests when the legs stop, and then the animal's own
// Move is called. At a station that is no MachinesF the animal stays put.
void PositionCookA::Move() {
    auto* farm = dynamic_cast<MachinesF*>(Station());
    if (!farm) return;
    legs->GoTo(farm->GetRandomPosition());
    tick.RegisterTick();
}

void PositionCookA::Tick() {
    auto* animal = static_cast<Animal*>(Look());
    if (legs->Walking()) return animal->SetDirection(legs->Heading().x);
    // Removed on arrival, or each further frame would start another rest.
    tick.RemoveTick();
    waiting = Routines::StartFor(this, Wait());
}

Routine PositionCookA::Wait() {
    auto* animal = static_cast<Animal*>(Look());
    animal->Stop();
    Vec2 range = DataManager::Live->GameConfig.WaitAnimal;
    co_yield Seconds(Random::Number(range));
    animal->Move();
}

// The animal stops where it is: whoever works with it stands beside it already.
void PositionCookA::StopMove() {
    // The animal may be walking or resting, so both are ended. A rest left running would call the
    // animal's Move while somebody works with it.
    waiting.Kill();
    tick.RemoveTick();
    legs->Stop();
}

// --- Counters.

void PositionCounter::ShowTop() {
    // One look stands for the whole stack, so this has to run after every change of dishes.
    if (dishes.empty()) {
        if (shown) std::exchange(shown, nullptr)->Remove();
        return;
    }
    if (shown)
        shown->Set(dishes.back());
    else
        shown = ::Dish::Spawn(&PosDish->Host(), dishes.back());
}

void PositionCounter::ChefBringComplete(DishPtr dish) {
    dishes.push_back(std::move(dish));
    AudioManager::Play("Ready");
    ShowTop();
    WaitDish();
}

void PositionCounter::WaitDish() {
    if (dishes.empty()) return;
    // The same record is kept here and at the dispatcher, which lets ForceComplete withdraw the
    // calls nobody has followed.
    auto wait = std::make_shared<WaitDishCounterData>(this, dishes.back());
    waits.push_back(wait);
    PositionManager::S()->AddWaitDishCounter(std::move(wait));
}

void PositionCounter::WaiterRegisterBring(Waiter* waiter) {
    if (waits.empty()) return;
    waiters.push_back(waiter);
    // The dispatcher hands out calls from the front as well, so the oldest one here is the one
    // being followed.
    waits.pop_front();
}

void PositionCounter::WaiterUnregister(Waiter* waiter) {
    std::erase(waiters, waiter);
}

DishPtr PositionCounter::WaiterBringComplete(Waiter* waiter) {
    WaiterUnregister(waiter);
    // The counter was emptied while the waiter was on the way, and whoever took the last portion
    // has reported it free.
    if (dishes.empty()) return nullptr;
    DishPtr top = std::move(dishes.back());
    dishes.pop_back();
    ShowTop();
    if (dishes.empty()) Registry::Counters.AddFree(this);
    return top;
}

void PositionCounter::ForceComplete(float profit) {
    // Each list is emptied before it is walked, so a waiter who unregisters meanwhile does not
    // change the list under the loop.
    for (Waiter* waiter : std::exchange(waiters, {})) waiter->ForceMoveToCounter();
    for (const auto& wait : std::exchange(waits, {})) PositionManager::S()->RemoveWaitDishCounter(wait);
    for (const DishPtr& dish : std::exchange(dishes, {})) {
        dish->IncreaseProfit(profit);
        served = PositionManager::S()->GetCustomerWaitDish(dish->Id);
        // A portion that nobody waits for is dropped. If it is the last one, served ends up null.
        if (served) ::Dish::Spawn(&PosDish->Host(), dish)->JumpToBring(served);
    }
    ShowTop();
    Registry::Counters.AddFree(this);
}

// --- Landing spots.

void PositionShuttle::Active() {
    Open = true;
    PositionManager::S()->AddActiveShuttle(this);
}

void PositionShuttle::UnActive() {
    Open = false;
    if (shuttle) shuttle->CheckRemove();
}

// --- Tips.

bool PositionTip::CanReceive() const {
    return std::ranges::any_of(heaps, [](const Heap& heap) { return heap.Value > 0; });
}

void PositionTip::Add(Kind kind, double value, CurrencyType type, const std::string& name) {
    Heap& heap = heaps[kind];
    // The event before this one paid in another currency.
    if (heap.Look && heap.Type != type) heap.Look->Collect();
    heap.Type = type;
    if (!heap.Look) {
        heap.Look = PoolManager::Spawn<TipPrb>(ResourceManager::LoadTip(name), &Host());
        if (!heap.Look) throw std::runtime_error("There is no heap of tips for " + name);
        heap.Look->Host().Place = {0, -0.6f};
    }
    AudioManager::Play("Tip");
    heap.Value += value;
    // The look gets the sum, not the single tip: 5 and then 3 shows 8.
    heap.Look->Set(type, heap.Value, Callback<>(this, [this, kind] { Receive(kind); }));
    Show();
}

void PositionTip::Show() {
    // Heaps are walked by rank and the first with a look covers the rest. With Event and Gold
    // there, Gold stays hidden until Event is collected and Receive calls Show again.
    bool covered = false;
    for (Heap& heap : heaps)
        if (heap.Look) heap.Look->Host().SetActive(!std::exchange(covered, true));
}

void PositionTip::Receive(Kind kind) {
    Heap& heap = heaps[kind];
    heap.Value = 0;
    if (heap.Look) PoolManager::Despawn(&std::exchange(heap.Look, nullptr)->Host());
    Show();
}

void PositionTip::CollectAll() {
    for (Heap& heap : heaps)
        if (heap.Value > 0 && heap.Look) heap.Look->Collect();
}

void PositionTip::AddGold(double value) {
    Add(Gold, value, Utils::SetCurrency(), "Coin");
    if (!Tutorials::S().Check(Lesson::Tip, 1)) return;
    static Ref<Object> first;  // the hand stays there, however many leave a tip
    // While the marked heap can be seen no second hand appears. Once it is collected or covered,
    // the next tip of gold may take the hand.
    if (first && first->ActiveInScene()) return;
    first = &heaps[Gold].Look->Host();
    Tutorials::S().UI().ShowHand({.Parent = first});
    Tutorials::S().UI().ShowText(Terms::Translate("Tutorial/Click to receive coin"));
}

void PositionTip::AddTipEvent(double value, CurrencyType type) {
    Add(Event, value, type, Utils::GetCurrency(type));
}

void PositionTip::AddTipEventSpecial(double value, CurrencyType type) {
    Add(EventSpecial, value, type, Utils::GetCurrency(type));
}
