/*
 * Turns the drag callbacks of a worker into a merge, a sale or a return to the starting place.
 * Picking up stops the worker and notes where it stood; the first real movement raises
 * evtDragHuman, on which the handlers of the others either offer themselves as partners or step
 * back. However the drag ends, evtDeselectHuman puts the handlers back at rest.
 */
#include "restaurant/crew/touch_human.h"

#include "app/services/audio_manager.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/staff/humans_save.h"
#include "tables/database_manager.h"

namespace {
constexpr float Distance = 0.01f;  // squared; a tap does not move anybody that far

// On the first map there is nobody to merge; and a helper who leaves soon would take the other one along.
bool CanMerge(const Worker& worker) {
    return !DataManager::Save->Map.IsFirst() && !worker.Save->Helper;
}
}  // namespace

void Recycle::OnCreate() {
    Host().Add<DropTarget>();
}

void TouchHuman::OnStart() {
    worker = Host().Get<Worker>();
    worker->Lean->OnSelect = {this, &TouchHuman::OnSelect};
    worker->Lean->OnDrop = {this, &TouchHuman::OnDrop};
    worker->Lean->OnDropFailure = {this, &TouchHuman::OnDropFailure};
}

void TouchHumanHandler::OnStart() {
    worker = Host().Get<Worker>();
    evtDragHuman.AddListener({this, &TouchHumanHandler::OnDragHuman});
    evtDeselectHuman.AddListener({this, &TouchHumanHandler::OnDeselectHuman});
    // Sets the resting state by hand, as no event has done so yet.
    OnDeselectHuman();
}

void TouchHuman::OnSelect() {
    worker->Stop();
    worker->Highlight.Enable(true);
    worker->Lean->EnableDropable(true);
    position = worker->Host().Position();
    held = Touched;
    evtSelectHuman.Raise(worker);
}

void TouchHuman::OnFrame() {
    // The limit is squared: a shift of 0.05 gives 0.0025 and is still a tap, 0.2 gives 0.04 and is
    // a drag. Once held is Dragged this returns early, so the event comes once for each pick-up.
    if (held != Touched || (worker->Host().Position() - position).LengthSquared() <= Distance) return;
    held = Dragged;
    evtDragHuman.Raise(worker);
}

void TouchHumanHandler::OnDragHuman(Human* other) {
    // The dragged worker hears its own event too and keeps its settings while in the hand.
    if (other == worker) return;
    bool partner = CanMerge(*worker) && other->Data.Type == worker->Data.Type &&
                   other->Save->Level == worker->Save->Level;
    worker->Lean->EnableSelect(false);
    worker->Lean->EnableDrop(partner);
    worker->Highlight.Enable(partner);
}

void TouchHumanHandler::OnDeselectHuman() {
    worker->Lean->EnableSelect(CanMerge(*worker));
    worker->Lean->EnableDrag(CanMerge(*worker));
    worker->Lean->EnableDrop(false);
    worker->Highlight.Enable(Tutorials::S().Current() == Lesson::Merge);  // the player may try again
}

void TouchHuman::OnDrop(Object& target) {
    if (target.Get<Recycle>()) return Sell();
    auto* other = target.Get<Worker>();
    // With no worker under the drop the level limit is not asked, so no message about it is
    // raised.
    if (!other || !HumanManager::S()->CheckMaxLevel(worker->Save->Level)) return OnDropFailure();
    // Freed before the merge destroys this worker, so that OnDisable finds nothing left to end.
    held = Free;
    Merge(*other);
    evtDeselectHuman.Raise(worker);
}

void TouchHuman::OnDropFailure() {
    held = Free;
    worker->TelePort(position);
    worker->Lean->EnableDropable(false);
    worker->Resume();
    evtDeselectHuman.Raise(worker);
}

void TouchHuman::Merge(Worker& target) {
    Store::Batch both;  // one goes and the other rises, or neither
    worker->ForceDestroy();
    target.Level.Up();
    DataManager::Save->Human->Flush();
    AudioManager::Play("Merge");
    evtMergeHumanSuccess.Raise(&target);
}

void TouchHuman::Sell() {
    const auto& costs = DataManager::Base->ZoneB.Level().Cost;
    const auto level = static_cast<size_t>(worker->Save->Level);
    const bool last = std::ranges::count(Registry::Workers.Values(), worker->Data.Type,
                                         [](const Worker* other) { return other->Data.Type; }) == 1;
    // The last of a kind stays, and its level needs a price: with five entries, levels 0 to 4 can
    // be sold and level 5 goes back to its place.
    if (last || level >= costs.size()) return OnDropFailure();
    held = Free;
    Store::Batch both;
    DataManager::Save->User.AddCurrency(CurrencyType::Coin, costs[level], "", "");
    worker->ForceDestroy();
    DataManager::Save->Human->Flush();
    evtDeselectHuman.Raise(worker);
}

// The worker may go while held, and others wait for that to end.
void TouchHuman::OnDisable() {
    if (std::exchange(held, Free) != Free) evtDeselectHuman.Raise(worker);
}
