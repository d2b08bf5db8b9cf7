#pragma once
// Gives rewards to the player: they count at once, and are stored. Knows no screen.
#include <functional>

#include "core/rewards.h"
#include "save/staff/humans_save.h"

// What came of a reward, for whoever shows it.
struct Given {
    LootData Reward;
    bool New = false;                 // the first of its kind
    int Diamonds = 0;                 // came instead: its cards can rise no further
    std::optional<HumanSave> Card{};  // of special staff, as it was then
};

namespace Granting {
// What one dish of every open station brings together, as those know it who run them.
inline std::function<double()> GetIncome = [] { return 0.; };
// A reward of coins counts by it, any other as it is.
LootData OfIncome(LootData reward);
// What a list comes to: equal things added up, cards drawn that are named by their rarity only. Chests are
// left out: they are given one by one.
std::vector<LootData> Prepare(const std::vector<LootData>& rewards);
// Whether there is what it names.
bool Knows(const LootData& reward);
// Throws one clear sentence when something of the list can't be given.
void Check(const std::vector<LootData>& rewards);
// Each in its turn. Checks them first, so an error changes nothing.
std::vector<Given> Give(const std::vector<LootData>& rewards, const std::string& location,
                        const std::string& locationId);
// Cards of special staff stay in the world in which they come, and vanish with its journey. What the player
// has won or paid for there belongs to home as well: there are the cards of a list given once more.
void KeepAtHome(const std::vector<LootData>& rewards, const std::string& location,
                const std::string& locationId);
}  // namespace Granting
