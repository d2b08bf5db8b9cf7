#pragma once
// The gifts for clovers.
#include "save/granting.h"

namespace Frenzy {
struct Step {
    int Mile = 0, Cost = 0;
    std::vector<LootData> Rewards{};
    bool Open = false;  // there is one left
    bool Full = false;  // and it can be taken
};
Step Next();
std::vector<LootData> RewardsOf(int mile);  // sums as the restaurant earns them now
std::vector<Given> Claim(int mile);         // once
}  // namespace Frenzy
