#pragma once
// The tasks of a map, which come one after the other.
#include "save/base_data_save.h"
#include "save/deeds.h"

class TasksMainSave : public BaseDataSave, public INextMap, public ICounts {
  public:
    int Milestone = 0;  // the task in LevelEntity::TasksMain
    double Progress = 0;

    // Something that a task may ask for has happened. Saves.
    void Tracking(TaskType type, double value);
    void Happened(Deed deed, double count) override;
    void SetProgress(double value);
    void Complete();  // its reward is taken; saves
    void NextMap() override;
};
MEMBERS(TasksMainSave, Milestone, Progress, key)
