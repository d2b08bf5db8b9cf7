#pragma once
// The player's cards of special staff, and who of them works in the restaurant.
#include "core/rewards.h"
#include "save/purse/card_rewards.h"
#include "save/staff/humans_save.h"

using RewardSpecialSave = RewardCardSave;

class SpecialSave : public BaseDataSave {
  public:
    static constexpr int TopMilestone = 4;
    ::Dictionary<int, HumanSave> Dictionary;  // a card for everybody in the table
    ::Dictionary<int, int> Rend;              // three slots: who works there, -1 nobody
    CardRewards Rewards;
    bool NewSpecial = false;  // a card came since the player last looked

    void Fix() override;
    void Clear() override;

    bool IsMax(int id) const { return IsMax(*Dictionary.Find(id)); }
    static bool IsMax(const HumanSave& card);        // there is no star left to win
    static bool HasSpare(const HumanSave& card);     // it has all stars, and cards beyond them
    static int CardsForStar(const HumanSave& card);  // cards that the next star takes
    // Grants cards of one who is named. Spare ones become stars. Saves.
    void ReciveReward(const SpecialRwData& reward, const std::string& location,
                      const std::string& locationId);
    // Keeps a card to be shown later. Saves.
    void ReciveReward(int id, const RewardSpecialSave& data);
    int GetReward();  // whose card to show next; -1: none is left
    void SkipRewawds() { Rewards.Clear(); }
    void SetNew(bool value) { NewSpecial = value; }

    void AddRend(int index, int id) { Rend[index] = id; }
    void RemoveRend(int index) { Rend[index] = -1; }
    int FindBlank() const;     // a free slot, or -1
    bool Works(int id) const;  // in the restaurant, in one of the slots
};
MEMBERS(SpecialSave, Dictionary, Rend, Rewards, NewSpecial, key)

class SpecialNormalSave : public SpecialSave {};
// Cards last as long as the event, not just one of its maps.
class SpecialUniverseSave : public OfUniverse<SpecialSave, IUniverse> {
    void NextUniverse() override {}
};
class SpecialUniverseSpecialSave : public OfUniverse<SpecialSave, IUniverseSpecial> {
    void NextUniverse() override {}
};
MEMBERS_OF(SpecialNormalSave, SpecialSave)
MEMBERS_OF(SpecialUniverseSave, SpecialSave)
MEMBERS_OF(SpecialUniverseSpecialSave, SpecialSave)
