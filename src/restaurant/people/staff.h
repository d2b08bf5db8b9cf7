#pragma once
// Does all alone: takes orders, cooks, and brings each dish to the guest he cooked it for. Some dishes are
// made from the product of another station, so that he visits two.
#include "restaurant/people/role.h"

class Staff : public Role<Staff, HumanType::Staff, Registry::Staffs, StaffData>, public IStaff {
  public:
    ICustomer* Customer() const override { return customer; }
    int Mission() const override { return mission; }
    void StartCooking(const WaitCookingCookData& job) override;
    void StartTakeOrder(ICustomer* newCustomer) override;
    void SetMission(int dish) override { mission = dish; }
    void StartCompany(PositionCook* next) override;

    void Interrupt() override;

  private:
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
