#include "save/base_data_save.h"

#include "platform/devices/store.h"
#include "platform/world/engine.h"
#include "save/datasave_manager.h"

void BaseDataSave::Save() {
    isStack = false;
    if (!DataManager::Save) return;
    // One of them alone would not fit to the others.
    if (Store::TakeUndone()) return DataManager::Save->Save();
    DataManager::Save->Write(*this);
}

void BaseDataSave::StackSave(float seconds) {
    isStack = true;
    if (Engine::Closing()) return Flush();  // no window would end any more
    if (!handle.Alive()) handle = Routines::StartFor(this, Window(seconds), Segment::Real);
}

Routine BaseDataSave::Window(float seconds) {
    while (isStack) {
        Flush();
        co_yield Seconds(seconds);
    }
}

void BaseDataSave::Flush() {
    if (std::exchange(isStack, false)) Save();
}
