#pragma once
// The two slots in which journeys to other worlds run. They are alike: whatever differs stands here.
//
//     const UniverseSlot& slot = UniverseSlot::Played();
//     records.User.AddCurrency(slot.Ticket, 5, "Universe", "Reward");
#include "core/enums.h"
#include "platform/datetime.h"

class EventLoopSave;
class FrenzyMilestoneSave;
class LeaderBoardSave;
class MachinesSave;
class MilestoneUniverseSave;
class OldUniverseSave;
class RaceEventSave;
class TasksUniverseSave;
class UniverseSave;
struct LevelUniverseEntity;
struct RankDataSave;

// What a journey teaches; who travels in the other slot learns it there once more.
struct JourneyLessons {
    int OpenSlots, Tasks, SlotMachine, LeafClover, Icon, Ranks, SpaceRace, Offer;
};

struct UniverseSlot {
    const GameModeUniverse Id;
    const GameMode Mode;  // while the player is there
    const CurrencyType Coin, Ticket, Clover;
    EventLoopSave& Event;
    UniverseSave& Progress;
    LeaderBoardSave& LeaderBoard;
    MilestoneUniverseSave& Milestones;
    TasksUniverseSave& Tasks;
    FrenzyMilestoneSave& Frenzy;
    RaceEventSave& Race;
    MachinesSave& Stations;
    OldUniverseSave& Old;  // how the last journey ended
    const JourneyLessons Lessons;

    static const UniverseSlot& Of(GameModeUniverse slot);
    static const UniverseSlot& Of(bool special);
    // Where the player is, or came from to the merge board. At home: the normal slot.
    static const UniverseSlot& Played();
    static bool IsAway();  // the player is in another world

    bool Special() const { return Id == GameModeUniverse::Event2; }
    ::Universe Theme() const;     // of the event that runs; none when it is no journey
    ::Universe OldTheme() const;  // of the last journey
    RankDataSave& Rank() const;   // the player's place and score, which outlast the journey
    const LevelUniverseEntity& Level() const;
    const LevelUniverseEntity& LevelOld() const;
    // The journey is over: the board closes, and what it came to waits to be paid.
    void End() const;
};

// A short name for those who need it often.
inline const UniverseSlot& Slot() {
    return UniverseSlot::Played();
}
