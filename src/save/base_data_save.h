#pragma once
// What all of the player's records have in common. A record lives as long as the program: loading, restoring
// and resetting change what it holds, never where it stands, so anybody may keep it. A new one takes
//
//     class GiftSave : public BaseDataSave, public INextDay {          // gift_save.h
//       public:
//         int Taken = 0;
//         void NextDay() override { Taken = 0; }
//     };
//     MEMBERS(GiftSave, Taken, key)                                    // what it stores, `key` last
//
//     RECORD(GiftSave)                                                 // gift_save.cpp
//
// and a line in datasave_manager.h, whose .cpp includes gift_save.h. A member that a stored text lacks keeps
// its default. Whenever an older program would lose something, raise Store::Format. What the record holds is
// told to the player, should it ever be damaged, by the term "Record/Gift".
//
// What changes several records at once, say the purse and what was bought, saves them within a Store::Batch:
// then a kill leaves either all of it or nothing.
#include <string>

#include "core/enums.h"
#include "platform/datetime.h"
#include "platform/dictionary.h"
#include "platform/owner.h"
#include "platform/world/routine.h"

class BaseDataSave : public Owner {
  public:
    std::string key;  // under which the registry stores it

    BaseDataSave() = default;
    // Only the contents: what StackSave still owes stays with the record.
    BaseDataSave(const BaseDataSave& other) : key(other.key) {}
    BaseDataSave& operator=(const BaseDataSave& other) {
        key = other.key;
        return *this;
    }

    // Fills in what is missing after loading, and follows the tables of today. May run at any time.
    virtual void Fix() {}
    virtual void Clear() {}
    // Writes the record now.
    virtual void Save();
    // Saves for those who write often: at once, then at most once in so many seconds. What it still owes is
    // written with the next write of any record.
    void StackSave(float seconds);
    // Writes what StackSave still owes.
    void Flush();
    void DropOwed() { isStack = false; }

  private:
    Routine Window(float seconds);
    RoutineHandle handle;
    bool isStack = false;  // changed since the window opened
};

// The marks of those that take part in a rollover. The registry saves each record after its step.
class INextDay {
  public:
    virtual ~INextDay() = default;
    virtual void NextDay() = 0;
};
// Keeps moments that are still to come. A device clock that was wrong once must not cost the player years, so
// this is asked whenever it may have been put right.
class IClock {
  public:
    virtual ~IClock() = default;
    // What has a longest time ends within it. Of what has none, an end after `left`, the last moment at which
    // the player was seen, comes as much earlier as the clock went back since.
    virtual void FixClock(DateTime left) = 0;
};
// The player moves on to the next restaurant.
class INextMap {
  public:
    virtual ~INextMap() = default;
    virtual void NextMap() = 0;
};
// A universe ends, or the player moves on to its next level.
template <GameModeUniverse slot>
class IUniverseOf {
  public:
    virtual ~IUniverseOf() = default;
    virtual void ClearUniverse() = 0;
    virtual void NextUniverse() = 0;
};
using IUniverse = IUniverseOf<GameModeUniverse::Event1>;
using IUniverseSpecial = IUniverseOf<GameModeUniverse::Event2>;

// Much of a restaurant is kept once for the normal game and once for each universe. These make the variants:
// each begins anew with every map.
template <class Record>
class OfRestaurant : public Record, public INextMap {
  public:
    void NextMap() override { this->Clear(); }
};
template <class Record, class Slot>
class OfUniverse : public Record, public Slot {
  public:
    void ClearUniverse() override { this->Clear(); }
    void NextUniverse() override { this->Clear(); }
};
