#pragma once
// What the player is given is his here, at once and stored. Knows no screen.
#include "core/rewards.h"

namespace Granting {
// What a list comes to: equal things added up, cards drawn that are named by their rarity only. Chests are
// left out: they are given one by one.
std::vector<LootData> Prepare(const std::vector<LootData>& rewards);
// Each kind of reward has its line in both; others are lost, which is logged.
bool Keeps(const LootData& reward);
// Cards of what can rise no further are paid in diamonds; answers how many.
int Give(const LootData& reward, const std::string& location, const std::string& locationId);
}  // namespace Granting
