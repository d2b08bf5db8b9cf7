/*
 * Each job is a chain of callbacks: a start method stores the guest or the station, sets the
 * status and sends the worker off, and each arrival or finished task calls the next step. The
 * status tells Interrupt what has been taken so far and must be given back. Cooking can go round
 * through further stations until the dish in hand is the one ordered.
 */
#include "restaurant/people/staff.h"

#include "core/tutorials.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"

void Staff::StartTakeOrder(ICustomer* newCustomer) {
    customer = newCustomer;
    SetJob({StaffStatus::MoveToDinner});
    GoToOrder(customer, {this, &Staff::AtDinner});
}

void Staff::AtDinner() {
    SetJob({StaffStatus::TakeOrder});
    TakeOrder(customer, {this, &Staff::OrderTaken});
}

void Staff::OrderTaken() {
    Tutorials::S().Next(Lesson::OpenStation, {1});
    Tutorials::S().Init(Lesson::Recruit);
    // OrderComplete ends in Free, so the guest is forgotten before the worker is available again.
    OrderComplete(std::exchange(customer, nullptr));
}

void Staff::StartCooking(const WaitCookingCookData& job) {
    customer = job.Customer;
    cook = job.Cook;
    SetJob({StaffStatus::MoveToCookCooking});
    GoToCook(*cook, {this, &Staff::AtCook});
}

void Staff::AtCook() {
    SetJob({StaffStatus::Cooking});
    StartCook(*cook, {this, &Staff::Cooked});
}

void Staff::Cooked() {
    PositionCook* done = std::exchange(cook, nullptr);
    SetDish(done->Current(), done->PosMachine->At());
    done->CookingComplete();
    // With mission 12 and a finished dish 7, the worker keeps 7 in hand and waits until
    // StartCompany names the next station. The status stays Cooking while cook is null, which is
    // why Interrupt checks it.
    if (done->Dish().Id != mission) {
        Move.Sleep();
        return PositionManager::S()->AddWaitCompany(this);
    }
    SetJob({StaffStatus::BackToDinner});
    Move.Move(customer->Dinner()->PosWaiter->Host(), {this, &Staff::Brought});
    Chat.Show(ChatType::Bring);
}

void Staff::StartCompany(PositionCook* next) {
    cook = next;
    SetJob({StaffStatus::MoveToCompany});
    GoToCook(*cook, {this, &Staff::AtCompany});
}

void Staff::AtCompany() {
    Dish.Hide(false, false);
    AtCook();
}

void Staff::Brought() {
    Serve(std::exchange(customer, nullptr));
}

void Staff::Interrupt() {
    Worker::Interrupt();
    // The status is cleared as it is read, so a second Interrupt gives nothing back twice.
    switch (std::exchange(Job.Status, StaffStatus::None)) {
        case StaffStatus::MoveToDinner:
        case StaffStatus::TakeOrder:
            return ReturnOrder(std::exchange(customer, nullptr));
        case StaffStatus::MoveToCookCooking:
        case StaffStatus::Cooking:
        case StaffStatus::MoveToCompany:
            // On the way between two stations none is taken.
            if (cook) LeaveCook(*std::exchange(cook, nullptr));
            Dish.Hide(false, false);
            PositionManager::S()->RemoveWaitCompany(this);
            return PositionManager::S()->ReturnDish(std::exchange(customer, nullptr), mission);
        case StaffStatus::BackToDinner:
            return ThrowDish(std::exchange(customer, nullptr));
        default:
            return;
    }
}
