#include "progress/staff/ui_condition.h"

#include "app/screens/main_game_scene.h"
#include "app/services/config_camera.h"
#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "progress/renovation/ui_renovate.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"

void UICondition::Show(std::any refused) {
    UIView::Show();
    auto condition = std::any_cast<ConditionMergeHumanData>(refused);
    station = condition.IdMachine;
    txtTitle->Set(Terms::Translate("Unlock Level Staff") + " " + std::to_string(condition.Level + 1));
    if (station != -1) {
        std::string dish(EnumName(static_cast<DishType>(station)));
        imgCondition->Set("Upgrade", dish);
        txtCondition->Set(Terms::Translate("Condition Unlock Level Max", {Terms::Translate("Dish/" + dish)}));
        return;
    }
    const MapSave& map = DataManager::Save->Map;
    if (map.IsNextLevel())
        ShowRestaurant(*imgCondition, map.Zone, map.Level + 1);
    else
        ShowRestaurant(*imgCondition, map.IsNextZone() ? map.Zone + 1 : 0, 0);
    txtCondition->SetTerm("Unlock food stand to unlock");
}

void UICondition::UpgradeBtn() {
    Hide();
    if (station == -1) return void(MainGameScene::S()->Show<UIRenovate>());
    if (Machines* machine = Registry::Machines.Get(station))
        ConfigCamera::S()->MoveY(machine->Data.Entity->PositionY, {machine, &Machines::OnClick});
}
