/*
 * Shows the tasks of the journey being played and pays tickets for those that are done. Progress
 * comes from two sources: the level's table holds the goals, and Slot().Tasks holds the counts.
 * Both the list and the window for a single finished task pay through JourneyTasks::Claim, which
 * refuses a task that is not done, so the callers start the flying tickets only when it returns
 * more than zero. A running space race raises the pay in the list, and the lessons decide when the
 * way to the slot machine opens.
 */
#include "features/universe/ui_tasks_universe.h"

#include <cmath>

#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/universe/slot_machine.h"
#include "features/universe/ui_slot_machine.h"
#include "features/universe/ui_space_race.h"
#include "progress/task_guide.h"
#include "save/datasave_manager.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"
#include "tables/zone_universe_table.h"

namespace {
const TasksUniverseEntity* RowOf(int task) {
    // Null when the current level has no such task, so callers must test it.
    return Slot().Level().TasksUniverse.Find(task);
}
TaskGuide::Progress ProgressOf(const TasksUniverseEntity& row) {
    // A task that has no count yet is measured as 0.
    const double* counted = Slot().Tasks.TopMilestone.Find(row.Id);
    return TaskGuide::Measure(row.Complete, row.Milestone, counted ? *counted : 0);
}
}  // namespace

bool JourneyTasks::IsDone(int task) {
    const TasksUniverseEntity* row = RowOf(task);
    // The entry in TopMilestone is required as well: without one the task does not count as done,
    // whatever its goal.
    return row && Slot().Tasks.TopMilestone.Has(task) && ProgressOf(*row).Complete();
}

double JourneyTasks::RewardOf(const TasksUniverseEntity& task, bool race) {
    const auto reward = static_cast<float>(task.Reward);
    // The extra share is added and the sum rounded up to whole tickets: a reward of 5 with a share
    // of 0.5 gives 7.5, so 8.
    return race ? std::ceil(DataManager::Live->GameConfig.SaleProfitTask * reward + reward) : reward;
}

double JourneyTasks::Claim(int task, bool race) {
    if (!IsDone(task)) return 0;
    // IsDone has found the row already, so it can be dereferenced here.
    const double tickets = RewardOf(*RowOf(task), race);
    // Completing the task goes along as the gift's Also step, which ties it to the payment.
    Loot::Give({CurrencyData{Slot().Ticket, tickets}}, "Universe", "Reward",
               {.Also = [task] { Slot().Tasks.Complete(task); }});
    evtLootRewardUniverse.Raise();
    return tickets;
}

// --- A task.

void UITaskItem::Set(const int& task) {
    row = RowOf(task);
    // A task without a row counts as not done. It shows the other button, and both taps then
    // return early.
    const bool done = row && ProgressOf(*row).Complete();
    btnClaim->SetActive(done);
    btnGo->SetActive(!done);
}

MissionSlip UITaskItem::Slip() const {
    if (!row) return {};
    const TaskGuide::Progress progress = ProgressOf(*row);
    const bool race = SpaceRace::Runs();
    // During a race the slip lists two amounts, the plain one with its flag set and then the
    // raised one.
    std::vector<MissionSlip::Pay> pays{
        {"🎫", "+" + MathExtension::Show(JourneyTasks::RewardOf(*row, false)), race}};
    if (race) pays.push_back({"🎫", MathExtension::Show(JourneyTasks::RewardOf(*row, true))});
    return {.Icon = "Upgrade/" + TaskGuide::IconOf(row->Complete),
            .Text = TaskGuide::Describe(row->Complete, row->Milestone),
            .Current = static_cast<double>(progress.Done),
            .Target = static_cast<double>(progress.Target),
            .Pays = std::move(pays)};
}
void UITaskItem::Claim() {
    if (!row) return;
    // The race is looked up at the tap, so the pay follows the state at that moment and not the
    // one when the slip was drawn.
    const double tickets = JourneyTasks::Claim(row->Id, SpaceRace::Runs());
    if (tickets <= 0) return;
    auto& view = *Above<UITasksUniverse>();
    MainGameScene::S()->Fix->Fly(tickets, "TicketMachine",
                                 {.Start = &btnClaim->Host(), .End = &view.txtTickets->Host()});
    // Comes after the payment, so that the balance, the badge and the list show the new state.
    view.Changed();
    Tutorials::S().Init(Slot().Lessons.OpenSlots, true);  // the player was quicker than the hand
    Tutorials::S().Next(Slot().Lessons.OpenSlots, {1});
    view.Teach();
}
void UITaskItem::Condition() {
    if (!row) return;
    const TasksUniverseEntity& task = *row;
    MainGameScene::S()->Hide<UITasksUniverse>();
    TaskGuide::Lead(task.Complete, task.Milestone);
}

// --- The list.

void UITasksUniverse::Init() {
    LookAgain({EventID::ChangeCurrency, EventID::TrackingTaskUniverse});
    Tutorials::S().RegisterInit(Slot().Lessons.Tasks, Callback<>(this, [this] {
                                    // Changed must run first: the machine's button is active only
                                    // while this lesson is current or complete, and the hand needs
                                    // it to point at.
                                    Changed();
                                    Tutorials::S().UI().ShowHand({.Parent = &btnMachine->Host()});
                                }));
}
void UITasksUniverse::OnShow() {
    PostEvent<EventID::HideLeanUI>();
    Teach();
}
void UITasksUniverse::Teach() {
    if (SlotMachine::CanPull()) Tutorials::S().Init(Slot().Lessons.Tasks, true);
}
void UITasksUniverse::Fill() {
    Changed();
}
void UITasksUniverse::Changed() {
    txtTickets->Set("🎫 " + MathExtension::Show(DataManager::Save->User.Balance(Slot().Ticket)));
    const int lesson = Slot().Lessons.Tasks;  // leads the player to the machine for the first time
    btnMachine->SetActive(Tutorials::S().Current() == lesson || Tutorials::S().IsComplete(lesson));
    btnMachine->SetBadge(SlotMachine::CanPull() ? "!" : "");
    txtComplete->SetActive(Slot().Tasks.IsDone());
    txtComplete->SetTerm("All tasks are done!");
    Follow(*tasks, Slot().Tasks.top);
}
void UITasksUniverse::ShowSlotMachine() {
    Tutorials::S().Next(Slot().Lessons.Tasks, {1});
    Hide();
    MainGameScene::S()->Show<UISlotMachine>();
}

void UITaskComplete::Fill() {
    const TasksUniverseEntity* row = RowOf(Asked.Task);
    // Without a row the texts stay unset, and Claim pays nothing.
    if (!row) return;
    imgIcon->Set("Upgrade", TaskGuide::IconOf(row->Complete));
    txtDesc->Set(TaskGuide::Describe(row->Complete, row->Milestone));
    txtReward->Set("🎫 +" + MathExtension::Show(JourneyTasks::RewardOf(*row, false)));
}
void UITaskComplete::Claim() {
    // Pays the plain reward even during a race, the same amount that Fill has shown.
    const double tickets = JourneyTasks::Claim(Asked.Task, false);
    // The tickets fly only if something was paid and the slot machine's view exists to receive
    // them. The window closes in either case.
    if (auto* machine = MainGameScene::S()->View<UISlotMachine>(); machine && tickets > 0)
        MainGameScene::S()->Fix->Fly(tickets, "TicketMachine",
                                     {.Start = &btnClaim->Host(), .End = &*machine->posTicket});
    Hide();
}
