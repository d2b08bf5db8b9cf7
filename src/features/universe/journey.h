#pragma once
// What a journey to another world pays. The milestones that the player has reached there and the place on the
// board are paid together: when the player renovates, and when the journey is over.
#include "app/screens/requests/universes.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/granting.h"
#include "tables/zone_universe_table.h"

namespace Journey {
// The places of a board share five prizes.
const LeaderBoardEntity* PrizeOf(const LevelUniverseEntity& level, int place);
// For the player's place; none as long as the board is closed to the player.
const LeaderBoardEntity* Prize(const UniverseSlot& slot, JourneyState state);
// While the journey runs: all that can be won on this level. Later: what the player has won.
std::vector<LootData> Rewards(const UniverseSlot& slot, JourneyState state);
int Reached(const LevelUniverseEntity& level, double coins);  // how many milestones
bool BoardCalls(const UniverseSlot& slot);   // the board is open, and the player has not seen it yet
void FollowRanks(const UniverseSlot& slot);  // counts what the others earned
bool IsDue(const UniverseSlot& slot);        // the journey is over, and not paid yet
// Pays, once. A level that is claimed pays what the player reaches there later when it is claimed again.
std::vector<Given> Claim(const UniverseSlot& slot, JourneyState state);
// Pays what is still open on this level, and the race as it stands: the next level forgets both.
std::vector<Given> Leave(const UniverseSlot& slot);
}  // namespace Journey
