/*
 * Keeps the free helpers and the special helper with its end, which Longest() sets and also
 * limits.
 */
#include "save/helper_save.h"

#include "core/date_time.h"
#include "core/record.h"
#include "tables/datalive_manager.h"

RECORD(HelperSave)

namespace {
DateTime Longest() {
    return DateTimeStatic::UtcNow().AddSeconds(DataManager::Live->GameConfig.ExistSpecialHelper);
}
}  // namespace

void HelperSave::Fix() {
    // -1 means never set; a count used up to 0 is not refilled.
    if (Free == -1) Free = DataManager::Live->GameConfig.FreeHelper;
}

void HelperSave::FixClock(DateTime) {
    // No helper may stay longer than one set this moment.
    LastTimeExistSpecial = std::min(LastTimeExistSpecial, Longest());
}

// Replaces the present helper and starts the full time anew; doesn't save.
void HelperSave::SetHelper(const HelperData& data) {
    Helper = data;
    LastTimeExistSpecial = Longest();
}
