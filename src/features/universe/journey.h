#pragma once
// What a journey to another world pays. The milestones that the player has reached there and his place on the
// board are paid together: when he renovates, and when the journey is over.
#include "app/screens/requests/universes.h"
#include "save/granting.h"
#include "save/universe_slot.h"
#include "tables/zone_universe_table.h"

namespace Journey {
// The places of a board share five prizes.
const LeaderBoardEntity* PrizeOf(const LevelUniverseEntity& level, int place);
// Of the player; none while he does not take part.
const LeaderBoardEntity* Prize(const UniverseSlot& slot, JourneyState state);
// While it runs: all that can be won on this level. Later: what it has come to.
std::vector<LootData> Rewards(const UniverseSlot& slot, JourneyState state);
int Reached(const LevelUniverseEntity& level, double coins);  // milestones
bool BoardCalls(const UniverseSlot& slot);                    // it is open, and he has not seen it yet
void FollowRanks(const UniverseSlot& slot);                   // the others have gone on
bool IsDue(const UniverseSlot& slot);                         // it is over, and not paid yet
// Pays, once. A level that is claimed pays what the player reaches there later when it is claimed again.
std::vector<Given> Claim(const UniverseSlot& slot, JourneyState state);
// The next house forgets what is still open on this level: pays it, and the race as it stands.
std::vector<Given> Leave(const UniverseSlot& slot);
}  // namespace Journey
