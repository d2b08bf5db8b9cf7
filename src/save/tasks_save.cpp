/*
 * Follows the one task that the map is at. Happened translates deeds into task types, Tracking
 * lets through those that the current task asks for, and Complete moves on to the next.
 */
#include "save/tasks_save.h"

#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

RECORD(TasksMainSave)

void TasksMainSave::Tracking(TaskType type, double value) {
    if (DataManager::Save->Mode != GameMode::Normal) return;
    const TasksMainEntity* task = DataManager::Base->ZoneB.Level().TasksMain.Find(Milestone);
    // Past the last task there is nothing to track.
    if (!task || task->Complete.Type != type) return;
    if (Progress < task->Milestone) {
        if (type == TaskType::Customer) Progress += value;
        // Counted afresh instead of added up, so upgrades bought before the task began count too.
        if (type == TaskType::Upgrades) Progress = DataManager::Save->Upgrade->Count();
        Save();
    }
    // Posted even when the goal was reached before.
    PostEvent<EventID::TrackingTaskMain>(Milestone);
}

void TasksMainSave::Happened(Deed deed, double count) {
    if (deed == Deed::Serve) Tracking(TaskType::Customer, count);
    if (deed == Deed::OpenStation) Tracking(TaskType::Unlock, count);
    if (deed == Deed::BuyUpgrade) Tracking(TaskType::Upgrades, count);
    if (deed != Deed::ImproveStation) return;
    // A task has one type, so at most one of these two calls gets through.
    Tracking(TaskType::Upgrade, count);
    Tracking(TaskType::AllProfit, count);
}

void TasksMainSave::SetProgress(double value) {
    if (value == Progress) return;
    Progress = value;
    StackSave(0.2f);
}

void TasksMainSave::Complete() {
    Progress = 0;
    Milestone++;
    Save();
}

void TasksMainSave::NextMap() {
    Milestone = 0;
    Progress = 0;
}
