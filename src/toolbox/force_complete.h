#pragma once
// Ends at once what somebody of the staff is doing: a walk is at its goal, or the bar is full. False: there
// is nothing that could be ended.
#include "restaurant/floor/collections.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/waiter.h"

namespace Hurry {
inline bool Arrive(Worker& worker) {
    worker.TelePort(worker.Move.Goal());
    return true;
}
inline bool TakeOrder(const ICustomer* customer) {
    if (customer) customer->Progress()->Complete();
    return customer;
}
inline bool Cook(const Worker& worker) {
    for (const PositionCook* spot : Registry::Cooks)
        if (spot->Cook() == &worker && spot->Progress->Running()) {
            spot->Progress->Complete();
            return true;
        }
    return false;
}
}  // namespace Hurry

inline bool ForceComplete(Waiter& waiter) {
    if (waiter.Job.Status == WaiterStatus::TakeOrder) return Hurry::TakeOrder(waiter.Customer());
    return waiter.Job.Status == WaiterStatus::BackToDinner && Hurry::Arrive(waiter);
}
inline bool ForceComplete(Chef& chef) {
    return chef.Job.Status == ChefStatus::MoveToCounter ? Hurry::Arrive(chef) : Hurry::Cook(chef);
}
// What was cooked is served at once, too.
inline bool ForceComplete(Staff& staff) {
    if (staff.Job.Status == StaffStatus::TakeOrder) return Hurry::TakeOrder(staff.Customer());
    if (staff.Job.Status == StaffStatus::BackToDinner) return Hurry::Arrive(staff);
    return Hurry::Cook(staff) && ForceComplete(staff);
}
