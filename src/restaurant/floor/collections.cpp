/*
 * Beside the full list of places, each collection keeps what can be handed out: cooking spots by
 * dish, counters in a plain list, seats in a queue. Asking for a free spot or counter leaves it
 * listed until RemoveFree is called, while RemoveBlankCustomers takes the seat out at once.
 * Drive-in stops share the list of tables but stay out of the seat queue; they are sorted into
 * lanes instead, which UpdateOrders rebuilds from scratch.
 */
#include "restaurant/floor/collections.h"

#include <algorithm>

#include "platform/random.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/people/human.h"

CollectionPositionDinner Registry::Dinners;
CollectionPositionCook Registry::Cooks;
CollectionPositionCounter Registry::Counters;

namespace {
template <class T>
void AddOnce(std::vector<T*>& list, T* item) {
    // A place freed twice is listed once; a second entry would double its chance in the random
    // pick of GetFree.
    if (std::ranges::find(list, item) == list.end()) list.push_back(item);
}
}  // namespace

void CollectionPositionCook::Clear() {
    SOCollection::Clear();
    free.Clear();
}

void CollectionPositionCook::AddFree() {
    for (PositionCook* cook : data)
        if (cook->Open && cook->Station()) AddFree(cook);
}

void CollectionPositionCook::AddFree(PositionCook* cook) {
    AddOnce(free[cook->Dish().Id], cook);
}

void CollectionPositionCook::RemoveFree(PositionCook* cook) {
    std::erase(free[cook->Dish().Id], cook);
}

PositionCook* CollectionPositionCook::GetFree(int dish) const {
    auto* spots = free.Find(dish);
    // A dish nobody has registered and a dish whose spots are all taken both end as null.
    auto* spot = spots ? Random::Pick(*spots) : nullptr;
    return spot ? *spot : nullptr;
}

PositionCook* CollectionPositionCook::GetRunning(Vec2 point, float radius) const {
    // Takes the first match in list order, which need not be the nearest.
    auto found = std::ranges::find_if(data, [&](const PositionCook* cook) {
        return cook->Progress->Running() && cook->PosMachine->IsNear(point, radius);
    });
    return found == data.end() ? nullptr : *found;
}

std::vector<PositionCook*> CollectionPositionCook::GetRunningSnowMan() const {
    std::vector<PositionCook*> found;
    for (PositionCook* cook : data)
        if (Human* human = cook->Cook(); human && cook->Progress->Running() && human->Data.IsComplete &&
                                         human->Data.Type == HumanType::Chef)
            found.push_back(cook);
    return found;
}

std::vector<PositionCook*> CollectionPositionCook::GetAllUnlock() const {
    std::vector<PositionCook*> found;
    std::ranges::copy_if(data, std::back_inserter(found), &PositionCook::Open);
    return found;
}

void CollectionPositionCounter::Clear() {
    SOCollection::Clear();
    free.clear();
}

void CollectionPositionCounter::Init() {
    for (PositionCounter* counter : data)
        if (counter->Open) AddFree(counter);
}

void CollectionPositionCounter::AddFree(PositionCounter* counter) {
    AddOnce(free, counter);
}

void CollectionPositionCounter::RemoveFree(PositionCounter* counter) {
    std::erase(free, counter);
}

PositionCounter* CollectionPositionCounter::GetFree(Vec2 point) const {
    // With no counter free the choice falls back to the whole list, so the result is null only
    // when there are no counters at all. A caller can therefore be given one that is in use.
    const auto& choice = free.empty() ? data : free;
    auto nearest = std::ranges::min_element(choice, {}, [&](const PositionCounter* counter) {
        return (counter->PosChef->At() - point).LengthSquared();
    });
    return nearest == choice.end() ? nullptr : *nearest;
}

PositionCounter* CollectionPositionCounter::GetWaitting() const {
    auto found = std::ranges::find_if(data, &PositionCounter::Waitting);
    return found == data.end() ? nullptr : *found;
}

PositionCounter* CollectionPositionCounter::GetWaitting(Vec2 point, float radius) const {
    auto found = std::ranges::find_if(data, [&](const PositionCounter* counter) {
        return counter->HasDish() && counter->PosDish->IsNear(point, radius);
    });
    return found == data.end() ? nullptr : *found;
}

void CollectionPositionDinner::Clear() {
    SOCollection::Clear();
    row = most = 0;
    blankCustomers.clear();
    lanes.clear();
}

void CollectionPositionDinner::Init() {
    // A table that was switched on before the day began has queued its seats already.
    blankCustomers.clear();
    for (const PositionDinner* table : data) {
        if (dynamic_cast<const PositionDinnerOrder*>(table)) continue;
        // Closed tables count as well, since Open may reach their seats later.
        most = std::max(most, table->PosCustomers.size());
        AddBlankCustomers(table);
    }
    UpdateOrders();
}

void CollectionPositionDinner::AddBlankCustomers(const PositionDinner* table) {
    if (dynamic_cast<const PositionDinnerOrder*>(table)) return;
    for (Position* seat : table->GetBlankCustomer())
        AddBlankCustomers({const_cast<PositionDinner*>(table), seat});
}

void CollectionPositionDinner::AddBlankCustomers(const BlankCustomerData& seat) {
    blankCustomers.push_back(seat);
}

BlankCustomerData CollectionPositionDinner::RemoveBlankCustomers() {
    // The caller must see to it that the queue is not empty: front of an empty deque is undefined.
    BlankCustomerData seat = blankCustomers.front();
    blankCustomers.pop_front();
    return seat;
}

void CollectionPositionDinner::Open() {
    // The row stays where it is between calls until no table can open a seat in it. With closed
    // tables of one and three seats, the first two calls open seat 0 of each, the next two open
    // seats 1 and 2 of the second table, and further calls do nothing.
    for (; row <= most; row++) {
        // The order is the same every day: furniture does not move overnight.
        auto table = std::ranges::find_if(data, [this](const PositionDinner* candidate) {
            if (dynamic_cast<const PositionDinnerOrder*>(candidate)) return false;
            // A closed table opens together with its first seat, so it qualifies in row 0 alone.
            if (!candidate->Open) return row == 0;
            return row < candidate->PosCustomers.size() && !candidate->PosCustomers[row]->Open;
        });
        if (table == data.end()) continue;
        Position* seat = (*table)->PosCustomers[row];
        (*table)->Open = seat->Open = true;
        AddBlankCustomers({*table, seat});
        return;
    }
}

void CollectionPositionDinner::UpdateOrders() {
    lanes.clear();
    for (PositionDinner* table : data) {
        auto* stop = dynamic_cast<PositionDinnerOrder*>(table);
        if (!stop) continue;
        auto lane = std::ranges::find(lanes, stop->Lane, &Lane::Number);
        if (lane == lanes.end()) lane = lanes.insert(lane, Lane(stop->Lane));
        // Keeps the stops sorted by Index while they are inserted; equal ones stay in list order.
        auto place = std::ranges::upper_bound(lane->Stops, stop->Index, {}, &PositionDinnerOrder::Index);
        lane->Stops.insert(place, stop);
    }
    for (Lane& lane : lanes)
        for (size_t i = 0; i < lane.Stops.size(); i++) {
            if (!lane.Stops[i]->Open) continue;
            // Order is a position in Stops, but Move is an Index value. For stops with Index 2, 5
            // and 9, of which the last two are open, Order is 1 and Move is 9.
            if (lane.Order < 0) lane.Order = static_cast<int>(i);
            lane.Move = lane.Stops[i]->Index;
        }
}

const CollectionPositionDinner::Lane* CollectionPositionDinner::LaneOf(
    const PositionDinnerOrder* stop) const {
    auto lane = std::ranges::find(lanes, stop->Lane, &Lane::Number);
    // Points into the vector, so it must not be kept across UpdateOrders or Clear.
    return lane == lanes.end() ? nullptr : &*lane;
}

PositionDinnerOrder* CollectionPositionDinner::Open(const PositionDinnerOrder* from, int step) const {
    const Lane* lane = LaneOf(from);
    if (!lane) return nullptr;
    auto at = std::ranges::find(lane->Stops, from) - lane->Stops.begin();
    // Starts one step away, so the given stop is never its own neighbour. The position is signed
    // because stepping back from the first stop gives -1.
    for (at += step; at >= 0 && at < std::ssize(lane->Stops); at += step)
        if (PositionDinnerOrder* stop = lane->Stops[static_cast<size_t>(at)]; stop->Open) return stop;
    return nullptr;
}

PositionDinnerOrder* CollectionPositionDinner::NextOpen(const PositionDinnerOrder* stop) const {
    return Open(stop, 1);
}

PositionDinnerOrder* CollectionPositionDinner::BackOpen(const PositionDinnerOrder* stop) const {
    return Open(stop, -1);
}

void CollectionPositionDinner::OpenVehicle() {
    for (Lane& lane : lanes)
        for (int i = static_cast<int>(lane.Stops.size()) - 1; i >= 0; i--) {
            PositionDinnerOrder* stop = lane.Stops[static_cast<size_t>(i)];
            if (stop->Open) continue;
            stop->Open = true;
            if (lane.Order < 0 || i < lane.Order) lane.Order = i;
            lane.Move = std::max(lane.Move, stop->Index);
            return;
        }
}

PositionDinner* CollectionPositionDinner::FindTipCanReceive() const {
    // A table may have no place for tips, hence the null test before asking.
    auto found = std::ranges::find_if(
        data, [](const PositionDinner* table) { return table->PosTip && table->PosTip->CanReceive(); });
    return found == data.end() ? nullptr : *found;
}
