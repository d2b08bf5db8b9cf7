#pragma once
// Waiting times of what there is again after a while.
#include "core/date_time.h"
#include "tables/database_manager.h"

// So many seconds from now.
inline DateTime In(double seconds) {
    return DateTimeStatic::UtcNow().AddSeconds(seconds);
}
// Seconds from one free wooden chest to the next; free packs in the shop of a journey take as long.
inline double WaitOfWooden() {
    return DataManager::Base->Chest.Dictionary.Find(ChestType::Wooden)->Own.Seconds;
}
