/*
 * Tracks the restaurant the player runs and the way to the following one. Next works out its zone
 * and level, IsNextOpen checks that it may be entered, and both NextLevel and Fix advance only
 * along that path.
 */
#include "save/map_save.h"

#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

RECORD(MapSave)

namespace {
const LevelEntity* At(int zone, int level) {
    return DataManager::Base->ZoneB.FindLevel(zone, level);
}
}  // namespace

void MapSave::Fix() {
    if (At(Zone, Level)) return;
    const std::pair stored{Zone, Level};
    // Walks from the start while the next restaurant is open and not past the stored one, zones
    // compared first. If all are open, a stored {1, 7} in a zone with levels 0 to 4 ends at {1,
    // 4}, as {2, 0} is later.
    Zone = Level = 0;
    while (IsNextOpen() && Next() <= stored) std::tie(Zone, Level) = Next();
}

bool MapSave::IsNextLevel() const {
    return At(Zone, Level + 1);
}
bool MapSave::IsNextZone() const {
    return DataManager::Base->ZoneB.FindZone(Zone + 1);
}

bool MapSave::IsNextOpen() const {
    auto [zone, level] = Next();
    const LevelEntity* next = At(zone, level);
    return next && next->Open;
}
std::pair<int, int> MapSave::Next() const {
    return IsNextLevel() ? std::pair{Zone, Level + 1} : std::pair{Zone + 1, 0};
}

bool MapSave::NextLevel() {
    if (!IsNextOpen()) return false;
    // The chest belongs to the restaurant being left, so it is taken before Zone and Level change.
    Due.push_back(At(Zone, Level)->Chest);
    Due = Utils::Merge(Due);
    std::tie(Zone, Level) = Next();
    return true;
}

bool MapSave::InitLevel() {
    if (UniverseSlot::IsAway()) return FirtsMap = DataManager::Save->Universe->InitLevel();
    // OldLevel starts at -1, so the very first restaurant counts as new too.
    FirtsMap = OldZone != Zone || OldLevel != Level;
    if (!FirtsMap) return false;
    OldZone = Zone;
    OldLevel = Level;
    Save();
    return true;
}

void MapSave::NextMap() {
    Guests = 0;
    DataManager::Save->User.NextMap();
}

void MapSave::FixOldDataMap() {
    const UserSave& user = DataManager::Save->User;
    Zone = user.Zone;
    Level = user.Level;
    OldZone = user.OldZone;
    OldLevel = user.OldLevel;
    FirtsMap = user.FirtsMap;
    Save();
}
