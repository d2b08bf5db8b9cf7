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
