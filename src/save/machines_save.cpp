/*
 * Opens stations, counts the open ones and finds a level by position in the Dictionary.
 */
#include "save/machines_save.h"

#include "core/record.h"
#include "tables/datalive_manager.h"

RECORD(MachinesNormalSave)
RECORD(MachinesUniverseSave)
RECORD(MachinesUniverseSpecialSave)

void MachineSave::Open() {
    IsOpen = true;
    LevelWithAd = DataManager::Live->GameConfig.LevelBeginToUpgradeWithAd;
}

int MachinesSave::CountOpen() const {
    int open = 0;
    for (const auto& [id, station] : Dictionary) open += station.IsOpen;
    return open;
}

int MachinesSave::LevelOf(int place) const {
    // Closed stations count too. Place 2 is compared as 2, 1, 0, so the third station matches; a
    // negative place never does.
    for (const auto& [id, station] : Dictionary)
        if (place-- == 0) return station.Level;
    return -1;
}
