#pragma once
// How everybody gives the player something: MainGameScene::S()->Loot. What he gets is his at once, and
// stored; the popup and all that flies only show it.
#include "app/screens/requests/rewards.h"

struct LootOptions {
    bool IsEquip = true, IsSpecial = true;  // cards are revealed one by one
    bool AllCurrencyMachine = false;
    bool Skip = false;  // and the rest of them can be skipped
};

class LootPopup {
  public:
    virtual ~LootPopup() = default;
    // Icons fly only when the popup closes.
    virtual void ShowWithVfxAfterClose(UILootData request) = 0;
    // Gives without the popup.
    virtual void Loot(const LootData& reward, const std::string& location, const std::string& locationId,
                      LootOptions options = {}) = 0;
    virtual void Loot(const std::vector<LootData>& rewards, const std::string& location,
                      const std::string& locationId, LootOptions options = {}) = 0;
    // Like the popup would, but without it: draws what is named by its rarity only.
    virtual void Reward(const std::vector<LootData>& rewards, const std::string& location,
                        const std::string& locationId, LootOptions options = {}) = 0;
    // Whether such a thing can be given at all.
    virtual bool Keeps(const LootData& reward) const = 0;
};
