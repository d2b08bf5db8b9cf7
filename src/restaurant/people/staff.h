#pragma once
// Does all alone: takes orders, cooks, and brings each dish to the guest who ordered it. Some dishes are
// made from the product of another station, which is visited first.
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

    Ref<ICustomer> customer;       // who is served
    PositionCook* cook = nullptr;  // the cooking place that is taken
    int mission = 0;               // the dish that was ordered
};
