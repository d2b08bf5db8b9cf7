#pragma once
// The gifts for clovers, which the slot machine pays.
#include "save/purse/granting.h"

namespace Frenzy {
struct Step {
    int Mile = 0, Cost = 0;
    std::vector<LootData> Rewards{};
    bool Open = false;  // false: all gifts are taken
    bool Full = false;  // there are enough clovers for the gift
};
Step Next();
std::vector<LootData> RewardsOf(int mile);  // sums grow with what the restaurant earns
std::vector<Given> Claim(int mile);         // once
}  // namespace Frenzy
