#pragma once
// The stations of a restaurant. What changes them does not save.
#include "save/base_data_save.h"

class MachineSave {
  public:
    int Level = 0;
    bool IsOpen = false;
    int LevelWithAd = 0;  // the next upgrade for an ad is offered some levels above this one

    void Open();
    void LevelUp() { Level++; }
    void SetLevelUpWithAd() { LevelWithAd = Level; }
};
MEMBERS(MachineSave, Level, IsOpen, LevelWithAd)

class MachinesSave : public BaseDataSave {
  public:
    ::Dictionary<int, MachineSave> Dictionary;

    void Clear() override { Dictionary.Clear(); }
    MachineSave& Get(int id) { return Dictionary[id]; }  // made when there is none
    int CountOpen() const;
    int LevelOf(int place) const;  // of the first, second...; -1: there is none
};
MEMBERS(MachinesSave, Dictionary, key)

class MachinesNormalSave : public OfRestaurant<MachinesSave> {};
class MachinesUniverseSave : public OfUniverse<MachinesSave, IUniverse> {};
class MachinesUniverseSpecialSave : public OfUniverse<MachinesSave, IUniverseSpecial> {};
MEMBERS_OF(MachinesNormalSave, MachinesSave)
MEMBERS_OF(MachinesUniverseSave, MachinesSave)
MEMBERS_OF(MachinesUniverseSpecialSave, MachinesSave)
