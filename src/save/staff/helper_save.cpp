/*
 * Keeps the one invited helper together with the time it leaves. SetHelper writes both, Fix drops
 * or clamps what the tables do not cover, and FixClock bounds the stay.
 */
#include "save/staff/helper_save.h"

#include <algorithm>

#include "core/record.h"
#include "save/staff/special_save.h"
#include "save/waits.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/names.h"

RECORD(HelperSave)

namespace {
DateTime Longest() {
    return In(DataManager::Live->GameConfig.ExistSpecialHelper);
}
}  // namespace

void HelperSave::Fix() {
    if (Free == -1) Free = DataManager::Live->GameConfig.FreeHelper;
    if (!Helper) return;
    const DatabaseManager& tables = *DataManager::Base;
    const bool known = tables.Special.Dictionary.Has(Helper->Special) && Helper->Name >= 0 &&
                       Helper->Name < DB_RandomName::CountEntities();
    // An unknown special or name empties the record, since the star limit below is looked up by
    // that special.
    if (!known) return Helper.reset();
    Helper->Minestone = std::clamp(Helper->Minestone, 0, SpecialSave::TopMilestone);
    // The milestone is clamped first because the star's limit depends on it.
    Helper->Star =
        std::clamp(Helper->Star, 0, tables.Special.GetStarTier(Helper->Special, Helper->Minestone));
}

void HelperSave::FixClock(DateTime) {
    // A leaving time further off than one full stay is cut to a full stay from now.
    LastTimeExistSpecial = std::min(LastTimeExistSpecial, Longest());
}

void HelperSave::SetHelper(const HelperData& data) {
    Helper = data;
    LastTimeExistSpecial = Longest();
}
