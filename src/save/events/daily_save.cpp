/*
 * Counts the gifts taken; Recive also blocks today's and saves.
 */
#include "save/events/daily_save.h"

#include "core/record.h"

RECORD(DailySave)

void DailySave::Clear() {
    Day = 0;
    Rewarded = false;
}

void DailySave::Recive() {
    Rewarded = true;
    Day++;
    Save();
}
