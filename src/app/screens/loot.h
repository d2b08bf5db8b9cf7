#pragma once
// Giving and showing are two things: what the player gets belongs to the player, and is stored, as soon as
// it is given; what follows only shows it, and may be left out. The ways, by what there is to give and what
// is to be seen of it:
//
//     a price and what it buys    Deal (save/purse/deal.h), then as below with Loot::Bought(the answer)
//     rewards, in the popup       scene->Show<UILoot>({Loot::Reward(rewards, "Shop", "Keys")})
//     rewards, as flying icons    Loot::Fly(Loot::Give(rewards, "Renovate", "Chest"))
//     rewards, as suits them      Loot::Present(Loot::Reward(rewards, "Easter", "Milestone"), button)
//     one currency, flying        scene->Fix->Loot
//     one currency, unseen        records.User.AddCurrency (save/purse/user_save.h)
//     rewards, below all screens  Granting::Give (save/purse/granting.h)
//
// Cards and chests are shown one by one afterwards, once nothing else is open. What flies is declared where
// it flies to, in hud/ui_fix_main.h.
#include <functional>

#include "core/game_event.h"
#include "core/rewards.h"

class Object;
class HumanSave;
struct Given;

using GameEventLootType = GameEvent<LootType>;
inline GameEventLootType evtLootReward;  // a reward of this kind was given

struct LootOptions {
    bool IsEquip = true, IsSpecial = true;  // cards are shown one by one
    bool AllCurrencyMachine = false;        // coins count by what the restaurant earns
    bool Skip = false;                      // the rest of the cards can be skipped
    // What else changes, say that today's gift is taken, and saves that: both happen, or neither.
    std::function<void()> Also = {};
};

namespace Loot {
// Gives each reward as it stands; answers what was given: cards that only name a rarity are drawn.
std::vector<LootData> Give(const std::vector<LootData>& rewards, const std::string& location,
                           const std::string& locationId, LootOptions options = {});
// Gives them as one list: equal things are added up, chests left out, and all can be looked at again.
std::vector<LootData> Reward(const std::vector<LootData>& rewards, const std::string& location,
                             const std::string& locationId, LootOptions options = {});
// What a Deal has given already, to be shown like all else.
std::vector<LootData> Bought(const std::vector<Given>& given);

// A card of special staff that the player has just got; then those still to be shown, one by one.
void ShowSpecial(const HumanSave& card, bool skip);
void ShowNextSpecial(bool skip);
void ShowNextDish();
void SkipCards();  // shows all that came with the cards as one list, unless the player has seen it
}  // namespace Loot
