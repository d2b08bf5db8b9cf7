/*
 * Keeps a flag for each upgrade of the map, and in First the lowest one still to buy, which Init
 * and Buy bring up to date.
 */
#include "save/upgrades_save.h"

#include <algorithm>
#include "core/record.h"

#include "tables/database_manager.h"

RECORD(UpgradesNormalSave)
RECORD(UpgradesUniverseSave)
RECORD(UpgradesUniverseSpecialSave)

void UpgradesSave::Clear() {
    Bought.clear();
    First = -1;
}

void UpgradesSave::Init() {
    // Bought flags stay; new rows start as not bought.
    Bought.resize(DataManager::Base->ZoneB.Level().Upgrade.size());
    CheckFirst();
}

void UpgradesSave::Buy(int id) {
    // An id outside the table throws before anything changes.
    Bought.at(static_cast<size_t>(id)) = true;
    CheckFirst();
}

void UpgradesSave::CheckFirst() {
    auto first = std::find(Bought.begin(), Bought.end(), false);
    // With 0, 1 and 3 bought, First is 2.
    First = first == Bought.end() ? -1 : static_cast<int>(first - Bought.begin());
}

int UpgradesSave::Count() const {
    return static_cast<int>(std::ranges::count(Bought, true));
}
