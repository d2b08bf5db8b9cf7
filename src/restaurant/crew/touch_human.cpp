#include "restaurant/crew/touch_human.h"

#include "app/services/audio_manager.h"
#include "platform/devices/store.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/humans_save.h"
#include "save/map_save.h"

namespace {
constexpr float Distance = 0.01f;  // squared; a tap does not move anybody that far

// On the first map there is nobody to merge.
bool CanMerge() {
    return !DataManager::Save->Map.IsFirst();
}
}  // namespace

void TouchHuman::OnEnable() {
    evtDragHuman.AddListener({this, &TouchHuman::OnDragHuman});
    evtDeselectHuman.AddListener({this, &TouchHuman::OnDeselectHuman});
}

void TouchHuman::OnStart() {
    worker = Host().Get<Worker>();
    worker->Lean->OnSelect = {this, &TouchHuman::OnSelect};
    worker->Lean->OnDrop = {this, &TouchHuman::OnDrop};
    worker->Lean->OnDropFailure = {this, &TouchHuman::OnDropFailure};
    OnDeselectHuman();
}

void TouchHuman::OnSelect() {
    worker->Stop();
    worker->Highlight(true);
    worker->Lean->EnableDropable(true);
    position = worker->Host().Position();
    held = Touched;
    evtSelectHuman.Raise(worker);
}

void TouchHuman::OnFrame() {
    if (held != Touched || (worker->Host().Position() - position).LengthSquared() <= Distance) return;
    held = Dragged;
    evtDragHuman.Raise(worker);
}

void TouchHuman::OnDragHuman(Human* other) {
    if (other == worker) return;
    bool partner = other->Data.Type == worker->Data.Type && other->Save->Level == worker->Save->Level;
    worker->Lean->EnableSelect(false);
    worker->Lean->EnableDrop(partner);
    worker->Highlight(partner);
}

void TouchHuman::OnDeselectHuman() {
    worker->Lean->EnableSelect(CanMerge());
    worker->Lean->EnableDrag(CanMerge());
    worker->Lean->EnableDrop(false);
    worker->Highlight(false);
}

void TouchHuman::OnDrop(Object& target) {
    held = Free;
    auto* other = target.Get<Worker>();
    if (other && HumanManager::S()->CheckMaxLevel(worker->Save->Level))
        Merge(*other);
    else
        worker->TelePort(position);
    Release();
}

void TouchHuman::OnDropFailure() {
    worker->TelePort(position);
    Release();
}

void TouchHuman::Merge(Worker& target) {
    Store::Batch both;  // one goes and the other rises, or neither
    worker->ForceDestroy();
    target.Level.Up();
    DataManager::Save->Human->Flush();
    AudioManager::Play("Merge");
    evtMergeHumanSuccess.Raise(&target);
}

void TouchHuman::Release() {
    held = Free;
    worker->Lean->EnableDropable(false);
    if (worker->Host().ActiveInScene()) worker->Resume();
    evtDeselectHuman.Raise(worker);
}

void TouchHuman::OnDisable() {
    evtDragHuman.RemoveListener({this, &TouchHuman::OnDragHuman});
    evtDeselectHuman.RemoveListener({this, &TouchHuman::OnDeselectHuman});
}
