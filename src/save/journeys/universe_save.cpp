/*
 * Keeps the player's zone and level on a journey, and in a second record how the last one ended.
 * Fix pulls a stored level back into the maps of its zone and then brings the board flags in line
 * with it. NextLevel only raises the number in memory; NextUniverse resets IsInit, which makes
 * InitLevel report a first entry again. OldUniverseSave::Override collects the results from the
 * slot's live records.
 */
#include "save/journeys/universe_save.h"

#include <algorithm>

#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "save/tutorial_save.h"
#include "tables/database_manager.h"
#include "tables/player_view.h"

RECORD(UniverseNormalSave)
RECORD(UniverseSpecialSave)
RECORD(OldUniverseSave)
RECORD(OldUniverseSpecialSave)

namespace {
// The nearest map if there is no such one. Zone 0, that of the normal game: there was no journey yet.
int LevelWithin(int zone, int level) {
    const auto* maps = zone > 0 ? DataManager::Base->ZoneB.FindZone(zone) : nullptr;
    // With three maps in the zone, level 5 becomes 2 and level -1 becomes 0.
    return maps ? std::clamp(level, 0, static_cast<int>(maps->Dictionary.Count()) - 1) : 0;
}
}  // namespace

void UniverseSave::Fix() {
    Level = LevelWithin(Zone, Level);
    InitLeaderBoard();
}

void UniverseSave::InitLeaderBoard() {
    const auto* zone = DataManager::Base->ZoneB.FindZone(Zone);
    const size_t levels = zone ? zone->Dictionary.Count() : 0;
    if (CompleteLeaderboard.size() < levels) CompleteLeaderboard.resize(levels);
    // Levels already passed count as claimed: at level 2 of 4, flags 0 and 1 become true while 2
    // and 3 keep their values.
    for (int level = 0; level < Level; level++) ClaimLeaderboard(level);
}

void UniverseSave::Clear() {
    CompleteLeaderboard.clear();
    IsInit = false;
    IsWellcome = true;
    Level = 0;
    Save();
}

bool UniverseSave::InNextLevel() const {
    return DataManager::Base->ZoneB.FindLevel(Zone, Level + 1);
}
bool UniverseSave::IsNextOpen() const {
    const LevelEntity* next = DataManager::Base->ZoneB.FindLevel(Zone, Level + 1);
    return next && next->Open;
}
bool UniverseSave::NextLevel() {
    if (!IsNextOpen()) return false;
    Level++;
    return true;
}

bool UniverseSave::ClaimedLeaderboard() const {
    const auto level = static_cast<size_t>(Level);
    // A level past the end of the list counts as unclaimed.
    return level < CompleteLeaderboard.size() && CompleteLeaderboard[level];
}
void UniverseSave::ClaimLeaderboard(int level) {
    const auto at = static_cast<size_t>(level);
    if (at >= CompleteLeaderboard.size()) CompleteLeaderboard.resize(at + 1);
    CompleteLeaderboard[at] = true;
}

bool UniverseSave::InitLevel() {
    if (IsInit) return false;
    IsInit = true;
    Save();
    return true;
}

void UniverseSave::SetZoneUniverse() {
    // The zone has to be set first, since Fix limits the level by the maps of this zone.
    Zone = ZoneOfWorld(Own().Theme());
    Fix();
    Save();
}

void UniverseSave::ClearPlayer() {
    DatasaveManager& records = *DataManager::Save;
    const bool special = Slot() == GameModeUniverse::Event2;
    special ? records.User.ClearUniverseSpecial() : records.User.ClearUniverse();
    special ? records.Tutorial.ClearUniverseSpecial() : records.Tutorial.ClearUniverse();
}
void UniverseSave::NextPlayer() {
    DatasaveManager& records = *DataManager::Save;
    records.User.NextUniverse();
    Slot() == GameModeUniverse::Event2 ? records.Tutorial.NextUniverseSpecial()
                                       : records.Tutorial.NextUniverse();
    records.Tutorial.Save();
}

void OldUniverseSave::Fix() {
    // This record stores no zone, so it is worked out from the theme of the last journey.
    Level = LevelWithin(ZoneOfWorld(Own().OldTheme()), Level);
}
void OldUniverseSave::Clear() {
    Max = OpenLeaderBoard = false;
    Level = 0;
    RacePlace = -1;
    Paid = 0;
    Users.clear();
    Save();
}
void OldUniverseSave::Override(const std::vector<UserFarmSave>& users) {
    Max = Own().Milestones.Max;
    Level = Own().Progress.Level;
    OpenLeaderBoard = Own().LeaderBoard.OpenLeaderBoard && !Own().Progress.ClaimedLeaderboard();
    Paid = Own().Milestones.Paid;
    // FinalPlace lets the rivals catch up and ranks the ships, so the race record changes too. It
    // has to run before that race is cleared, or the place would be -1.
    RacePlace = Own().Race.FinalPlace();
    Users = users;
    Save();
}
