// Stations, dishes, tips and the roster, as simple as the floor's tests need them.
#include "core/observer.h"
#include "platform/random.h"
#include "platform/templates.h"
#include "platform/tween.h"
#include "restaurant/agents/customer.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/dish.h"
#include "restaurant/stations/machine.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/tip.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"

void Machine::Idle() {}
void Machine::Atk() {}
void Machine::Complete() {
    Idle();
}
void Machine::Unlock(bool) {
    Idle();
}
void Animal::Idle() {}
void Animal::Atk() {}
void Animal::Stop() {}
void Animal::Move() {}
void Animal::SetDirection(float) {}

// The data comes first because its dish id finds the record, and each cook must know its station
// before it is unlocked. A station recorded as open is unlocked here by force, without a new
// purchase.
void Machines::Set() {
    Data.Init();
    save = &DataManager::Save->Machine->Get(Data.Dish.Id);
    for (PositionCook* cook : Cooks) cook->Set(this);
    if (save->IsOpen) Unlock(true);
}
void Machines::Unlock(bool force) {
    for (PositionCook* cook : Cooks) {
        cook->Unlock(force);
        evtOpenMachine.Raise(Data.Dish.Id);
    }
}
void Machines::OnClick() {}
bool Machines::IsMaxLevel() const {
    return false;
}
// Nothing is random here: the answer is the station's own place.
Vec2 MachinesF::GetRandomPosition() const {
    return Host().Position();
}

// The new dish shares its data with whoever holds the same pointer, so merits added through the
// dish change the price that the holder sees.
Dish* Dish::Spawn(Object* parent, DishPtr data) {
    Dish* dish = Object::New("dish", parent)->Add<Dish>();
    dish->Set(std::move(data));
    return dish;
}
void Dish::Set(DishPtr newData) {
    data = std::move(newData);
}
void Dish::Perfect(std::optional<Vec2>) {
    data->Perfect();
}
void Dish::Silver(std::optional<Vec2>) {
    data->Silver();
}
void Dish::IncreaseProfit(float by) {
    data->IncreaseProfit(by);
}
void Dish::Pay() {}
void Dish::Flip(int) {}
void Dish::Remove() {
    Host().Destroy();
}
// The callback runs when the tween ends, so whatever depends on the landing belongs in it and not
// after the call.
void Dish::Jump(Vec2 end, Callback<> complete) {
    Tweens::Jump(&Host(), end, 1, 1, 1).OnComplete(complete);
}
// The guest pays on landing, and before Remove, because the payment reads the data through this
// dish.
void Dish::JumpToBring(ICustomer* customer) {
    Jump({}, Callback<>(this, [this, customer] {
             customer->Pay(*data);
             Remove();
         }));
}
// The counter gets the shared pointer itself, so the data outlives the dish that brought it.
void Dish::JumpToCounter(PositionCounter* counter) {
    Jump({}, Callback<>(this, [this, counter] {
             counter->ChefBringComplete(data);
             Remove();
         }));
}

// The callback is dropped without being run, so nothing that waits for a tip to arrive goes on.
void TipPrb::Set(CurrencyType, double, Callback<>) {}

// The guest is placed before Set, so that whatever Set begins starts from the spawn point and not
// from where a pooled guest was left.
Customer* HumanManager::SpawnCustomer() {
    auto* customer = Pool::Spawn<Customer>(Template::Find("Customer"));
    customer->TelePort({0, -9});
    customer->Set();
    return customer;
}
IVehicle* HumanManager::SpawnVehicle() {
    return nullptr;
}
Object* HumanManager::GetRandomSpawn(HumanType) const {
    return &Host();
}
// Only x changes, by one at most: from {2, 3} the walk ends between {1, 3} and {3, 3}.
Vec2 HumanManager::GetRandomWalk(Vec2 start, HumanType) const {
    return start + Vec2{static_cast<float>(Random::Number(-1, 1)), 0};
}
bool HumanManager::CheckCountChat() {
    return false;
}
