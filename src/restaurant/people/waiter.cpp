/*
 * Two chains of callbacks share one worker: one takes an order from a guest, the other carries a
 * dish from a counter to a guest. The job's status says whether a guest or a counter is held, and
 * so what Interrupt has to give back. Which guest gets the dish is settled at the counter, not
 * when the waiter sets off.
 */
#include "restaurant/people/waiter.h"

#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"

void Waiter::StartTakeOrder(ICustomer* newCustomer) {
    customer = newCustomer;
    SetJob({WaiterStatus::MoveToDinner});
    GoToOrder(customer, {this, &Waiter::AtDinner});
}

void Waiter::AtDinner() {
    SetJob({WaiterStatus::TakeOrder});
    TakeOrder(customer, {this, &Waiter::OrderTaken});
}

void Waiter::OrderTaken() {
    OrderComplete(std::exchange(customer, nullptr));
}

void Waiter::StartBring(PositionCounter* newCounter) {
    counter = newCounter;
    counter->WaiterRegisterBring(this);
    SetJob({WaiterStatus::MoveToCounter});
    Move.WakeUp();
    Move.Move(counter->PosWaiter->Host(), {this, &Waiter::AtCounter});
}

void Waiter::AtCounter() {
    Move.Idle(counter->PosDish->At());
    DishPtr dish = std::exchange(counter, nullptr)->WaiterBringComplete(this);
    customer = dish ? PositionManager::S()->GetCustomerWaitDish(dish->Id) : nullptr;
    // Without a dish, or without a guest who waits for one with this Id, the trip ends here.
    if (!customer) return Free();
    SetDish(std::move(dish));
    SetJob({WaiterStatus::BackToDinner});
    Move.Move(customer->Dinner()->PosWaiter->Host(), {this, &Waiter::Brought});
}

void Waiter::ForceMoveToCounter() {
    // Unlike Interrupt, this calls nothing on the counter; it drops the pointer and the job.
    counter = nullptr;
    Free();
}

void Waiter::Brought() {
    Serve(std::exchange(customer, nullptr));
}

void Waiter::Interrupt() {
    Worker::Interrupt();
    switch (std::exchange(Job.Status, WaiterStatus::None)) {
        case WaiterStatus::MoveToDinner:
        case WaiterStatus::TakeOrder:
            return ReturnOrder(std::exchange(customer, nullptr));
        case WaiterStatus::MoveToCounter:
            // The counter is set in this status, since StartBring stores it before the status
            // changes.
            counter->WaiterUnregister(this);
            return std::exchange(counter, nullptr)->WaitDish();
        case WaiterStatus::BackToDinner:
            return ThrowDish(std::exchange(customer, nullptr));
        default:
            return;
    }
}
