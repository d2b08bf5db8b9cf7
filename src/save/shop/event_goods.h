#pragma once
// Whatever counts only in an event: tickets, shovels, points. Who has paid for some and gets them after its
// end finds them when it comes back.
#include "core/rewards.h"

namespace EventGoods {
// Each of the two slots counts some of them by a name of its own.
CurrencyType InSlot(CurrencyType currency, bool special);
// Keeps what has come too late, and answers what to give now. `points`: whose points are among it. The shop's
// record is still to be saved.
std::vector<LootData> KeepLate(std::vector<LootData> rewards, ::Point points);
void GiveLate(EventType begun, bool special);
}  // namespace EventGoods
