#pragma once
// What passes between the dispatcher, people, places and stations while a restaurant runs, and the roles in
// which the dispatcher knows people. None of it is stored.
#include <memory>
#include <string>
#include <vector>

#include "core/enums.h"
#include "platform/dictionary.h"
#include "platform/world/object.h"

class PositionCook;
class PositionCounter;
class PositionDinner;
class PositionShuttle;
class Position;
class Template;
class UIProgress;
struct MachineEntity;

// The dish of a station, a dish of an order, or a cooked portion.
struct DishData {
    int Id = 0;        // a DishType
    double Base = 1;   // price before the profits of the whole restaurant
    double Price = 1;  // price with those profits
    int Amount = 1;    // of an order: portions still owed
    bool IsPerfect = false, IsSilver = false;
    float Profit = 1;  // factor of this portion alone

    void Perfect();  // each counts once
    void Silver();
    void IncreaseProfit(float by) { Profit *= by; }
    double GetPrice() const { return Price * Profit; }
    double GetBase() const { return Base * Profit; }
};
// Shared by all who hold the same portion.
using DishPtr = std::shared_ptr<DishData>;

// What a station costs and brings just now. Levels count from 0, players see one more.
struct MachineData {
    DishData Dish;
    int Level = 0;
    int Machine = 0;                        // its last open cooking spot
    int Reward = -1;                        // its last milestone
    float Profit = 1;                       // from milestones, upgrades and skills
    double Upgrade = 1;                     // price of its first level
    float CookingTime = 5;                  // seconds, before stats
    const MachineEntity* Entity = nullptr;  // its row

    void Init();                // for the player's map
    double GetUpgrade() const;  // price of the next level
    float GetCookingTime() const;
    void UpdatePrice();
    void IncreaseProfit(float by) { Profit *= by; }
    void DecreaseCookingTime(float by) { CookingTime /= by; }
    void DecreaseUpgrade(float by) { Upgrade /= by; }
    void LevelUp();  // never beyond the last milestone
};

// How fast something is done; a bar that measures it follows every change.
struct SpeedData {
    bool Running = true;
    float Value = 0;
};
using SpeedPtr = std::shared_ptr<SpeedData>;

struct HumanData {
    std::string Identity;
    HumanType Type = HumanType::Waiter;
    HumanStatus Status = HumanStatus::None;
    ::Direction Direction = ::Direction::IV;
    float BaseOrderSpeed = 1, BaseCookingSpeed = 1, BaseMoveSpeed = 1;  // before stats
    SpeedPtr OrderSpeed = std::make_shared<SpeedData>();
    SpeedPtr CookingSpeed = std::make_shared<SpeedData>();
    float MoveSpeed = 0;
    bool IsComplete = false;  // transformed by a skill: cooks at once

    // Pauses taking orders and cooking.
    void Play(bool on) { OrderSpeed->Running = CookingSpeed->Running = on; }
};

// What an upgrade switches on.
struct OpenData {
    std::vector<Object*> Item;
};

struct StatData {
    ::Stat Stat = ::Stat::None;
    float Value = -1;  // -1 changes nothing
};

// As long as the dispatcher has it, a dish is ordered more often.
struct OrderData {
    int Dish = 0;
    float Rate = 0;  // chance, for each dish that is drawn
};

struct CustomerData {
    CustomerStatus Status = CustomerStatus::None;
};
struct WaiterData {
    WaiterStatus Status = WaiterStatus::None;
};
struct ChefData {
    ChefStatus Status = ChefStatus::None;
};
struct StaffData {
    StaffStatus Status = StaffStatus::None;
};
struct WorkerData {
    WorkerStatus Status = WorkerStatus::None;
    bool Listener = true;                                                  // gets jobs at all
    float RatioMoveSpeed = 1, RatioOrderSpeed = 1, RatioCookingSpeed = 1;  // factors of this one alone
    float Sprint = 0;                                                      // on top of the speed
};

struct BlankCustomerData;
struct BringChefData;
struct WaitCookingCookData;

// --- Roles. Whatever begins with Start takes a worker out of the free ones at once; who is done
// comes back alone.

class ICustomer {
  public:
    virtual ~ICustomer() = default;
    virtual PositionDinner* Dinner() const = 0;  // the guest's seat, and where the dishes go
    virtual ::CustomerData& CustomerData() = 0;
    virtual const Dictionary<int, DishPtr>& DishData() const = 0;  // still owed, by dish
    virtual UIProgress* Progress() const = 0;
    virtual void WaiterTakeOrder() = 0;  // somebody is coming to take the order
    virtual Object& GetTransform() const = 0;
    virtual void ProgressOrder(SpeedPtr speed, Callback<> complete) = 0;
    virtual void HideProgressOrder() = 0;
    virtual void OrderComplete(const std::vector<DishPtr>& dishes) = 0;  // each dish once
    virtual void Pay(const ::DishData& dish) = 0;  // a portion has come; what was never ordered is ignored
    virtual void TakeOrder() = 0;                  // wants to order
    virtual void StopProgressOrder() = 0;
    virtual void TelePort(Vec2 position) = 0;
};

class IWaiter {
  public:
    virtual ~IWaiter() = default;
    virtual void StartTakeOrder(ICustomer* customer) = 0;
    virtual void StartBring(PositionCounter* counter) = 0;  // to whom the dispatcher names
};

class IChef {
  public:
    virtual ~IChef() = default;
    virtual Object& SceneObject() const = 0;
    virtual void StartCooking(PositionCook* cook) = 0;
    virtual void StartBring(const BringChefData& job) = 0;
};

// Takes orders, cooks, and brings the dishes, too.
class IStaff {
  public:
    virtual ~IStaff() = default;
    virtual ICustomer* Customer() const = 0;
    virtual int Mission() const = 0;  // the dish that was ordered
    virtual void StartCooking(const WaitCookingCookData& job) = 0;
    virtual void StartTakeOrder(ICustomer* customer) = 0;
    virtual void SetMission(int dish) = 0;
    // Takes the product of one station to the next.
    virtual void StartCompany(PositionCook* cook) = 0;
};

// --- Work that waits for the dispatcher.

struct BlankCustomerData {  // a free seat
    PositionDinner* Dinner = nullptr;
    Position* Place = nullptr;
    PositionShuttle* Shuttle = nullptr;  // by which the guest came
};
struct WaitDishCustomerData {  // a portion that a guest waits for
    DishPtr Dish;              // to be served: the very record of the guest's order
    Ref<ICustomer> Customer;
};
struct WaitCookingCookData {  // a dish to be cooked for a guest
    PositionCook* Cook = nullptr;
    ICustomer* Customer = nullptr;
};
struct CookingCompleteData {  // a cooked portion at its cooking spot
    Ref<IChef> Chef;          // null: any free one may carry it
    PositionCook* Cook = nullptr;
};
struct BringChefData {
    PositionCook* Cook = nullptr;
    PositionCounter* Counter = nullptr;
};
struct WaitDishCounterData {  // a portion on a counter
    PositionCounter* Counter = nullptr;
    DishPtr Dish;
};

// --- The roster.

struct ConditionMergeHumanData {  // why a merge is refused
    int IdMachine = -1;           // the station to open first
    int Level = 0;
};
struct InitHumanData {
    std::string Identity;  // of a stored worker; empty: a new one
    int Id = -1;
};
// Where people of a kind come in and may walk about; filled by the scene.
struct SpawnHumanData {
    HumanType Type = HumanType::Customer;
    const ::Template* Template = nullptr;
    std::vector<Object*> Parents;
    Rect Walk;  // units of the world; y is its lower edge
    size_t Current = 0;

    Object* OrderParent() {  // in turn
        Object* parent = Parents[Current];
        Current = (Current + 1) % Parents.size();
        return parent;
    }
};
