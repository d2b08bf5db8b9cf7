/*
 * Turns a task into a progress, a text, an icon and a place to go. Measure reads the save or the
 * stations on the floor, while Lead moves the camera to a station or opens the window where the
 * task is done. Both switch over the task's type, and being away from home changes how AllProfit
 * is treated in each.
 */
#include "progress/task_guide.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/universes.h"
#include "app/services/config_camera.h"
#include "platform/screen/terms.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
bool OfStation(const TaskData& task) {
    return task.Type == TaskType::Unlock || task.Type == TaskType::Upgrade;
}
void GoTo(Machines& station) {
    // The station's own OnClick goes along as the callback, so the move can end as if the player
    // had tapped it.
    ConfigCamera::S()->MoveY(station.Data.Entity->PositionY, {&station, &Machines::OnClick});
}
}  // namespace

TaskGuide::Progress TaskGuide::Measure(const TaskData& task, int wanted, double counted) {
    auto& records = *DataManager::Save;
    // Looked up when called, so a task that is not about a station does not ask for its record.
    auto station = [&] { return records.Machine->Get(static_cast<int>(task.Dish)); };
    auto upTo = [&](double done) {
        // More than wanted counts as wanted: 37 of 30 becomes 30 / 30. The limit is applied before
        // the cast, so a huge count cannot overflow the int.
        return Progress{static_cast<int>(std::min<double>(done, wanted)), wanted};
    };
    switch (task.Type) {
        case TaskType::Unlock:
            return {station().IsOpen, 1};
        case TaskType::Upgrade:
            // An open station at Level 0 counts as level 1, a closed one as 0.
            return upTo(station().IsOpen ? station().Level + 1 : 0);
        case TaskType::Customer:
        case TaskType::TicketMachine:
            return upTo(counted);
        case TaskType::Upgrades:
            return upTo(records.Upgrade->Count());
        case TaskType::AllProfit:
            // Away it is a plain yes or no out of 1; at home it counts stations, so 3 raised out
            // of 5 gives 3 / 5 whatever level was wanted.
            if (UniverseSlot::IsAway()) return {Registry::Machines.CheckAllMachine(wanted), 1};
            return {Registry::Machines.CheckCountMachineUpdateTo(wanted), Registry::Machines.Count()};
    }
    throw std::out_of_range("There is no such task");
}

std::string TaskGuide::Describe(const TaskData& task, int wanted) {
    const std::string term = "Desc_Reward_Universe/" + std::string(EnumName(task.Type));
    if (!OfStation(task)) return Terms::Translate(term, {wanted});
    // The dish goes in as {0} and the number as {1}; for other tasks the number is {0}.
    return Terms::Translate(term, {Terms::Translate("Dish/" + std::string(EnumName(task.Dish))), wanted});
}

std::string TaskGuide::IconOf(const TaskData& task) {
    return std::string(OfStation(task) ? EnumName(task.Dish) : EnumName(task.Type));
}

bool TaskGuide::Lead(const TaskData& task, int wanted) {
    int dish = static_cast<int>(task.Dish);
    switch (task.Type) {
        case TaskType::Customer:
            return false;
        case TaskType::TicketMachine:
            MainGameScene::S()->Show<UISlotMachine>();
            return true;
        case TaskType::Upgrades:
            MainGameScene::S()->Show<UIUpgrades>();
            return true;
        case TaskType::AllProfit:
            if (UniverseSlot::IsAway()) return false;
            // This task names no single station, so one still below the wanted level takes the
            // place of the task's dish.
            dish = Registry::Machines.CheckIdMachineLevelLess(wanted);
            break;
        default:
            break;
    }
    Machines* station = Registry::Machines.Get(dish);
    // With no station for this id the camera stays, and the null pointer becomes the answer false.
    if (station) GoTo(*station);
    return station;
}

void TaskGuide::LeadToUnfinished() {
    const auto stations = Registry::Machines.Values();
    const auto next = std::ranges::find_if_not(stations, &Machines::IsMaxLevel);
    if (next != stations.end()) return GoTo(**next);
    MainGameScene::S()->Show<UIUpgrades>();
}
