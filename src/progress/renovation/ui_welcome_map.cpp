/*
 * Greets the player in the first restaurant of a country other than the very first map, with the
 * country's name, its flag and the number of restaurants there.
 */
#include "progress/renovation/ui_welcome_map.h"

#include "app/screens/main_game_scene.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIWelcomeMap::CheckWellcome(MainGameScene& scene) {
    const MapSave& map = DataManager::Save->Map;
    // Levels count from 0, so 0 is a country's first restaurant.
    if (DataManager::Save->Mode == GameMode::Normal && map.FirtsMap && map.Level == 0 && !map.IsFirst())
        scene.Show<UIWelcomeMap>();
}

void UIWelcomeMap::Fill() {
    const int zone = DataManager::Save->Map.Zone;
    txtTitle->Set(Terms::Translate("Welcome to", {ZoneName(zone)}));
    imgFlag->Set("Nation", std::to_string(zone));
    txtLevels->Set(Terms::Translate("{0} restaurants wait for you here",
                                    {static_cast<int>(DataManager::Base->ZoneB.Zone().Dictionary.Count())}));
}
