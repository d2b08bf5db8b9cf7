#pragma once
// The dispatcher: once a frame it brings waiting work together with who and what is free. Guests, workers and
// places only hand their work in.
#include <deque>

#include "restaurant/floor/collections.h"

class Customer;

class PositionManager : public Component {
  public:
    PositionManager() { running = this; }
    static PositionManager* S() { return running; }  // of the running map

    // A lane gets its next car once the last one has passed the gate.
    bool IsSpawnVehicle = true, IsSpawnVehicle_2 = true;
    // Dishes that can be ordered, the level's first one first.
    const std::vector<int>& Dish() const { return dishes; }

    // --- Work.
    void AddWaitSeat(Customer* guest);  // at the door
    void AddTakeOrderCustomers(ICustomer* customer);
    void AddWaitDishCustomers(int dish) { waitDishCustomers.push_back(dish); }  // to be cooked
    void AddCookingCompleteChef(std::shared_ptr<CookingCompleteData> portion);
    void AddWaitDishCounter(std::shared_ptr<WaitDishCounterData> portion);
    void RemoveWaitDishCounter(const std::shared_ptr<WaitDishCounterData>& portion);
    void AddActiveShuttle(PositionShuttle* shuttle);
    void AddWaitCompany(IStaff* staff);
    void RemoveWaitCompany(IStaff* staff);
    // A guest wants a portion; also when somebody who would have cooked and brought it hands it back.
    void ReturnDish(ICustomer* customer, int dish);
    // Who gets a portion, the longest waiting first; null: nobody waits for such a dish.
    ICustomer* GetCustomerWaitDish(int dish);

    // --- Orders.
    void CustomerOrder(ICustomer* customer);  // draws one, and has it cooked
    void IncreaseOrder(const OrderData& data);
    void DecreaseOrder(const OrderData& data);

    int StartOrder() const override { return 1000; }  // begins the day when all others are ready

  protected:
    void OnStart() override;
    void OnDisable() override;

  private:
    void OnOpenMachine(int id);
    void CheckMachineOldEvent();
    void Tick();
    void CheckBlankCustomers();
    void CheckBlankVehicle();
    void CheckActiveShuttle();
    void CheckTakeOrderCustomers();
    void CheckWaitDishCustomer();
    void CheckCookingCompleteChef();
    void CheckWaitDishCounter();
    void CheckWaitCompany();
    int NextDish(const std::vector<int>& ordered);

    inline static Ref<PositionManager> running;
    TickData tick{TimerType::Update, 0, {this, &PositionManager::Tick}};
    double nextCustomer = 0;          // not earlier than this
    bool moon = false, farm = false;  // universes with rules of their own

    std::deque<Ref<Customer>> waitSeats;
    std::deque<Ref<ICustomer>> takeOrderCustomers;
    std::vector<int> waitDishCustomers;  // to be cooked
    std::deque<std::shared_ptr<CookingCompleteData>> cookingCompleteChefs;
    std::deque<std::shared_ptr<WaitDishCounterData>> waitDishCounters;
    // One for each portion that is not on its way to a guest yet, the oldest first. Who takes a portion to
    // bring it, or cooks one to bring it, too, takes an entry of that dish with it.
    std::vector<WaitDishCustomerData> orderCustomers;
    std::deque<PositionShuttle*> activeShuttles;
    std::vector<Ref<IStaff>> staffWaitCompany;  // with the product of one station for the next

    std::vector<int> machine;  // a dish for every open cooking spot: dishes are ordered in turn
    std::vector<int> dishes;
    size_t index = 0;  // of the turn
    Dictionary<int, OrderData> order;
};
