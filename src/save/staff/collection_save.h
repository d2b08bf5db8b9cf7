#pragma once
// The player's equipment. Its cards come from chests and other rewards, and a few of them raise a piece by a
// level. The restaurant has the bonus of each piece that the player owns.
#include <optional>

#include "core/rewards.h"
#include "save/base_data_save.h"
#include "save/purse/card_rewards.h"

struct RarityEntity;

struct EquipmentSave {
    int Id = 0;
    int Count = 0;     // cards that are not spent on levels yet; the first one counts too
    int Level = -1;    // -1: not owned
    bool New = false;  // the player has looked at it

    void IncreaseCount(int value);
    void LevelUp(int card);  // spends so many cards
};
MEMBERS(EquipmentSave, Id, Count, Level, New)

using RewardEquipmentSave = RewardCardSave;

// What was given last, until the player has seen it as one list.
struct TargetRewardsSave {
    std::vector<LootData> Rewards;
    bool AllCurrencyMachine = false;
    std::string Location, LocationId;
    bool ShowInfor = false;
};
MEMBERS(TargetRewardsSave, Rewards, AllCurrencyMachine, Location, LocationId, ShowInfor)

class CollectionSave : public BaseDataSave {
  public:
    Dictionary<int, EquipmentSave> Equipment;  // an entry for each piece of the mode
    CardRewards Rewards;
    std::optional<TargetRewardsSave> TargetRewards;
    bool NewEquipment = false;  // a piece came since the player last looked

    void Fix() override;
    void Clear() override;

    // What the tables say of a piece; null: the mode has none such.
    static const RarityEntity* RarityOf(int id);
    bool IsMax(int id) const;       // can rise no further
    int Cards(int id) const;        // that its next level takes
    bool CanLevelUp(int id) const;  // there are enough cards for its next level
    // False: it can rise no further and took none. Saves.
    bool ReciveReward(const EquipmentData& reward);
    // Keeps cards to be shown later. Saves.
    void ReciveReward(int id, const RewardEquipmentSave& data);
    int GetReward();  // whose cards to show next; -1: none are left
    void SkipRewards() { Rewards.Clear(); }
    void SetRewards(TargetRewardsSave data) { TargetRewards = std::move(data); }
    void LevelUp(int id);  // saves, as do the next ones
    void SetNew(bool value);
    void OldDish(int id);  // the player has looked at it
};
MEMBERS(CollectionSave, Equipment, Rewards, TargetRewards, NewEquipment, key)

class CollectionNormalSave : public CollectionSave {};
// Lasts as long as the event, not just one of its maps.
class CollectionUniverseSave : public OfUniverse<CollectionSave, IUniverse> {
    void NextUniverse() override {}
};
class CollectionUniverseSpecialSave : public OfUniverse<CollectionSave, IUniverseSpecial> {
    void NextUniverse() override {}
};
MEMBERS_OF(CollectionNormalSave, CollectionSave)
MEMBERS_OF(CollectionUniverseSave, CollectionSave)
MEMBERS_OF(CollectionUniverseSpecialSave, CollectionSave)
