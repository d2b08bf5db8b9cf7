#pragma once
// Takes orders and brings dishes from the counters to the guests.
#include "restaurant/people/role.h"

class Waiter : public Role<Waiter, HumanType::Waiter, Registry::Waiters, WaiterData>, public IWaiter {
  public:
    ICustomer* Customer() const { return customer; }
    void StartTakeOrder(ICustomer* newCustomer) override;
    void StartBring(PositionCounter* newCounter) override;
    void ForceMoveToCounter();  // there is nothing to bring any more

    void Interrupt() override;

  private:
    void AtDinner();
    void OrderTaken();
    void AtCounter();
    void Brought();

    Ref<ICustomer> customer;             // who orders, or gets the dish
    PositionCounter* counter = nullptr;  // where a dish is fetched
};
