#pragma once
// The slot machine of a journey. What a pull brings is drawn, paid and stored before the first reel turns.
#include <array>

#include "save/purse/granting.h"

struct Pulled {
    std::array<int, 3> Symbols{};  // rows of the pay table
    int Line = -1;                 // the symbol that paid; -1: none did
    std::vector<Given> Won;
};

namespace SlotMachine {
constexpr int LeafClover = 5;                                         // a symbol that pays also alone
LootData Symbol(int symbol);                                          // what the reels show for a symbol
double Cost(int times);                                               // in tickets
bool CanPull();                                                       // there are tickets for one pull
std::array<int, 3> Draw();                                            // each symbol is as likely as any other
int LineOf(const std::array<int, 3>& symbols);                        // the symbol of a pair or a triple
std::vector<LootData> TallyScore(const std::array<int, 3>& symbols);  // what they pay
// Multiplies all rewards, and the price in tickets. Nothing when the player has too few.
std::optional<Pulled> Pull(int times);
}  // namespace SlotMachine
