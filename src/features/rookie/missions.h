#pragma once
// How far the missions of the seven days are.
#include "save/events/rookie_save.h"
#include "save/purse/granting.h"
#include "tables/shop_tables.h"

struct MissionProgress {
    double Current = 0, Target = 1;
    bool Complete() const { return Current >= Target; }
};

namespace Missions {
constexpr int Days = 7;

MissionProgress Of(const RookieMissionEntity& mission, int day);
bool Offered(const RookieMissionEntity& mission, int day);
bool Received(const RookieMissionEntity& mission, int day);
bool Waits(int day);  // one of that day can be claimed
bool GiftWaits();     // the points suffice for one
// The seven days are over: gives all that the player has reached and not taken, once.
std::vector<Given> End();
int Diamonds(const RookieMissionEntity& mission, int day);
std::string Text(const RookieMissionEntity& mission, int day);
}  // namespace Missions
