#pragma once
// The merge board: what lies on it, the essences won there, and when water comes. The water itself is a
// currency.
#include "save/base_data_save.h"
#include "save/purse/card_rewards.h"

// A piece.
struct DishSave {
    std::string Identity;  // also its key
    DishCreativeType Type = DishCreativeType::Sour;
    int Level = 0;
    int NodeX = 0, NodeY = 0;  // its cell: the row, the column

    void SetNode(int x, int y) { NodeX = x, NodeY = y; }
    void SetLevel(int value) { Level = value; }
};
MEMBERS(DishSave, Identity, Type, Level, NodeX, NodeY)

class CreativeSave : public BaseDataSave, public IClock {
  public:
    ::Dictionary<DishCreativeType, ::Dictionary<std::string, DishSave>> Dictionary;
    ::Dictionary<DishCreativeType, double> Currency;  // essences
    DateTime TimeAddWater;                            // the next water is due
    DateTime LastOpenTime;                            // the water station takes an ad again

    void Fix() override;
    void FixClock(DateTime left) override;
    void Clear() override;

    TimeSpan TimeOut() const;                                               // since water was due
    DishSave& GetDish(DishCreativeType type, const std::string& identity);  // made when there is none
    void DestroyDish(DishCreativeType type, const std::string& identity);
    void IncreaseCurrency(DishCreativeType type, double value);
    void DecreaseCurrency(DishCreativeType type, double value);
    void SetLastTime(double seconds);
    void SetLastOpenTime(int64_t seconds);  // saves
};
MEMBERS(CreativeSave, Dictionary, Currency, TimeAddWater, LastOpenTime, key)

// A card of the recipe book.
struct DishsSave {
    int Id = 0;
    int Level = -1;    // -1: not owned; 1: won more than once
    bool New = false;  // the player has looked at the dish

    void OpenDish() { Level = Level == -1 ? 0 : 1; }
};
MEMBERS(DishsSave, Id, Level, New)

using RewardDishSave = RewardCardSave;

class CollectionDishSave : public BaseDataSave {
  public:
    Dictionary<int, DishsSave> Dish;
    CardRewards Rewards;   // won, but not shown yet
    bool NewDish = false;  // one came since the player last looked

    void Fix() override;
    float Profit() const;       // what all dishes of the book multiply the profit of all food by
    bool ReciveReward(int id);  // true: the first card of this dish. Saves
    void ReciveReward(int id, const RewardDishSave& data);  // keeps it to be shown later; saves
    // The card to show next, and whether it was the first of its kind; id -1: none is left.
    std::pair<int, bool> GetReward();
    void OldDish(int id);  // the player has looked at the dish; saves
};
MEMBERS(CollectionDishSave, Dish, Rewards, NewDish, key)
