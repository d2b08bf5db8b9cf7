/*
 * Opens the gifts of the growth pass as far as the player has come, and tells whether one can be
 * taken. Init can run again at will: it adds and opens, but leaves taken gifts and bought tracks
 * alone.
 */
#include "save/shop/growth_pack_save.h"

#include <algorithm>

#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

RECORD(GrowthPackSave)

void GrowthPackSave::Init() {
    const MapSave& map = DataManager::Save->Map;
    for (const auto& [zone, row] : DataManager::Base->ZoneB.Dictionary) {
        if (!Counts(zone)) continue;
        AreaSave& area = DicArea[zone];
        area.Zone = zone;
        // Never shortened, so that gifts already taken stay noted.
        area.List.resize(std::max(area.List.size(), row.Dictionary.Count()));
        if (zone > map.Zone) continue;
        area.OpenArea();
        // In zone 2 at level 3, zone 1 opens whole and zone 2 from level 0 to 3.
        for (size_t level = 0; level < area.List.size(); level++)
            if (zone < map.Zone || static_cast<int>(level) <= map.Level) area.List[level].Mission = 0;
    }
}

void GrowthPackSave::ShowFirst() {
    if (!std::exchange(First, true)) Save();
}

bool GrowthPackSave::HasGift(int zone) const {
    const AreaSave* area = DicArea.Find(zone);
    return area && std::ranges::any_of(area->List, [&](const MissionGrowthSave& mission) {
               return mission.Mission == 0 && (!mission.Free || (area->BoughtNormal && !mission.Normal) ||
                                               (area->BoughtVip && !mission.Vip));
           });
}
