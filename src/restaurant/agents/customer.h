/*
 * Declares a guest whose visit is driven partly by his own walks, which end in Arrived and Left,
 * and partly by calls through ICustomer from those who serve him. StartOrder has to come first, as
 * it fills the seat that the later steps read.
 */
#pragma once
// The guest who comes on foot: sits down, orders, pays each portion as it comes, tips and leaves.
#include "restaurant/agents/human.h"

class UIOrder;

class Customer : public Human, public ICustomer {
  public:
    using Component::StartOrder;
    // Place and Dinner of the seat must be set, for they are used unchecked; Shuttle may be null.
    void StartOrder(const BlankCustomerData& seat);

    PositionDinner* Dinner() const override { return blank.Dinner; }
    ::CustomerData& CustomerData() override { return data; }
    const Dictionary<int, DishPtr>& DishData() const override { return dishes; }
    UIProgress* Progress() const override { return progress; }
    void WaiterTakeOrder() override;
    Object& GetTransform() const override { return Host(); }
    void ProgressOrder(SpeedPtr speed, Callback<> complete) override;
    void HideProgressOrder() override;
    void OrderComplete(const std::vector<DishPtr>& ordered) override;
    // One call for one portion; the last one sends him to the door.
    void Pay(const ::DishData& dish) override;
    void TakeOrder() override;
    void StopProgressOrder() override;
    void TelePort(Vec2 position) override { Human::TelePort(position); }

    using Human::Set;
    void Set(const InitHumanData& init = {}) override;
    void Run() override;
    void CalculatorSpeed() override;
    void InitData(const InitHumanData& init) override;
    void ForceDestroy() override;

  protected:
    void OnCreate() override;

  private:
    void MoveToDinner();
    void Arrived();
    void Hello();
    void Tip();
    void MoveToDoor();
    void Left();

    ::CustomerData data;
    // Kept until he is out of the door, though the seat is given away earlier.
    BlankCustomerData blank;
    // By dish id; an entry goes when its Amount reaches 0.
    Dictionary<int, DishPtr> dishes;  // still owed
    UIOrder* order = nullptr;
    UIProgress* progress = nullptr;
    CurrencyType currency = CurrencyType::Coin;  // that he pays in
};
