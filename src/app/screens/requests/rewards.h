#pragma once
// Chests, and what comes out of them.
#include "app/screens/requests/request.h"
#include "core/rewards.h"
#include "platform/owner.h"
#include "save/purse/granting.h"

// What the player got (see app/screens/loot.h). One request waits for the other.
template <>
struct Request<class UILoot> {
    std::vector<LootData> Rewards{};
    Callback<> HideCallback{};
    bool IsShowVfx = true;  // icons fly into the purse when the window closes
    std::string Why{};      // a term, when the player may wonder
};
using UILootData = Request<UILoot>;

// Opens a chest that the player has won.
template <>
struct Request<class UIChest> {
    ChestType Type;
    Callback<> Closed{};
};
// Shows what the player has just got as if it came out of a chest.
template <>
struct Request<class UILootOpen> {
    std::vector<Given> Rewards;
};

// The next of the chests that the player has not opened yet, if any.
template <>
struct Request<class UIUnlockChest> {};

// What may be in a chest.
template <>
struct Request<class UIInforChest> {
    ChestType Type;
    bool Is(ChestType type) const { return Type == type; }
};

// What a reward is good for.
template <>
struct Request<class UIGiftInfomation> {
    LootData Reward;
};

template <>
struct Request<class UICollection> {};

// A piece of equipment.
template <>
struct Request<class UIInforEquipment> {
    int Id;
    bool IsLoot = false;   // the player has just got it
    bool Preview = false;  // only to look at
    bool Skip = false;     // what is still to be shown can be skipped
};
