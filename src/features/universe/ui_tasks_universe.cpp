#include "features/universe/ui_tasks_universe.h"

#include <cmath>

#include "app/art/pen.h"
#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/universe/frenzy.h"
#include "platform/devices/store.h"
#include "progress/task_guide.h"
#include "save/datasave_manager.h"
#include "save/race_event_save.h"
#include "save/tasks_universe_save.h"
#include "save/universe_slot.h"
#include "save/user_save.h"
#include "tables/datalive_manager.h"
#include "tables/zone_universe_table.h"

namespace {
const UniverseSlot& Slot() {
    return UniverseSlot::Played();
}
const TasksUniverseEntity* RowOf(int task) {
    return Slot().Level().TasksUniverse.Find(task);
}
TaskGuide::Progress ProgressOf(const TasksUniverseEntity& row) {
    const double* counted = Slot().Tasks.TopMilestone.Find(row.Id);
    return TaskGuide::Measure(row.Complete, row.Milestone, counted ? *counted : 0);
}
}  // namespace

bool JourneyTasks::RaceRuns() {
    return Slot().Race.TimeCoolDown() > TimeSpan{};
}
double JourneyTasks::RewardOf(const TasksUniverseEntity& task, bool race) {
    const auto reward = static_cast<float>(task.Reward);
    return race ? std::ceil(DataManager::Live->GameConfig.SaleProfitTask * reward + reward) : reward;
}

double JourneyTasks::Claim(int task, bool race) {
    const TasksUniverseEntity* row = RowOf(task);
    if (!row || !Slot().Tasks.TopMilestone.Has(task) || !ProgressOf(*row).Complete()) return 0;
    const double tickets = RewardOf(*row, race);
    {
        Store::Batch both;
        Slot().Tasks.Claim(task);
        Loot::Give({CurrencyData{Slot().Ticket, tickets}}, "Universe", "Reward");
    }
    evtLootRewardUniverse.Raise();
    return tickets;
}

// --- A task.

void UITaskItem::Set(const int& task) {
    row = RowOf(task);
    const bool done = row && ProgressOf(*row).Complete();
    btnClaim->SetActive(done);
    btnGo->SetActive(!done);
}

std::string UITaskItem::Says() const {
    if (!row) return "";
    const TaskGuide::Progress progress = ProgressOf(*row);
    return TaskGuide::Describe(row->Complete, row->Milestone) +
           Format(" {0} / {1}", {progress.Done, progress.Target});
}

void UITaskItem::Draw(Painter& painter) {
    if (!row) return;
    const TaskGuide::Progress progress = ProgressOf(*row);
    const bool done = progress.Complete();
    const Vec2 size = Host().Size - Vec2{0, 12};
    const float middle = size.y / 2;
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    pen.Box(0, 5, size.x, size.y, done ? Theme::Yellow.Lip : Theme::Cream.Lip, 28);
    pen.Box(0, 0, size.x, size.y,
            done ? Gradient{Color::Hex(0xFFF8DA), Color::Hex(0xFFE48A)}
                 : Gradient{Theme::White, Color::Hex(0xFFFBF0)},
            28);
    for (int i = 0; i < 6; i++)
        pen.Disc(150, 14 + static_cast<float>(i) * (size.y - 28) / 5, 5,
                 done ? Color::Hex(0xE8B93A) : Theme::Track);
    const bool race = JourneyTasks::RaceRuns();
    DrawReward(painter, CurrencyData{Slot().Ticket, 1}, {74, middle - 24}, 58);
    painter.Write("+" + MathExtension::Show(JourneyTasks::RewardOf(*row, race)), {74, middle + 30},
                  {.Size = 38, .Ink = race ? Theme::Red.Bottom : Theme::Ink});
    pen.Disc(212, middle, 44, Theme::Inset);
    Sprites::Find("Upgrade", TaskGuide::IconOf(row->Complete))->Draw(painter, {212, middle}, 62);
    const float width = size.x - 480;
    Theme::WriteFitted(painter, TaskGuide::Describe(row->Complete, row->Milestone), {272, middle - 26},
                       {.Size = 38, .Across = Align::Left}, width);
    const Vec2 bar{272 + width / 2, middle + 26};
    const float part = static_cast<float>(progress.Done) / static_cast<float>(std::max(progress.Target, 1));
    Theme::FillBar(painter, bar, {width, 40}, part, done ? Theme::Green : Theme::Yellow);
    painter.Write(Format("{0} / {1}", {progress.Done, progress.Target}), bar,
                  Theme::OnPaint({{}, {}, Theme::Ink}, 30));
}

void UITaskItem::Claim() {
    if (!row) return;
    const double tickets = JourneyTasks::Claim(row->Id, JourneyTasks::RaceRuns());
    if (tickets <= 0) return;
    auto& view = *Above<UITasksUniverse>();
    MainGameScene::S()->Fix->Fly(tickets, "TicketMachine",
                                 {.Start = &btnClaim->Host(), .End = &view.btnMachine->Host()});
    view.Changed();
    const int lesson = Slot().Special() ? Lesson::OpenSlotsSpecial : Lesson::OpenSlots;
    Tutorials::S().Next(lesson, {1});
    const int next = Slot().Special() ? Lesson::UniverseTasksSpecial : Lesson::UniverseTasks;
    if (Tutorials::S().Init(next, true)) Tutorials::S().UI().ShowHand({.Parent = &view.btnMachine->Host()});
}
void UITaskItem::Condition() {
    if (!row) return;
    const TasksUniverseEntity& task = *row;
    MainGameScene::S()->Hide<UITasksUniverse>();
    TaskGuide::Lead(task.Complete, task.Milestone);
}

// --- The list.

void UITasksUniverse::Init() {
    Callback<> changed(this, [this] {
        if (IsShow()) Changed();
    });
    RegisterListener(EventID::ChangeCurrency, changed);
    RegisterListener(EventID::TrackingTaskUniverse, changed);
}
void UITasksUniverse::Show() {
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
}
void UITasksUniverse::Fill() {
    Changed();
}
void UITasksUniverse::Changed() {
    const double tickets = DataManager::Save->User.Balance(Slot().Ticket);
    txtTickets->Set("🎫 " + MathExtension::Show(tickets));
    btnMachine->SetBadge(tickets >= DataManager::Live->GameConfig.BuyTicketMachine ? "!" : "");
    txtComplete->SetActive(Slot().Tasks.IsDone());
    txtComplete->SetTerm("All tasks are done!");
    tasks->Set(Slot().Tasks.top);
}
void UITasksUniverse::ShowSlotMachine() {
    Tutorials::S().Next(Slot().Special() ? Lesson::UniverseTasksSpecial : Lesson::UniverseTasks, {1});
    Hide();
    MainGameScene::S()->Show<UISlotMachine>();
}

void UITaskComplete::Fill() {
    const TasksUniverseEntity* row = RowOf(Asked.Task);
    if (!row) return;
    imgIcon->Set("Upgrade", TaskGuide::IconOf(row->Complete));
    txtDesc->Set(TaskGuide::Describe(row->Complete, row->Milestone));
    txtReward->Set("🎫 +" + MathExtension::Show(JourneyTasks::RewardOf(*row, false)));
}
void UITaskComplete::Claim() {
    JourneyTasks::Claim(Asked.Task, false);
    Hide();
}
