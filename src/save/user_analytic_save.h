#pragma once
// What analytics know of the player's whole time in the game.
#include "save/base_data_save.h"

class UserAnalyticSave : public BaseDataSave {
  public:
    int AdsCount = 0;  // watched to their reward
    int PurchaseCount = 0;
    float PurchaseRevenue = 0;
    float OnlineTime = 0;  // seconds, up to the last save

    void Fix() override;
    void Save() override;

    void AddAdsCount(int amount) { AdsCount += amount; }
    void AddPurchaseCount(int amount) { PurchaseCount += amount; }
    void AddPurchaseRevenue(float amount) { PurchaseRevenue += amount; }

  private:
    double realTimeToLatestSaveGame = -1;  // unknown until the first Fix
};
MEMBERS(UserAnalyticSave, AdsCount, PurchaseCount, PurchaseRevenue, OnlineTime, key)
