#pragma once
// The guest who comes on foot: sits down, and frees the seat after paying.
#include "restaurant/people/guest.h"

class Customer : public Guest {
  public:
    Customer() : Guest(HumanType::Customer) {}
    using Component::StartOrder;
    void StartOrder(const BlankCustomerData& seat);

    PositionDinner* Dinner() const override { return blank.Dinner; }
    void Run() override;

    void Pay(const ::DishData& dish) override;

  protected:
    OrderType BubbleSide() const override;
    void Served() override;

  private:
    void MoveToDinner();
    void Arrived();
    Routine StandUp();
    void MoveToDoor();
    void Left();

    BlankCustomerData blank;
};
