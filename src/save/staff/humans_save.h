#pragma once
// The staff of a restaurant. What changes it does not save, unless it says so.
#include "save/base_data_save.h"

class SpecialSave;

// A member of the staff, or the player's card of a special one.
class HumanSave {
  public:
    bool Helper = false;   // here for a while only; gone at the next load
    std::string Identity;  // also its key
    int Special = -1;      // the special staff that works as this member; of a card: whom it shows
    int Level = -1;        // of a card: -1 until the player has it
    bool New = false;      // the card has been seen
    int Count = 0;         // spare cards for the next star
    int Star = 0;          // within the milestone
    int MilestoneStar = 0;

    void SetLevel(int value) { Level = value; }
    void ApplySpecial(int value) { Special = value; }
    void RemoveSpecial() { Special = -1; }
    void SetHelper(int special, int milestone, int star);
    void SetPet() { Helper = true; }
    void IncreaseCount(int value) { Count += value; }
    void DecreaseCount(int value) { Count -= value; }
    void UpStar() { Star++; }
    void UpMilestoneStar() { MilestoneStar++; }
    void DecreaseStar() { Star = 1; }  // the first of the next milestone
    void SetNewSpecial(bool value) { New = value; }
};
MEMBERS(HumanSave, Helper, Identity, Special, Level, New, Count, Star, MilestoneStar)

class HumansSave : public BaseDataSave {
  public:
    ::Dictionary<HumanType, int> Merge;  // highest level reached by merging
    ::Dictionary<HumanType, ::Dictionary<std::string, HumanSave>> Dictionary;
    ::Dictionary<HumanType, int> Slot;     // how many there is room for
    ::Dictionary<HumanType, int> Level;    // at which new ones are hired
    ::Dictionary<HumanType, int> GiftBox;  // still closed, each with a new one in it
    int CountHandMerge = 0;                // merges that the hand has shown

    void Fix() override;
    void Clear() override;
    void ClearHuman();  // helpers and pets leave

    HumanSave& GetHuman(HumanType type, const std::string& identity);  // made at level 0 when there is none
    void DestroyHuman(HumanType type, const std::string& identity);

    void SetSlot(HumanType type, int value) { Slot[type] = value; }
    void IncreaseSlot(HumanType type, int value) { Slot[type] += value; }
    int CountHuman(HumanType type) const;  // with those in their boxes, without helpers and pets
    bool CheckFull(HumanType type) const;
    bool HasRoom() const;  // for somebody of any kind
    void SetLevel(HumanType type, int value) { Level[type] = value; }
    void IncreaGiftBox(HumanType type) { GiftBox[type]++; }
    void ReduceGiftBox(HumanType type) { GiftBox[type]--; }

    // Whether a merge has reached a level that is still to be announced; UpdateMerge says that it was.
    bool CheckMerge(HumanType type, int level);
    void UpdateMerge(HumanType type, int level) { Merge[type] = level; }
    void HandMerge() { CountHandMerge++; }

    // Gives the special staff that have a slot somebody to work as, and takes it from all others. Saves.
    void Synchronized(const SpecialSave& special);
};
MEMBERS(HumansSave, Merge, Dictionary, Slot, Level, GiftBox, CountHandMerge, key)

class HumansNormalSave : public OfRestaurant<HumansSave> {};
class HumansUniverseSave : public OfUniverse<HumansSave, IUniverse> {};
class HumansUniverseSpecialSave : public OfUniverse<HumansSave, IUniverseSpecial> {};
MEMBERS_OF(HumansNormalSave, HumansSave)
MEMBERS_OF(HumansUniverseSave, HumansSave)
MEMBERS_OF(HumansUniverseSpecialSave, HumansSave)
