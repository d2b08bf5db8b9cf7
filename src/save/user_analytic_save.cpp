/*
 * Adds up the time online, a stretch at each save.
 */
#include "save/user_analytic_save.h"

#include "core/record.h"
#include "platform/world/time.h"

RECORD(UserAnalyticSave)

void UserAnalyticSave::Fix() {
    // Starts the first stretch here, so later calls leave it running.
    if (realTimeToLatestSaveGame < 0) realTimeToLatestSaveGame = Time::Real();
}

void UserAnalyticSave::Save() {
    OnlineTime += static_cast<float>(Time::Real() - realTimeToLatestSaveGame);
    // Moved on so that no second counts twice.
    realTimeToLatestSaveGame = Time::Real();
    BaseDataSave::Save();
}
