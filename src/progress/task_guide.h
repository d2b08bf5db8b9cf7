#pragma once
// What a task asks for, how far it is, and where it is done: the same at home and in other worlds.
#include <string>

#include "core/cells.h"
#include "core/rewards.h"

namespace TaskGuide {
struct Progress {
    int Done, Target;
    bool Complete() const { return Done >= Target; }
};
// `counted`: how much was done since the task stands there, where only that counts. The target is not always
// the number that the task's row gives.
Progress Measure(const TaskData& task, int wanted, double counted);
std::string Describe(const TaskData& task, int wanted);  // translated
std::string IconOf(const TaskData& task);                // in the atlas "Upgrade"
// Shows the player where the task is done. False: there is no place to go to.
bool Lead(const TaskData& task, int wanted);
void LeadToUnfinished();  // the first station below its highest level, else the upgrades
}  // namespace TaskGuide
