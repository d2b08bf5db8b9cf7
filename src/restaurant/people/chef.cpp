/*
 * Takes a dish from the machine to a counter in steps, each walk or cooking getting the next
 * method as its callback. Cooking ends with a record in PositionManager, and StartBring later
 * begins the second half, for this chef's own dish or one left by somebody else. The job status
 * tells Interrupt what has to be given back.
 */
#include "restaurant/people/chef.h"

#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/dish.h"

void Chef::StartCooking(PositionCook* newCook) {
    cook = newCook;
    SetJob({ChefStatus::MoveToCookCooking});
    GoToCook(*cook, {this, &Chef::AtCook});
}

void Chef::AtCook() {
    SetJob({ChefStatus::Cooking});
    StartCook(*cook, {this, &Chef::Cooked});
}

void Chef::Cooked() {
    SetJob({ChefStatus::CookingComplete});
    cooked = std::make_shared<CookingCompleteData>(this, std::exchange(cook, nullptr));
    PositionManager::S()->AddCookingCompleteChef(cooked);
}

void Chef::StartBring(const BringChefData& job) {
    bring = job;
    // A chef who still holds a waiting record skips the walk to the machine. The exchange drops
    // the record in the same step.
    if (std::exchange(cooked, nullptr)) return TakeDish();
    SetJob({ChefStatus::MoveToCookBring});
    Move.WakeUp();
    Move.Move(bring.Cook->PosChef->Host(), {this, &Chef::TakeDish});
}

void Chef::TakeDish() {
    SetDish(bring.Cook->Current(), bring.Cook->PosMachine->At());
    bring.Cook->CookingComplete();
    SetJob({ChefStatus::MoveToCounter});
    Move.Move(bring.Counter->PosChef->Host(), {this, &Chef::AtCounter});
    Chat.Show(ChatType::Bring);
}

void Chef::AtCounter() {
    PositionCounter* counter = std::exchange(bring, {}).Counter;
    Move.Idle(counter->PosDish->At());
    counter->ChefBringComplete(Dish.Data());
    Dish.Hide(false, true);
    Free();
}

// How far the dish has come decides what is handed back: before it is done its order waits again,
// once done it stays on offer without a chef, and when already carried it jumps to its counter.
void Chef::Interrupt() {
    Worker::Interrupt();
    switch (std::exchange(Job.Status, ChefStatus::None)) {
        case ChefStatus::MoveToCookCooking:
        case ChefStatus::Cooking:
            LeaveCook(*cook);
            return PositionManager::S()->AddWaitDishCustomers(std::exchange(cook, nullptr)->Dish().Id);
        case ChefStatus::CookingComplete:
            std::exchange(cooked, nullptr)->Chef = nullptr;
            return;
        case ChefStatus::MoveToCookBring:
            PositionManager::S()->AddCookingCompleteChef(
                std::make_shared<CookingCompleteData>(nullptr, bring.Cook));
            Registry::Counters.AddFree(std::exchange(bring, {}).Counter);
            return;
        case ChefStatus::MoveToCounter:
            Dish.Jump()->JumpToCounter(std::exchange(bring, {}).Counter);
            return Dish.Hide(false, true);
        default:
            return;
    }
}
