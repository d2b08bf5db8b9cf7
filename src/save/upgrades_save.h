#pragma once
// Which upgrades of the map are bought. What changes them does not save.
#include "save/base_data_save.h"

class UpgradesSave : public BaseDataSave {
  public:
    std::vector<bool> Bought;  // in the order of LevelEntity::Upgrade
    int First = -1;            // the first that is not; -1: none is left

    void Clear() override;
    void Init();  // a restaurant opens: follows the table
    void Buy(int id);
    void CheckFirst();
    int Count() const;  // of those that are bought, in whatever order
};
MEMBERS(UpgradesSave, Bought, First, key)

class UpgradesNormalSave : public OfRestaurant<UpgradesSave> {};
class UpgradesUniverseSave : public OfUniverse<UpgradesSave, IUniverse> {};
class UpgradesUniverseSpecialSave : public OfUniverse<UpgradesSave, IUniverseSpecial> {};
MEMBERS_OF(UpgradesNormalSave, UpgradesSave)
MEMBERS_OF(UpgradesUniverseSave, UpgradesSave)
MEMBERS_OF(UpgradesUniverseSpecialSave, UpgradesSave)
