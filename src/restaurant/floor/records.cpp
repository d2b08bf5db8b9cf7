/*
 * Works out a station's price, upgrade cost and cooking time from its table row, level and the
 * stats. Init has to run first, since prices and the level limit come from the row it finds.
 */
#include "restaurant/floor/records.h"

#include "restaurant/floor/registries.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void DishData::Perfect() {
    if (!std::exchange(IsPerfect, true)) Profit *= DataManager::Live->GameConfig.PerfectDish;
}

void DishData::Silver() {
    if (!std::exchange(IsSilver, true)) Profit *= DataManager::Live->GameConfig.SilverDish;
}

void MachineData::Init() {
    Entity = DataManager::Base->ZoneB.Level().Machine.Find(Dish.Id);
    if (!Entity)
        throw std::runtime_error("Table ZoneB has no station for dish " + std::to_string(Dish.Id) +
                                 " on this map");
    CookingTime = Entity->Time;
    Upgrade = Entity->Upgrade;
}

// A first price of 10 with a rate of 2 gives 10 * 8 = 80 at level 3, and 40 if the stat is 2.
double MachineData::GetUpgrade() const {
    return Upgrade * std::pow(Entity->RateUpgrade, Level) / Registry::Stats[Stat::MachineUpgrade];
}

float MachineData::GetCookingTime() const {
    return CookingTime / Registry::Stats[Stat::CookingTime] / Registry::Stats[Stat::MachineSpeed];
}

// Dish keeps its old prices after a change of level, profit or stat until this runs again.
void MachineData::UpdatePrice() {
    Dish.Base = Entity->Price * Profit * std::pow(Entity->RatePrice, Level);
    Dish.Price = Dish.Base * Registry::Stats[Stat::FoodProfit];
}

void MachineData::LevelUp() {
    Level = std::min(Level + 1, Entity->Milestone.back());
}
