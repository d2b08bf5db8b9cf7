#pragma once
// The restaurants: for each map its stations, orders, upgrades and tasks, and the values of the map itself.
#include "core/cells.h"
#include "tables/upgrade_rows.h"
#include "tables/zoned_table.h"

// A station, which makes one dish.
struct MachineEntity {
    int Id = 0;                  // the dish
    double Unlock = 0;           // price of opening it
    double Upgrade = 0;          // price of its first level
    float Time = 0;              // seconds to make a dish
    double Price = 0;            // what a dish brings at first
    float RateUpgrade = 0;       // growth of the upgrade's price by level
    float RatePrice = 0;         // growth of the dish's price by level
    std::vector<int> Milestone;  // ascending levels; the last is the highest that the station reaches
    std::vector<std::vector<UpgradeMachineData>> Reward;  // for each milestone
    int Merge = 1;        // level to which staff can be merged once the station is open
    float PositionY = 0;  // where the camera looks to show it
    double Offline = 0;
};
MEMBERS(MachineEntity, Id, Unlock, Upgrade, Time, Price, RateUpgrade, RatePrice, Milestone, Reward, Merge,
        PositionY, Offline)
using DB_ZoneB = RowsOf<"ZoneB">;

struct TypeOrderEntity {
    int Type = 0;          // the dish
    std::vector<int> Max;  // most portions, by number of cooking spots, from one on
};
MEMBERS(TypeOrderEntity, Type, Max)
using DB_MaxOrder = RowsOf<"MaxOrder">;

struct OrderEntity {
    int Amount = 0;  // holds while so many dishes are open
    int Max = 0;     // most different dishes in an order
    Dictionary<int, TypeOrderEntity> Type;

    void AddType(const Row& row);
};
MEMBERS(OrderEntity, Amount, Max)
using DB_Order = RowsOf<"Order">;

struct TasksMainEntity {
    int Id = 0;  // 0, 1, 2 ... in the order in which they come
    TaskData Complete;
    int Milestone = 0;      // how often, how many, how high
    float IncreReward = 0;  // pays so many times what all stations bring
};
MEMBERS(TasksMainEntity, Id, Complete, Milestone, IncreReward)
using DB_TasksMain = RowsOf<"TasksMain">;

struct LevelEntity {
    Dictionary<int, MachineEntity> Machine;
    Dictionary<int, OrderEntity> Order;  // by number of open dishes
    std::vector<UpgradeEntity> Upgrade;  // saved progress knows them by position
    Dictionary<int, TasksMainEntity> TasksMain;

    int Level = 0;
    int Base = 1;              // coins at the start
    double Renovate = 1;       // price of moving on to the next map
    std::vector<float> Buy;    // weights of what a hire brings: Waiter, Chef, Staff
    std::vector<double> Cost;  // what a worker who is sent away brings, by level; none: nobody is
    LootData Chest;            // for finishing the map
    float Tip = 0;             // chance of one
    float CustomerSpeed = 1;   // factors
    float WorkerSpeed = 1;
    double BaseOffline = 0;   // earnings of a break: this, and for each minute ...
    double IncreOffline = 0;  // ... so many times what all stations bring
    int CountChat = 0;        // most speech bubbles of staff at once
    float Special = 0.5f;     // chance that a waiter, not a chef, makes place for special staff
    float ScaleCamera = 9.6f;
    std::vector<OutSideType> OutSide;  // who passes in the street
    bool Open = false;                 // whether the map can be entered

    // A row of one of the tables about its things.
    void AddMachine(const Row& row);
    void AddOrder(const Row& row);
    void AddUpgrade(const Row& row);
    void AddTasksMain(const Row& row);
};
MEMBERS(LevelEntity, Level, Base, Renovate, Buy, Cost, Chest, Tip, CustomerSpeed, WorkerSpeed, BaseOffline,
        IncreOffline, CountChat, Special, ScaleCamera, OutSide, Open)
using ZoneEntity = ZoneOf<LevelEntity>;

class ZoneTable : public ZonedTable<LevelEntity> {
  public:
    void GetDatabase() override;

    // The zone and level of the map that the player is on now. Throws when there is no such map.
    const ZoneEntity& Zone() const;
    const LevelEntity& Level() const;
};
