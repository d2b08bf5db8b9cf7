#pragma once
// What a journey to another world keeps. There are two slots in which one may run, and each of these records
// once for either; universe_slot.h gathers them.
#include "save/base_data_save.h"

class EventLoopSave;
struct UniverseSlot;

class UniverseRecord : public BaseDataSave {
  public:
    virtual GameModeUniverse Slot() const { return GameModeUniverse::Event1; }

  protected:
    const UniverseSlot& Own() const;
};

// The variant of a slot. It begins anew with each journey and with each level of it.
template <class Record, GameModeUniverse slot>
class OfSlot : public OfUniverse<Record, IUniverseOf<slot>> {
  public:
    GameModeUniverse Slot() const override { return slot; }
};
