/*
 * Starts, advances and ends one tutorial at a time. The save's CurTut and CurStep tell which one
 * runs and where it stands, and go back to 0 when it ends. Init and Mark lead to Begin, Next
 * raises the step, and Complete notes the end and turns to the queue. Callbacks wait in three maps
 * and are taken out when their moment comes. What had to wait for a quiet moment is begun from
 * OnFrame.
 */
#include "tutorial/manager.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/tutorial_save.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial.h"

namespace Orvel::Tutorial {
namespace {
// Null before the records are loaded.
TutorialSave* Save() {
    return DataManager::Save ? &DataManager::Save->Tutorial : nullptr;
}
}  // namespace

void Manager::OnCreate() {
    Tutorials::Set(this);
    Touch::OnBegin().push_back({this, &Manager::OnTouch});
}
void Manager::OnDestroy() {
    Tutorials::Set(nullptr);
    MonoSingleton::OnDestroy();
}

void Manager::Register(Registry& registry, int tut, int key, Callback<> callback) {
    // What is complete never starts again, so its callbacks would wait for nothing. An equal
    // callback is kept once, so asking twice does not make it run twice.
    if (IsComplete(tut)) return;
    auto& list = registry[key];
    if (std::ranges::find(list, callback) == list.end()) list.push_back(std::move(callback));
}
void Manager::RegisterInit(int tut, Callback<> started) {
    Register(inits, tut, tut, std::move(started));
}
void Manager::RegisterNext(int tut, int step, Callback<> reached) {
    // Step 2 of tutorial 3 gets key 302. Steps must stay below 100, or they would fall among those
    // of the next tutorial.
    Register(nexts, tut, tut * 100 + step, std::move(reached));
}
void Manager::RegisterComplete(int tut, Callback<> completed) {
    Register(completes, tut, tut, std::move(completed));
}
// For a tutorial that needs nobody to show it: its own start callback reports step 1. If that is
// its last step, it is complete before Begin returns.
void Manager::Mark(int tut) {
    if (IsComplete(tut) || !iConditionInit(tut)) return;
    RegisterInit(tut, Callback<>(this, [this, tut] { Next(tut, {1}); }));
    Init(tut, true);
}
// They may register anew, start others or leave the map.
void Manager::Run(Registry& registry, int key) {
    // The list leaves the map before anybody is called, so new registrations go to a fresh list
    // and Clear can't destroy the one being walked.
    if (auto list = registry.extract(key)) Tell(list.mapped());
}

bool Manager::Taught(int tut) const {
    auto waiting = inits.find(tut);
    return waiting != inits.end() &&
           std::ranges::any_of(waiting->second, [](auto& started) { return bool(started); });
}

// More than a question: a tutorial that may begin but not now is put in the queue here.
bool Manager::ConditionInit(int tut, bool atOnce) {
    TutorialSave* save = Save();
    if (!save || std::ranges::count(active, tut) || IsComplete(tut) || !iConditionInit(tut)) return false;
    if (save->CurTut == 0 && (atOnce || !Resting())) return true;
    // Looked up before the push, so a first request only waits and a second one can take over.
    bool waits = std::ranges::count(QueueTut, tut);
    if (!waits) QueueTut.push_back(tut);
    if (save->CurTut == 0) return false;
    // A lesson that holds the player is not cut off.
    return waits && !(ui && ui->Lock() != LockType::None);
}

bool Manager::Init(int tut, bool atOnce) {
    // Taught comes first, as ConditionInit may queue, and what nobody can show should not get
    // there from here.
    if (!Taught(tut) || !ConditionInit(tut, atOnce)) return false;
    Begin(tut);
    return true;
}

void Manager::Begin(int tut) {
    TutorialSave* save = Save();
    active.push_back(tut);
    save->CurTut = tut;
    save->CurStep = 1;
    // Tutorial and step are set before this, since the callbacks may already report step 1. One
    // that ends in here posts CompleteTutorial before StartTutorial goes out.
    Run(inits, tut);
    save->Save();
    PostEvent<EventID::StartTutorial>(tut);
}

bool Manager::Check(int tut, int step, Callback<> current) {
    TutorialSave* save = Save();
    if (!save || IsComplete(tut) || save->CurTut != tut || save->CurStep != step) return false;
    current.Try();
    return true;
}

void Manager::Next(int tut, std::initializer_list<int> steps) {
    // Only the current step counts: at step 1, {1, 2} can pass both, while {2} alone does nothing.
    for (int step : steps) {
        if (!Check(tut, step, {})) continue;
        // Runs before the callbacks, so those of the last step find the tutorial already complete.
        bool completed = Handler(tut, step);
        Run(nexts, tut * 100 + step);
        // A callback may have started another one.
        if (!completed && Check(tut, step, {})) Save()->CurStep++;
    }
}

void Manager::Complete(int tut) {
    TutorialSave* save = Save();
    if (!save || IsComplete(tut) || tut != save->CurTut) return;
    save->Complete.push_back(tut);
    // Cleared and saved before anybody hears of it, so that listeners can start another one.
    save->CurTut = save->CurStep = 0;
    save->Save();
    PostEvent<EventID::CompleteTutorial>(tut);
    Run(completes, tut);
    if (!Resting()) BeginNext();
    // Nobody is left who would end what it showed.
    if (save->CurTut != 0 || !ui) return;
    ui->HideHand();
    ui->HideText();
}

void Manager::BeginNext() {
    if (QueueTut.empty()) return;
    int next = QueueTut.front();
    // Taken out first, so ConditionInit sees a new request: if it can't begin yet, it goes to the
    // back of the queue instead of cutting off a running one.
    QueueTut.erase(QueueTut.begin());
    // Between two restaurants nobody is there to show it; the next one asks for it again.
    if (!inits.contains(next)) return;
    // Asked before Begin, which empties the list of start callbacks.
    bool taught = Taught(next);
    if (!ConditionInit(next)) return;
    Begin(next);
    // What it is about has gone while it waited.
    if (!taught) Complete(next);
}

bool Manager::Resting() const {
    constexpr double rest = 4, patience = 6;  // seconds
    auto* scene = MainGameScene::S();
    bool busy = false;
    if (scene)
        for (const Ref<UIView>& view : scene->Open()) {
            bool closes = dynamic_cast<IPopup*>(view.Get()) || view->LeavesRoom;  // as a lesson begins
            // A window that would close counts only for six seconds after the latest tap; any
            // other one counts as long as it is open.
            busy |= !closes || Time::Real() - touched < patience;
        }
    return busy || (ui && Time::Real() - ui->Dark() < rest);
}

void Manager::OnFrame() {
    // Without the test for a running tutorial, each frame would only move the first in the queue
    // to its end.
    if (!QueueTut.empty() && Save() && Save()->CurTut == 0 && !Resting()) BeginNext();
}

void Manager::RemoveActive(int tut) {
    std::erase(active, tut);
}
// The queue and the save stay as they are; BeginNext drops queued tutorials for which nobody has
// registered again.
void Manager::Clear() {
    inits.clear();
    nexts.clear();
    completes.clear();
    active.clear();
}

bool Manager::IsComplete(int tut) const {
    return Save() && std::ranges::count(Save()->Complete, tut);
}
int Manager::Current() const {
    return Save() ? Save()->CurTut : 0;
}

TutorialOverlay& Manager::UI() {
    // Made at first use; elsewhere a null ui means that nothing was ever shown.
    if (!ui) {
        ui = UITutorial::New();
        ui->OnLost = {this, &Manager::OnLost};
    }
    return *ui;
}
void Manager::OnLost() {
    const int tut = Current();
    if (tut == 0) return;
    auto* scene = MainGameScene::S();
    // With no window in the way, what it showed is really gone, so it ends here and does not hold
    // the player.
    if (!scene || scene->Open().empty()) return Complete(tut);
    // A window covers what the hand showed: the lesson comes again with the next start.
    Save()->CurTut = Save()->CurStep = 0;
    Save()->Save();
    // While it counts as active, ConditionInit would refuse to start it again.
    RemoveActive(tut);
}

}  // namespace Orvel::Tutorial
