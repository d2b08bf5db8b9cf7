#pragma once
// How everybody gives the player something. Giving and showing are two things: what he gets is his, and
// stored, when Give or Reward returns; what follows only shows it, and may be left out.
//
//     Loot::Fly(Loot::Give(rewards, "Renovate", "Chest"));                        // into the purse
//     MainGameScene::S()->Show<UILoot>({Loot::Reward(rewards, "Shop", "Keys")});  // in the reward popup
//     Loot::Present(Loot::Reward(rewards, "Easter", "Milestone"), &btnClaim->Host());  // what suits them
//     MainGameScene::S()->Show<UILoot>({Loot::Bought(btnBuy->Got())});            // what he paid for
//
// Cards and chests are shown one by one afterwards, once nothing else is open.
#include "core/game_event.h"
#include "core/rewards.h"

class Object;
class HumanSave;
struct Given;

inline GameEvent<LootType> evtLootReward;  // something of this kind was given

struct LootOptions {
    bool IsEquip = true, IsSpecial = true;  // cards are shown one by one
    bool AllCurrencyMachine = false;        // coins count by what the restaurant earns
    bool Skip = false;                      // and the rest of the cards can be skipped
};

namespace Loot {
// Each as it stands; answers what he got, with cards drawn that are named by their rarity only.
std::vector<LootData> Give(const std::vector<LootData>& rewards, const std::string& location,
                           const std::string& locationId, LootOptions options = {});
// As one list: equal things are added up, chests left out, and he may look at all of it again.
std::vector<LootData> Reward(const std::vector<LootData>& rewards, const std::string& location,
                             const std::string& locationId, LootOptions options = {});
// What a Deal gave him already, to be shown like all else.
std::vector<LootData> Bought(const std::vector<Given>& given);

// Somebody's card that the player has just got; then those that are still to be shown, one by one.
void ShowSpecial(const HumanSave& card, bool skip);
void ShowNextSpecial(bool skip);
void ShowNextDish();
void SkipCards();  // shows all that came with them as one list instead

// Icons of what he got, from an object or the middle of the screen.
void Fly(const LootData& reward, Object* from = nullptr);
void Fly(const std::vector<LootData>& rewards);
// Icons, when each has its purse on the screen; else the reward popup.
void Present(const std::vector<LootData>& rewards, Object* from);
}  // namespace Loot
