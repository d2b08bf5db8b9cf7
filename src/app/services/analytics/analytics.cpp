/*
 * Passes events to the command bus and names the player's map; without a bus the event is dropped.
 */
#include "app/services/analytics/analytics.h"

#include "app/services/analytics/firebase_tracking_handler.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"

void Analytics::Log(IEventData event) {
    if (const auto* bus = GetService<ICommandBusService>())
        bus->Execute(FirebaseTrackingCommand(std::move(event)));
}

std::string Analytics::Level(char between) {
    const MapSave& map = DataManager::Save->Map;
    // Zone 3 and level 12 give 3_12 or 3.12, depending on the separator.
    return std::to_string(map.Zone) + between + std::to_string(map.Level);
}
