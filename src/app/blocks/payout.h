#pragma once
// A sum that a window shows. It is the player's at once, whatever becomes of the window, but the purse counts
// it only when it flies there:
//
//     void UIOfflineReward::Show() { ...; payout.Give(earned, "OfflineReward", "Free"); }
//     void UIOfflineReward::Hide() { ...; payout.Fly(); }
#include <vector>

#include "core/rewards.h"

class Object;

class Payout {
  public:
    void Give(const CurrencyData& sum, const std::string& location, const std::string& locationId);
    void Keep(const std::vector<LootData>& rewards);  // for rewards that were given already
    void Fly(Object* from = nullptr);
    void Release();  // the purse counts it, and nothing flies

  private:
    std::vector<CurrencyData> given;
};
