#pragma once
// What the player has bought, as far as it lasts.
#include "save/base_data_save.h"
#include "save/boost_save.h"

class ShopSave : public BaseDataSave, public IClock {
  public:
    Dictionary<int, BoostSave> Boosts;  // by position in the boost table
    int CountAllProfit = 0;             // how often all profits were raised for good

    void Fix() override;
    void FixClock(DateTime left) override;
};
MEMBERS(ShopSave, Boosts, CountAllProfit, key)
