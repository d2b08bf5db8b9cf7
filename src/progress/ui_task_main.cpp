/*
 * Runs the card of the current task: it follows the progress, works out the reward and pays it on
 * a tap. The start of the game leads to Set, directly or, while the lesson is still open, through
 * Introduce. Set picks the task by the saved milestone, and UpgradeUI measures it on tracking
 * events and station upgrades until it is done; from then on reward and progress stand still.
 * OnClick leads to the work or, once done, to Claim, which moves on to the next task through Set.
 */
#include "progress/ui_task_main.h"

#include "app/blocks/behaviours.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "progress/task_guide.h"
#include "progress/ui_upgrades.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/tasks_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const Dictionary<int, TasksMainEntity>& Tasks() {
    return DataManager::Base->ZoneB.Level().TasksMain;
}
// The first task of a restaurant is to open its first station: it counts as if that were done.
double Income() {
    double income = Registry::Machines.AllCurrency();
    // Without machines there is no first station to look up, so the income stays 0.
    if (income > 0 || Registry::Machines.Count() == 0) return income;
    MachineData& first = Registry::Machines.Get(DataManager::Base->ZoneB.Level().Machine.First()->Key)->Data;
    // The price must be brought up to date before it is read on the next line.
    first.UpdatePrice();
    return first.Dish.Price;
}
}  // namespace

void UITaskMain::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &UITaskMain::OnStartGameSuccess});
    RegisterListener<EventID::ChangeLanguage>({this, &UITaskMain::Describe});
    RegisterListener<EventID::TrackingTaskMain>({this, &UITaskMain::UpgradeUI});
    evtUpgradeMachine.AddListener({this, &UITaskMain::UpgradeUI});  // a level may also come from an ad
    evtCloseUpgrades.AddListener({this, &UITaskMain::InitTutorial});
    scaleMotion = Host().Add<ScaleMotion>(Vec2{1, 1}, 0.15f);
    txtClaim->Style = Theme::OnPaint(Theme::Green, Theme::BodyText);
    // Hidden until Set finds a task; for players outside this test group it is never set from here
    // on.
    SetActive(false);
}

void UITaskMain::OnStartGameSuccess() {
    if (DataManager::Save->RemoteConfig.TasksMain() != "b") return;
    if (Tutorials::S().IsComplete(Lesson::Tasks)) return Set();
    // The card stays hidden until the lesson runs, because Introduce is what calls Set in this
    // case.
    Tutorials::S().RegisterInit(Lesson::Tasks, {this, &UITaskMain::Introduce});
    TeachWhenClear();
}

void UITaskMain::TeachWhenClear() {
    MainGameScene::S()->WhenClear(Callback<>(this, [] { Tutorials::S().Init(Lesson::Tasks); }));
}

void UITaskMain::Introduce() {
    MainGameScene::S()->HideView();
    Set();
    Tutorials::S().UI().ShowHand({.Parent = &Host(), .Offset = {100, 0}});
    Tutorials::S().UI().ShowText(Terms::Translate("Tasks bring extra coins!"), &Host());
}

void UITaskMain::InitTutorial() {
    if (!Tutorials::S().IsComplete(Lesson::Tasks)) Routines::StartFor(this, StartTutorialLater());
}

Routine UITaskMain::StartTutorialLater() {
    // Gives the player three seconds after the upgrades window closes before the lesson asks for a
    // clear screen.
    co_yield Seconds(3);
    TeachWhenClear();
}

// Other worlds have tasks of their own.
void UITaskMain::Set() {
    const bool home = DataManager::Save->Mode == GameMode::Normal;
    task = home ? Tasks().Find(DataManager::Save->TasksMain.Milestone) : nullptr;
    SetActive(task);
    // Must be cleared before UpgradeUI, which returns at once while it is true and would leave the
    // old task on the card.
    complete = false;
    UpgradeUI();
}

void UITaskMain::Describe() {
    // Also reached by a change of language, when there may be no task.
    if (!task) return;
    imgDish->Set("Upgrade", TaskGuide::IconOf(task->Complete));
    descTxt->Set(TaskGuide::Describe(task->Complete, task->Milestone));
}

void UITaskMain::UpgradeUI() {
    // After completion nothing is measured again, so the reward that Claim pays is the one last
    // shown, even if income rises meanwhile.
    if (!task || complete) return;
    Describe();
    auto [done, target] =
        TaskGuide::Measure(task->Complete, task->Milestone, DataManager::Save->TasksMain.Progress);
    // The reward grows with the restaurant until the task is done.
    coins = DataManager::Live->GameConfig.BaseRewardsTasksMain + Income() * task->IncreReward;
    // With a base of 100, an income of 50 and a factor of 4, coins is 300 here.
    txtReward->Set(MathExtension::Show(coins));
    complete = done >= target;
    progressBarPro->SetActive(!complete);
    txtClaim->SetActive(complete);
    if (complete) return scaleMotion->Motion();
    // A target of 0 would divide by zero, hence the lower bound of 1.
    progressBarPro->Set(static_cast<float>(done) / static_cast<float>(std::max(target, 1)));
    progressBarPro->SetText(Format("{0} / {1}", {done, target}));
    DataManager::Save->TasksMain.SetProgress(done);
}

void UITaskMain::OnClick() {
    // A tap right after a claim is dropped, so a quick double tap does not act on the task that
    // has just appeared.
    if (!task || took.Just()) return;
    Tutorials::S().Next(Lesson::Tasks, {1});
    if (complete) return Claim();
    // When there is no place to lead to, the card pulses so that the tap still gets an answer.
    if (!TaskGuide::Lead(task->Complete, task->Milestone)) scaleMotion->Motion();
}

void UITaskMain::Claim() {
    // Copied first, because Set below works out coins anew for the next task.
    double reward = coins;
    took.Now();
    // Lives until the method returns, so the finished task and its reward fall into the same
    // batch.
    Store::Batch both;
    DataManager::Save->TasksMain.Complete();
    // Looks the task up by the milestone in the save, so Complete has to come before it.
    Set();
    MainGameScene::S()->Fix->Loot({CurrencyType::Coin, reward}, "MachineInMap", "Tip", &txtReward->Host());
}

void UITaskMain::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    Color ground = complete ? Color::Hex(0xF1FBE6) : Theme::Panel,
          line = complete ? Theme::Green.Top : Theme::Line;
    painter.Fill({}, Theme::MediumShadow(
                         Shape::Box(size, Theme::ButtonRadius, ground).WithBorder(Theme::Border, line)));
    if (complete) Theme::FillRaised(painter, {-4, 28}, {300, 56}, 24, Theme::Green);
    painter.Fill({size.x / 2 - 82, 0}, Shape::Box({116, 108}, 28, Theme::Inset));
}
