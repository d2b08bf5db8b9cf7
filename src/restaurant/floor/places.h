#pragma once
// The places of a restaurant, as its scene sets them up: tables, drive-in stops, cooking spots, counters and
// landing spots. All stand below the dispatcher's object.
#include <deque>

#include "core/channels.h"
#include "core/timer.h"
#include "restaurant/floor/records.h"

class Dish;
class Human;
class Machine;
class Machines;
class PositionTip;
class TipPrb;
class Vehicle;
class Waiter;
class Walker;

// A point.
class Position : public Component {
  public:
    bool Open = true;
    int Served = -1;  // of a seat: the dish on its plate
    Vec2 At() const { return Host().Position(); }
    bool IsNear(Vec2 point, float radius) const { return (At() - point).LengthSquared() <= radius * radius; }
};

class PositionNode : public Component {
  public:
    bool Open = false;
};

class PositionDinner : public PositionNode {
  public:
    OrderType Order = OrderType::Mid;     // where the bubbles of its guests show
    std::vector<Position*> PosCustomers;  // seats
    PositionTip* PosTip = nullptr;
    Position* PosWaiter = nullptr;

    std::vector<Position*> GetBlankCustomer() const;  // its open seats
    Vec2 Above() const;                               // its guests' heads
};

// A drive-in stop. Its seat is where the car stands.
class PositionDinnerOrder : public PositionDinner {
  public:
    int Index = 0;  // along its lane; below 0 cars only queue
    int Lane = 0;
    ::Vehicle* Vehicle = nullptr;  // that holds it

    Position* PosCustomer() const { return PosCustomers.front(); }
};

// Where one chef cooks at a station.
class PositionCook : public PositionNode {
  public:
    UIProgress* Progress = nullptr;
    std::string Skin;     // of its look
    float Closeness = 1;  // how small who cooks here is seen
    Position* PosChef = nullptr;
    Position* PosMachine = nullptr;  // of its look, which is tapped for the station

    Machines* Station() const { return station; }
    ::Machine* Look() const { return look; }
    ::Human* Cook() const { return cook; }              // who cooked here last
    const DishPtr& Current() const { return current; }  // cooking or cooked; null: none
    const DishData& Dish() const;

    virtual void Set(Machines* newStation);
    virtual void Unlock(bool force);  // force: as it was stored, without any show
    // The portion costs what it does now, however long it takes.
    void Cooking(SpeedPtr speed, ::Human& human, Callback<> complete);
    void CookingComplete();  // the portion is gone, the spot free
    void Stop();             // nobody cooks; what was done stays done
    void IncreaseProfit(float by);
    void Shift(float x);  // along the worktop, with who cooks here

  private:
    void OnChangeStat(Stat stat);
    float CalculatorSpeed() const;
    void Leave();

    Machines* station = nullptr;
    ::Machine* look = nullptr;
    Ref<::Human> cook;
    DishPtr current;
};

// A cooking spot that is an animal and walks about while nobody works there.
class PositionCookA : public PositionCook {
  public:
    void Set(Machines* newStation) override;
    void Move();  // to a new place, with rests between
    void StopMove();

  private:
    void Tick();
    Routine Wait();

    TickData tick{TimerType::Update, 0, {this, &PositionCookA::Tick}};
    Walker* legs = nullptr;
    RoutineHandle waiting;
};

// A place on the counter between chefs and waiters.
class PositionCounter : public PositionNode {
  public:
    Position *PosWaiter = nullptr, *PosDish = nullptr, *PosChef = nullptr;

    bool Waitting() const { return !waits.empty() && !dishes.empty(); }
    bool HasDish() const { return !dishes.empty(); }  // also one that somebody is coming for
    ICustomer* Served() const { return served; }      // after it was emptied at once: the last one's guest

    void ChefBringComplete(DishPtr dish);
    void WaitDish();  // calls for a waiter
    void WaiterRegisterBring(Waiter* waiter);
    void WaiterUnregister(Waiter* waiter);
    DishPtr WaiterBringComplete(Waiter* waiter);  // the top portion; null: there is none
    // Sends all it has to the guests at once.
    void ForceComplete(float profit);

  private:
    void ShowTop();

    std::vector<DishPtr> dishes;  // the last on top
    ::Dish* shown = nullptr;
    Ref<ICustomer> served;
    std::vector<Waiter*> waiters;  // on their way
    std::deque<std::shared_ptr<WaitDishCounterData>>
        waits;  // calls that nobody has followed, the oldest first
};

class IShuttle {
  public:
    virtual ~IShuttle() = default;
    virtual void CheckRemove() = 0;  // a guest has come back
};

// Where a shuttle lands.
class PositionShuttle : public PositionNode {
  public:
    Position* PosCustomer = nullptr;

    void Set(IShuttle* landed) { shuttle = landed; }
    void Active();  // its guests can come in
    void UnActive();

  private:
    IShuttle* shuttle = nullptr;
};

// The tips of a table, until the player collects them. Only the most special heap shows.
class PositionTip : public Position {
  public:
    bool CanReceive() const;
    void AddGold(double value);
    void AddTipEvent(double value, CurrencyType type);
    void AddTipEventSpecial(double value, CurrencyType type);

  protected:
    void OnCreate() override { evtLeave.AddListener({this, &PositionTip::CollectAll}); }

  private:
    void CollectAll();
    enum Kind { EventSpecial, Event, Gold };  // by rank
    struct Heap {
        TipPrb* Look = nullptr;
        double Value = 0;
        CurrencyType Type = CurrencyType::Coin;
    };
    void Add(Kind kind, double value, CurrencyType type, const std::string& name);
    void Receive(Kind kind);
    void Show();
    Heap heaps[3];
};

// Beside a table that is switched on later.
class EnablePositionDinner : public Component {
  protected:
    void OnEnable() override;
};
