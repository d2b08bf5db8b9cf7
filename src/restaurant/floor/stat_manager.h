#pragma once
// Brings every bonus of the player into Registry::Stats when a map begins, and keeps them there as they
// change. Whoever gives a bonus for a while posts AddStat, and takes it back by RemoveStat with the same
// value.
#include "platform/world/routine.h"
#include "restaurant/floor/records.h"

class HumanSave;
struct HelperData;

class StatManager : public Component {
  public:
    // Parts of the food's profit, as the boost screens show them.
    float ProfitSpecial = 1;       // 1 and what special staff brings
    float ProfitDishCreative = 1;  // 1 and what the recipe book brings
    float ProfitInviteHelper() const { return profitHelper; }
    // What a special brings with the stars of this card, at work here or not.
    static float ProfitOf(const HumanSave& card);

    // Takes it back after so many seconds of real time; -1: never.
    void AddStat(const StatData& data, double seconds);
    void RemoveStat(const StatData& data, double seconds);

  protected:
    void OnCreate() override;

  private:
    Routine Later(double seconds, StatData data, bool add);
    void Add(const StatData& data) { AddStat(data, -1); }
    void Remove(const StatData& data) { RemoveStat(data, -1); }
    void Equip(int id);
    void UnEquip(int id);
    // What the player has brings these:
    static void StatCollection();
    void StatSpecial();
    void StatCollectionDish();
    void StatShop();
    void OnHelper(const HelperData& helper);
    void OnUnHelper();

    float profitHelper = 0;
    int allProfit = 0;  // purchases that count already
    float special = 1;  // the factor of special staff and helper that stands in the registry
};
