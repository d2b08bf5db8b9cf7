#pragma once
// Which restaurant of the normal game the player runs.
#include "core/rewards.h"
#include "save/base_data_save.h"

class MapSave : public BaseDataSave, public INextMap {
  public:
    int Zone = 0, Level = 0;
    int OldZone = 0, OldLevel = -1;  // the one entered for the first time last
    bool FirtsMap = false;           // this one is being entered for the first time
    std::vector<LootData> Due;       // what finished ones bring and the player has not got yet
    int Guests = 0;                  // served in this one
    static constexpr std::string_view Optional[] = {"Due", "Guests"};  // left out while at their default

    void Fix() override;  // from a restaurant that there is not, back to the last one before it

    bool IsFirst() const { return Zone == 0 && Level == 0; }  // where newcomers begin
    bool IsNextLevel() const;
    bool IsNextZone() const;
    bool IsNextOpen() const;  // there is somewhere to move on to
    // Moves on to the next restaurant, if there is one that is open. DatasaveManager::NextMap then begins it
    // anew, and saves the move with all that it changes.
    bool NextLevel();
    // A restaurant opens: whether for the first time. Saves then.
    bool InitLevel();
    void NextMap() override;
    void SetLevel(int level) { Level = level; }
    // Takes the place over that the purse's record had kept. Saves.
    void FixOldDataMap();

  private:
    std::pair<int, int> Next() const;  // zone and level, whether there is such a restaurant or not
};
MEMBERS(MapSave, Zone, Level, OldZone, OldLevel, FirtsMap, Due, Guests, key)
