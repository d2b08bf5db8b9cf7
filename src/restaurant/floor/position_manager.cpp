/*
 * Hands waiting work to whoever and whatever is free, once a frame. Guests, workers and places put
 * entries into the queues, and each check in Tick takes out what can be served now and leaves the
 * rest for a later frame. An order passes through several of them: it is taken, its dishes are
 * cooked, the portions go to a counter and from there to a waiter. Beside the dishes to be cooked
 * runs orderCustomers, which tells who is owed each portion. OnStart has to collect the places
 * into the registries before the tick is registered.
 */
#include "restaurant/floor/position_manager.h"

#include <algorithm>

#include "core/constant.h"
#include "core/observer.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/people/waiter.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "tables/database_manager.h"

namespace {
template <class T>
void Collect(Object& floor, SOCollection<T*>& places) {
    // The registries outlive a map, so they start empty here and are emptied again in OnDisable.
    places.Clear();
    for (T* place : floor.AllBelow<T>(false)) places.Add(place);
}
template <class T>
T Take(std::deque<T>& queue) {
    // The queue must not be empty; callers check that first.
    T first = std::move(queue.front());
    queue.pop_front();
    return first;
}
// Whether the guest still waits for this very record of the order.
bool Owes(ICustomer* customer, const DishPtr& dish) {
    if (!customer) return false;
    const DishPtr* owed = customer->DishData().Find(dish->Id);
    // The record itself is compared, not the dish id. A guest who has since got a new order with
    // the same dish holds another record, and the old entry must not match it.
    return owed && *owed == dish;
}
}  // namespace

void PositionManager::OnStart() {
    Collect(Host(), Registry::Dinners);
    Collect(Host(), Registry::Counters);
    Collect(Host(), Registry::Cooks);
    evtOpenMachine.AddListener({this, &PositionManager::OnOpenMachine});
    auto& stations = DataManager::Base->ZoneB.Level().Machine;
    // The level's first dish can be ordered before any station reports that it has opened.
    if (auto* first = stations.First()) dishes.push_back(first->Key);
    CheckMachineOldEvent();
    moon = DataManager::Save->RemoteConfig.CheckGameModeEventUniverse(Universe::Moon);
    farm = DataManager::Save->RemoteConfig.CheckGameModeEventUniverse(Universe::Farm);
    Registry::Dinners.Init();
    Registry::Cooks.AddFree();
    Registry::Counters.Init();
    PostEvent<EventID::StartGame>();
    PostEvent<EventID::StartGameSuccess>();
    // Last of all, so that no work is given out before the places are known and the start of the
    // game has been announced.
    tick.RegisterTick();
}

void PositionManager::OnDisable() {
    Registry::Dinners.Clear();
    Registry::Counters.Clear();
    Registry::Cooks.Clear();
}

// What was stored of stations that this map does not have goes; no level lies above the highest.
void PositionManager::CheckMachineOldEvent() {
    auto& stations = DataManager::Base->ZoneB.Level().Machine;
    MachinesSave& saves = *DataManager::Save->Machine;
    bool dropped = false;
    for (int id : saves.Dictionary.Keys()) {
        if (const MachineEntity* station = stations.Find(id)) {
            int& level = saves.Get(id).Level;
            // With milestones that end at 50, a stored level of 60 becomes 50.
            level = std::min(level, station->Milestone.back());
        } else {
            dropped |= saves.Dictionary.Remove(id);
        }
    }
    if (dropped) saves.Save();
}

void PositionManager::AddWaitSeat(Customer* guest) {
    waitSeats.emplace_back(guest);
}
void PositionManager::AddTakeOrderCustomers(ICustomer* customer) {
    takeOrderCustomers.emplace_back(customer);
}
void PositionManager::AddCookingCompleteChef(std::shared_ptr<CookingCompleteData> portion) {
    cookingCompleteChefs.push_back(std::move(portion));
}
void PositionManager::AddWaitDishCounter(std::shared_ptr<WaitDishCounterData> portion) {
    waitDishCounters.push_back(std::move(portion));
}
void PositionManager::RemoveWaitDishCounter(const std::shared_ptr<WaitDishCounterData>& portion) {
    std::erase(waitDishCounters, portion);
}
void PositionManager::AddActiveShuttle(PositionShuttle* shuttle) {
    activeShuttles.push_back(shuttle);
}
void PositionManager::AddWaitCompany(IStaff* staff) {
    staffWaitCompany.emplace_back(staff);
}
void PositionManager::RemoveWaitCompany(IStaff* staff) {
    std::erase_if(staffWaitCompany, [&](const Ref<IStaff>& one) { return one.Get() == staff; });
}

void PositionManager::ReturnDish(ICustomer* customer, int dish) {
    AddWaitDishCustomers(dish);
    // The record goes into the entry, so that Owes can tell later whether it still holds. A guest
    // who no longer has the dish gets no entry.
    if (const DishPtr* owed = customer->DishData().Find(dish)) orderCustomers.push_back({*owed, customer});
}

ICustomer* PositionManager::GetCustomerWaitDish(int dish) {
    auto entry = std::ranges::find_if(orderCustomers, [&](const WaitDishCustomerData& one) {
        // Passes over entries whose guest is gone or has another order by now.
        return one.Dish->Id == dish && Owes(one.Customer, one.Dish);
    });
    if (entry == orderCustomers.end()) return nullptr;
    // Read before the erase, which ends the iterator. One entry is one portion, so a guest who
    // waits for two keeps the other.
    ICustomer* customer = entry->Customer;
    orderCustomers.erase(entry);
    return customer;
}

void PositionManager::Tick() {
    // On the moon guests come by shuttle, elsewhere from the street and by car.
    if (moon) {
        CheckActiveShuttle();
    } else {
        CheckBlankCustomers();
        CheckBlankVehicle();
    }
    // The order of the checks is a ranking: a free waiter takes an order before fetching a dish,
    // and a free chef cooks before carrying a portion that has no chef of its own.
    CheckTakeOrderCustomers();
    CheckWaitDishCustomer();
    CheckCookingCompleteChef();
    CheckWaitDishCounter();
    if (farm) CheckWaitCompany();
}

void PositionManager::CheckBlankCustomers() {
    auto& dinners = Registry::Dinners;
    constexpr double between = 0.5;  // two guests, or they squeeze through the door
    if (dinners.BlankCustomers().empty() || Time::Now() < nextCustomer) return;
    // Moves on only when a guest is sent in, so a seat that becomes free after a long full spell
    // is filled at once.
    nextCustomer = Time::Now() + between;
    // Who waits at the door comes before anybody from the street.
    Customer* guest = nullptr;
    while (!guest && !waitSeats.empty()) guest = Take(waitSeats);
    // Guests at the door who are gone come out of the queue as null and are skipped; somebody new
    // is spawned when none is left.
    if (!guest) guest = HumanManager::S()->SpawnCustomer();
    guest->StartOrder(dinners.RemoveBlankCustomers());
}

void PositionManager::CheckBlankVehicle() {
    for (auto& lane : Registry::Dinners.Lanes()) {
        bool& open = lane.Number == 0 ? IsSpawnVehicle : IsSpawnVehicle_2;
        // Order is the index into Stops, so below 0 there is no stop to send a car to.
        if (!open || lane.Order < 0) continue;
        PositionDinnerOrder* stop = lane.Stops[static_cast<size_t>(lane.Order)];
        if (!stop->Open || stop->Vehicle) continue;
        HumanManager::S()->SpawnVehicle()->StartOrder(stop);
        open = false;
    }
}

void PositionManager::CheckActiveShuttle() {
    if (activeShuttles.empty() || Registry::Dinners.BlankCustomers().empty()) return;
    BlankCustomerData seat = Registry::Dinners.RemoveBlankCustomers();
    seat.Shuttle = Take(activeShuttles);
    Customer* customer = HumanManager::S()->SpawnCustomer();
    // Placed at the shuttle before the order starts, so that the guest sets out from there.
    customer->TelePort(seat.Shuttle->Host().Position());
    customer->StartOrder(seat);
}

void PositionManager::CheckTakeOrderCustomers() {
    // One order for each group and frame. Waiters are asked first, and staff get the next one if
    // there is any.
    auto give = [this](auto& registry) {
        if (takeOrderCustomers.empty()) return;
        if (auto* worker = registry.GetFree()) worker->StartTakeOrder(Take(takeOrderCustomers));
    };
    give(Registry::Waiters);
    give(Registry::Staffs);
}

void PositionManager::CheckWaitDishCustomer() {
    if (waitDishCustomers.empty()) return;
    Chef* freeChef = Registry::Chefs.GetFree();
    Staff* freeStaff = Registry::Staffs.GetFree();
    // Whatever comes in meanwhile waits for the next frame.
    for (size_t i = 0, count = waitDishCustomers.size(); i < count && (freeChef || freeStaff);) {
        // base is the dish whose station is needed first; a dish without an entry in Dependent is
        // its own base.
        int dish = waitDishCustomers[i], base = Constant::Dependent.Get(dish, dish);
        // Only staff can take the product of one station to the next.
        Chef* chef = base == dish ? freeChef : nullptr;
        Staff* staff = chef ? nullptr : freeStaff;
        PositionCook* spot = chef || staff ? Registry::Cooks.GetFree(base) : nullptr;
        if (!spot) {
            // A dish without a worker or a spot keeps its place and does not hold up those behind
            // it.
            i++;
            continue;
        }
        waitDishCustomers.erase(waitDishCustomers.begin() + static_cast<std::ptrdiff_t>(i));
        // i stays, as the next dish has moved into its place. With three dishes and the first one
        // taken, i is still 0 and count 2.
        count--;
        ICustomer* customer = staff ? GetCustomerWaitDish(dish) : nullptr;
        // Staff bring the portion themselves, so they need the guest now. If nobody waits for the
        // dish any more it is dropped, and the spot has not been taken yet.
        if (staff && !customer) continue;
        Registry::Cooks.RemoveFree(spot);
        if (chef) {
            chef->StartCooking(spot);
        } else {
            // The mission is the dish that was ordered, not base: CheckWaitCompany later looks for
            // the second spot by it.
            staff->SetMission(dish);
            staff->StartCooking({spot, customer});
        }
        // Whoever was just sent off is busy now, so both are looked up again.
        freeChef = Registry::Chefs.GetFree();
        freeStaff = Registry::Staffs.GetFree();
    }
}

void PositionManager::CheckCookingCompleteChef() {
    if (cookingCompleteChefs.empty()) return;
    // A portion that nobody can carry holds up none behind it: their chefs may be the ones it waits for.
    Chef* free = Registry::Chefs.GetFree();
    // A portion that names its chef needs nobody free; any other needs a free one.
    auto next = std::ranges::find_if(cookingCompleteChefs, [&](auto& one) { return one->Chef || free; });
    if (next == cookingCompleteChefs.end()) return;
    auto portion = *next;
    cookingCompleteChefs.erase(next);
    IChef* chef = portion->Chef ? portion->Chef.Get() : free;
    PositionCounter* counter = Registry::Counters.GetFree(chef->SceneObject().Position());
    Registry::Counters.RemoveFree(counter);
    chef->StartBring({portion->Cook, counter});
}

void PositionManager::CheckWaitDishCounter() {
    if (waitDishCounters.empty()) return;
    // One call a frame. Without a free waiter it stays at the front.
    if (Waiter* waiter = Registry::Waiters.GetFree()) waiter->StartBring(Take(waitDishCounters)->Counter);
}

void PositionManager::CheckWaitCompany() {
    // Walks a copy, because RemoveWaitCompany takes entries out of the list meanwhile.
    for (IStaff* staff : std::vector<Ref<IStaff>>(staffWaitCompany)) {
        PositionCook* spot = staff ? Registry::Cooks.GetFree(staff->Mission()) : nullptr;
        if (!spot) continue;
        Registry::Cooks.RemoveFree(spot);
        RemoveWaitCompany(staff);
        staff->StartCompany(spot);
    }
}
