#pragma once
// The fair: a wheel that is turned for tickets, goals that pay some, a merchant, and a gift a day.
#include "save/purse/deal.h"

void OfferLotto();

namespace Lotto {
int Draw();            // a cabin of the wheel
Deal Turn(int cabin);  // its price, and what is in it
// Counts a turn for the level. Answers the gift of a new one, which is given already.
std::vector<LootData> CountTurn();

// What waits for the player.
bool CanTurn();
int GoalsReached();  // and not paid yet
bool MerchantWaits();
bool DailyWaits();
}  // namespace Lotto
