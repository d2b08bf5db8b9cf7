#pragma once
// Takes orders and brings dishes from the counters to the guests.
#include "restaurant/agents/worker.h"

class Waiter : public Worker, public IWaiter {
  public:
    ::WaiterData WaiterData;

    void StartTakeOrder(ICustomer* newCustomer) override;
    void StartBring(PositionCounter* newCounter) override;
    void ForceMoveToCounter();  // there is nothing to bring any more

    using Worker::Set;
    void Set(const InitHumanData& init = {}) override;
    void ForceDestroy() override;
    void Free() override;
    void Interrupt() override;

  private:
    void SetWaiterStatus(WaiterStatus status);
    void AtDinner();
    void OrderTaken();
    void AtCounter();
    void Brought();

    Ref<ICustomer> customer;             // who orders, or gets the dish
    PositionCounter* counter = nullptr;  // where he fetches something
};
