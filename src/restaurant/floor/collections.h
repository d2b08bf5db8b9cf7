#pragma once
// The places of the running map, and which of them are free. The dispatcher fills and clears them.
#include <deque>

#include "core/so_dictionary.h"
#include "restaurant/floor/places.h"

class CollectionPositionCook : public SOCollection<PositionCook*> {
  public:
    void Clear() override;
    void AddFree();  // all that are open
    void AddFree(PositionCook* cook);
    void RemoveFree(PositionCook* cook);
    PositionCook* GetFree(int dish) const;  // any one of the dish's station, or null

    PositionCook* GetRunning(Vec2 point, float radius) const;  // near there
    std::vector<PositionCook*> GetRunningSnowMan() const;      // by transformed chefs
    std::vector<PositionCook*> GetAllUnlock() const;

  private:
    Dictionary<int, std::vector<PositionCook*>> free;  // by dish
};

class CollectionPositionCounter : public SOCollection<PositionCounter*> {
  public:
    void Clear() override;
    void Init();  // all open ones are free
    void AddFree(PositionCounter* counter);
    void RemoveFree(PositionCounter* counter);
    // The nearest free one, else the nearest of all.
    PositionCounter* GetFree(Vec2 point) const;
    PositionCounter* GetWaitting() const;
    PositionCounter* GetWaitting(Vec2 point, float radius) const;  // near there

  private:
    std::vector<PositionCounter*> free;
};

class CollectionPositionDinner : public SOCollection<PositionDinner*> {
  public:
    void Clear() override;
    void Init();

    // Free seats; the first in the queue gets the next guest.
    const std::deque<BlankCustomerData>& BlankCustomers() const { return blankCustomers; }
    void AddBlankCustomers(const PositionDinner* table);
    void AddBlankCustomers(const BlankCustomerData& seat);
    BlankCustomerData RemoveBlankCustomers();
    // One more seat, at the first table that has room; second seats open when every table has a first one.
    void Open();

    // --- Drive-in lanes. Cars come in at the rearmost open stop and leave from the foremost.
    struct Lane {
        explicit Lane(int number) : Number(number) {}
        int Number = 0;
        std::vector<PositionDinnerOrder*> Stops;  // by Index
        int Order = -1;                           // the first open one; -1: none
        int Move = -1;                            // the Index of the last open one
    };
    const std::vector<Lane>& Lanes() const { return lanes; }
    const Lane* LaneOf(const PositionDinnerOrder* stop) const;
    void UpdateOrders();
    PositionDinnerOrder* NextOpen(const PositionDinnerOrder* stop) const;  // null at the end
    PositionDinnerOrder* BackOpen(const PositionDinnerOrder* stop) const;
    void OpenVehicle();  // one more stop

    PositionDinner* FindTipCanReceive() const;

  private:
    PositionDinnerOrder* Open(const PositionDinnerOrder* from, int step) const;
    std::deque<BlankCustomerData> blankCustomers;
    size_t row = 0, most = 0;  // seat of each table that opens next; most seats of a table
    std::vector<Lane> lanes;
};

namespace Registry {
extern CollectionPositionDinner Dinners;
extern CollectionPositionCook Cooks;
extern CollectionPositionCounter Counters;
}  // namespace Registry
