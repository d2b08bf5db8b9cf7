/*
 * Keeps one flag for each prize in the table; Fix() fits their number and ResetSpin() clears them.
 */
#include "save/events/thanksgiving_save.h"

#include "core/record.h"
#include "tables/database_manager.h"

RECORD(ThanksGivingSave)

void ThanksGivingSave::Fix() {
    // Prizes won stay marked, and added ones start as not won.
    List.resize(DataManager::Base->ThanksGiving.List.size());
}

void ThanksGivingSave::ResetSpin() {
    List.assign(DataManager::Base->ThanksGiving.List.size(), false);
}
