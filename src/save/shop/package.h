#pragma once
// What the packages of the shop bring today.
#include <optional>

#include "core/rewards.h"

namespace Package {
// The special of the day, all that is in a piggy bank, the tickets and points of the event that runs.
std::vector<LootData> Rewards(PackageType type);
std::vector<LootData> WithCard(int special);  // what comes with it
// The special of the closet pack: one of the events of now, else the one whose turn it is; -1: nobody.
int InCloset(int turn);
bool OfUniverses(PackageType type);     // it is sold on journeys
::Point PointsOf(PackageType type);     // whose points are among it
::EventType EventOf(PackageType type);  // in which it is sold; None: always

// The piggy bank that a package breaks; none for all others.
std::optional<CurrencyType> PotOf(PackageType type);
float FullnessOf(CurrencyType pot);  // 1: full; it breaks from a half on
PackageType PotHere();               // the piggy bank that fills in the world that is played
}  // namespace Package
