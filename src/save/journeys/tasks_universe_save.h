#pragma once
// The tasks of a journey. A few of them stand on the list at a time; whoever finishes one gets tickets for
// the slot machine, and the next one joins.
#include "save/deeds.h"
#include "save/journeys/universe_record.h"

struct TaskSave {
    int Id = 0;
    TaskType Type = TaskType::Unlock;
    TasksState State = TasksState::Process;
    int Process = 0;

    void Claim() { State = TasksState::Complete; }
};
MEMBERS(TaskSave, Id, Type, State, Process)

class TasksUniverseSave : public UniverseRecord, public INextDay, public ICounts {
  public:
    ::Dictionary<int, TaskSave> Milestone;   // by task
    ::Dictionary<int, double> TopMilestone;  // how far those on the list are
    bool IsActiveTaskAmplifier = false;      // the race of today was started
    std::vector<int> top;                    // the list, in the order in which they joined

    void Clear() override;  // saves
    void NextDay() override { IsActiveTaskAmplifier = false; }
    void Init();          // follows the tables
    void Upgrade();       // fills the list
    int Process() const;  // tasks whose reward is taken
    bool IsDone() const { return Process() == static_cast<int>(Milestone.Count()); }
    void Complete(int id);  // its reward is taken; saves
    // Something that a task may ask for has happened on the journey. Saves.
    void Tracking(TaskType type, double value);
    void Happened(Deed deed, double count) override;
    void Spent(CurrencyType type, double value) override;  // tickets for the slot machine
    void SetActiveTaskAmplifier(bool active) { IsActiveTaskAmplifier = active; }
};
MEMBERS(TasksUniverseSave, Milestone, TopMilestone, IsActiveTaskAmplifier, top, key)

class TasksUniverseNormalSave : public OfSlot<TasksUniverseSave, GameModeUniverse::Event1> {};
class TasksUniverseSpecialSave : public OfSlot<TasksUniverseSave, GameModeUniverse::Event2> {};
MEMBERS_OF(TasksUniverseNormalSave, TasksUniverseSave)
MEMBERS_OF(TasksUniverseSpecialSave, TasksUniverseSave)
