#include "save/helper_save.h"

#include "core/date_time.h"
#include "core/record.h"
#include "tables/datalive_manager.h"

RECORD(HelperSave)

void HelperSave::Fix() {
    if (Free == -1) Free = DataManager::Live->GameConfig.FreeHelper;
}

void HelperSave::SetHelper(const HelperData& data) {
    Helper = data;
    LastTimeExistSpecial =
        DateTimeStatic::UtcNow().AddSeconds(DataManager::Live->GameConfig.ExistSpecialHelper);
}
