/*
 * Leads a guest on foot to a seat and out again, moving the status in data on at each step.
 * Arrival queues the guest for an order, the last payment calls Served, and StandUp gives the seat
 * back. The seat data in blank is kept to the end, because the way out still needs its shuttle.
 */
#include "restaurant/people/customer.h"

#include "platform/random.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/effect.h"
#include "tables/database_manager.h"

void Customer::Run() {
    const CustomerTable& looks = DataManager::Base->Customer;
    int skin = looks.GetRandomSkin(), color = looks.GetRandomColor(skin);
    Anim.Set("Customer/" + std::to_string(skin));
    Anim.SetSkin(color, color, color);
    Guest::Run();
}

void Customer::StartOrder(const BlankCustomerData& seat) {
    blank = seat;
    data.Status = CustomerStatus::StartOrder;
    MoveToDinner();
}

void Customer::MoveToDinner() {
    data.Status = CustomerStatus::MoveToDinner;
    Move.Move(blank.Place->Host(), {this, &Customer::Arrived});
}

void Customer::Arrived() {
    data.Status = CustomerStatus::WaitTakeOrder;
    Anim.Person().Sits = true;
    Move.Idle(blank.Dinner->PosTip->At() + Vec2{0, -0.85f});
    TakeOrder();
}

// Bubbles of neighbours lean away from each other.
OrderType Customer::BubbleSide() const {
    // Only a table of order Mid with at least two entries is split: a place at x 3 by a table at x
    // 4 leans Left, one at x 4 or 5 leans Right.
    OrderType side = blank.Dinner->Order;
    if (side != OrderType::Mid || blank.Dinner->GetBlankCustomer().size() < 2) return side;
    return blank.Place->At().x < blank.Dinner->Host().Position().x ? OrderType::Left : OrderType::Right;
}

void Customer::Pay(const ::DishData& dish) {
    // Set before the base call, since the last payment starts StandUp, which resets it after 0.8
    // seconds.
    blank.Place->Served = dish.Id;
    Guest::Pay(dish);
}

void Customer::Served() {
    data.Status = CustomerStatus::MoveToDoor;
    if (Random::Uniform() < 0.3) ShowEffect(Host().Position() + Vec2{0, 1.6f}, ParticleRule::Hearts());
    Routines::StartFor(this, StandUp());
}

// For a moment the guest still sits before an empty bubble and a full plate.
Routine Customer::StandUp() {
    co_yield Seconds(0.8);
    // The plate is cleared before the seat is offered again, so that it does not pass to the next
    // guest.
    blank.Place->Served = -1;
    Registry::Dinners.AddBlankCustomers({blank.Dinner, blank.Place});
    MoveToDoor();
}

void Customer::MoveToDoor() {
    data.Status = CustomerStatus::MoveToDoor;
    Anim.Person().Sits = false;
    Vec2 door = blank.Shuttle ? blank.Shuttle->PosCustomer->At()
                              : HumanManager::S()->GetRandomSpawn(HumanType::Customer)->Position();
    Move.Move(door, {this, &Customer::Left});
    Chat.Show(ChatType::CustomerMoveToDoor);
}

void Customer::Left() {
    if (blank.Shuttle) blank.Shuttle->UnActive();
    ForceDestroy();
}
