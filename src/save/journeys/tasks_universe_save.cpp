/*
 * Moves a journey's tasks from Process (waiting) through Received (on the list) to Complete
 * (reward taken). Upgrade fills the list up to Mission_Limit, Happened and Spent feed Tracking,
 * which raises the progress in TopMilestone, and Complete frees a place and calls Upgrade again.
 */
#include "save/journeys/tasks_universe_save.h"

#include <algorithm>

#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_slot.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

RECORD(TasksUniverseNormalSave)
RECORD(TasksUniverseSpecialSave)

void TasksUniverseSave::Clear() {
    top.clear();
    Milestone.Clear();
    TopMilestone.Clear();
    IsActiveTaskAmplifier = false;
    Save();
}

void TasksUniverseSave::Init() {
    const auto& rows = Own().Level().TasksUniverse;
    // Only the counts are compared; when they differ, progress and list go too. Clearing after the
    // loop would lose the rows just added.
    if (Milestone.Count() != rows.Count()) Clear();
    for (const auto& [id, row] : rows) Milestone.Add(id, {id, row.Complete.Type, TasksState::Process, 0});
}

void TasksUniverseSave::Upgrade() {
    for (auto& [id, task] : Milestone) {
        if (static_cast<int>(top.size()) >= DataManager::Live->GameConfig.Mission_Limit) return;
        if (task.State != TasksState::Process) continue;
        task.State = TasksState::Received;
        TopMilestone[id] = 0;
        top.push_back(id);
    }
}

int TasksUniverseSave::Process() const {
    int taken = 0;
    for (const auto& [id, task] : Milestone) taken += task.State == TasksState::Complete;
    return taken;
}

void TasksUniverseSave::Complete(int id) {
    // An id that is not on the list ends here, so claiming the same task twice changes nothing.
    if (!std::erase(top, id)) return;
    Milestone[id].Claim();
    TopMilestone.Remove(id);
    Upgrade();
    Save();
}

void TasksUniverseSave::Happened(Deed deed, double count) {
    if (&UniverseSlot::Played() != &Own()) return;
    if (deed == Deed::Serve) Tracking(TaskType::Customer, count);
    if (deed == Deed::BuyUpgrade) Tracking(TaskType::Upgrades, count);
}

void TasksUniverseSave::Spent(CurrencyType type, double value) {
    if (type == Own().Ticket) Tracking(TaskType::TicketMachine, value);
}

void TasksUniverseSave::Tracking(TaskType type, double value) {
    if (!UniverseSlot::IsAway()) return;
    // Walks a copy, because a listener of the event below may call Complete, which changes top.
    for (int id : std::vector(top)) {
        const TasksUniverseEntity* row = Own().Level().TasksUniverse.Find(id);
        double& progress = TopMilestone[id];
        if (!row || row->Complete.Type != type || progress >= row->Milestone) continue;
        // Upgrades take the total count instead of a sum. Others add and may overshoot: 9 of 10
        // plus 5 gives 14, after which the check above stops further gains.
        progress = type == TaskType::Upgrades ? DataManager::Save->Upgrade->Count() : progress + value;
        PostEvent<EventID::TrackingTaskUniverse>(id);
    }
    Save();
}
