/*
 * Names what has to be opened or raised before staff can merge further, and leads the player
 * there. An IdMachine of -1 stands for the next restaurant, other values name a station.
 */
#include "progress/staff/ui_condition.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/universes.h"
#include "app/services/config_camera.h"
#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "progress/renovation/ui_renovate.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/map_save.h"

void UICondition::Fill() {
    // Levels are stored from 0 and shown from 1, so a level of 2 reads 3.
    txtTitle->Set(Terms::Translate("Unlock Level Staff") + " " + std::to_string(Asked.Level + 1));
    if (Asked.IdMachine != -1) {
        std::string dish(EnumName(static_cast<DishType>(Asked.IdMachine)));
        imgCondition->Set("Upgrade", dish);
        txtCondition->Set(Terms::Translate("Condition Unlock Level Max", {Terms::Translate("Dish/" + dish)}));
        return;
    }
    const MapSave& map = DataManager::Save->Map;
    const UniverseSave& journey = *DataManager::Save->Universe;
    // A journey comes first, then the next restaurant of the zone, then the first one of the next
    // zone; with no further zone it falls back to zone 0.
    if (UniverseSlot::IsAway())
        ShowRestaurant(*imgCondition, journey.Zone, journey.Level + 1);
    else if (map.IsNextLevel())
        ShowRestaurant(*imgCondition, map.Zone, map.Level + 1);
    else
        ShowRestaurant(*imgCondition, map.IsNextZone() ? map.Zone + 1 : 0, 0);
    txtCondition->SetTerm("Unlock food stand to unlock");
}

void UICondition::UpgradeBtn() {
    Hide();
    if (Asked.IdMachine == -1 && UniverseSlot::IsAway())
        return void(MainGameScene::S()->Show<UIRenovateUniverse>());
    if (Asked.IdMachine == -1) return void(MainGameScene::S()->Show<UIRenovate>());
    // Without such a station in the registry the window just closes; otherwise the camera goes
    // there and OnClick follows.
    if (Machines* machine = Registry::Machines.Get(Asked.IdMachine))
        ConfigCamera::S()->MoveY(machine->Data.Entity->PositionY, {machine, &Machines::OnClick});
}
