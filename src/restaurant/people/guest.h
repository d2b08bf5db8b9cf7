#pragma once
// What all guests do, however they come: order, pay each portion as it comes, and tip.
#include "restaurant/floor/places.h"
#include "restaurant/people/human.h"

class UIOrder;

class Guest : public Human, public ICustomer {
  public:
    explicit Guest(HumanType type) { Data.Type = type; }

    ::CustomerData& CustomerData() override { return data; }
    const Dictionary<int, DishPtr>& DishData() const override { return dishes; }
    UIProgress* Progress() const override { return progress; }
    void WaiterTakeOrder() override;
    Object& GetTransform() const override { return Host(); }
    void ProgressOrder(SpeedPtr speed, Callback<> complete) override;
    void HideProgressOrder() override;
    void OrderComplete(const std::vector<DishPtr>& ordered) override;
    void Pay(const ::DishData& dish) override;
    void TakeOrder() override;
    void StopProgressOrder() override;
    void TelePort(Vec2 position) override { Human::TelePort(position); }

    using Human::Set;
    void Set(const InitHumanData& init = {}) override;
    void CalculatorSpeed() override;
    void InitData(const InitHumanData& init) override;

  protected:
    void OnCreate() override;
    void OnDisable() override;
    virtual OrderType BubbleSide() const { return Dinner()->Order; }
    virtual bool Tips(double chance) const;
    virtual void Served() = 0;  // all is paid

    ::CustomerData data;

  private:
    void Greet();  // on the way in
    void Tip();

    Dictionary<int, DishPtr> dishes;  // still owed
    UIOrder* order = nullptr;
    UIProgress* progress = nullptr;
    CurrencyType currency = CurrencyType::Coin;  // in which the guest pays
};
