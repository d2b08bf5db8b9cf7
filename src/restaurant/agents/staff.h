#pragma once
// Does all alone: takes orders, cooks, and brings each dish to the guest he cooked it for. Some dishes are
// made from the product of another station, so that he visits two.
#include "restaurant/agents/worker.h"

class Staff : public Worker, public IStaff {
  public:
    ::StaffData StaffData;

    ICustomer* Customer() const override { return customer; }
    int Mission() const override { return mission; }
    void StartCooking(PositionCook* newCook) override;
    void StartTakeOrder(ICustomer* newCustomer) override;
    void SetTakeOrder(ICustomer* newCustomer) override { customer = newCustomer; }
    void SetMission(int dish) override { mission = dish; }
    void StartCompany(PositionCook* next) override;

    using Worker::Set;
    void Set(const InitHumanData& init = {}) override;
    void ForceDestroy() override;
    void Free() override;
    void Interrupt() override;

  private:
    void SetStaffStatus(StaffStatus status);
    void AtDinner();
    void OrderTaken();
    void AtCook();
    void Cooked();
    void AtCompany();
    void Brought();

    Ref<ICustomer> customer;       // whom he serves
    PositionCook* cook = nullptr;  // that he holds
    int mission = 0;               // the dish that was ordered
};
