#pragma once
// Paying and getting as one step:
//
//     Deal deal{.Price = CurrencyData{CurrencyType::Diamond, 25}, .Location = "Shop", .LocationId = "Keys"};
//     deal.Rewards = {KeyData{KeyType::Golden, 1}};
//     if (!deal.Close()) Toast(deal.Lacks());
//
// All that can fail is checked before the first change. Then the price is taken, the rewards are given, and
// every record that changed is stored: a kill leaves all of it or nothing.
#include <functional>
#include <optional>

#include "save/purse/granting.h"

struct Deal {
    LootData Price = CurrencyData{};  // a currency or a key; none of it: free
    std::vector<LootData> Rewards{};
    std::string Location{}, LocationId{};  // as the analytics know them

    // What the player is told who can't pay; empty: the price can be paid.
    std::string Lacks() const;
    // What was given, or nothing when the price can't be paid. `change` does what else the price buys, say
    // opens a station, and saves it; when it throws, nothing is paid. Throws when a reward can't be given.
    std::optional<std::vector<Given>> Close(const std::function<void()>& change = {}) const;
};
