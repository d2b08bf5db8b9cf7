#pragma once
// The two slots in which events run: the normal one, and the special one for those that have a date. They are
// alike: whatever differs stands here.
//
//     for (const EventSlot& slot : EventSlot::Both())
//         if (slot.PaysPoints()) records.User.AddCurrency(slot.Points, 5, "Event", "Reward");
#include <span>
#include <vector>

#include "platform/datetime.h"
#include "save/base_data_save.h"

struct EventData {
    EventType Type = EventType::None;
    int Day = 7;
};

// What runs in a slot. Written by the event calendar alone.
class EventLoopSave : public BaseDataSave {
  public:
    int CurrentEvent = -1;                   // an EventType
    int CurrentEventDuration = 0;            // days
    int CurrentEventCountDown = 0;           // seconds after its begin in which it is announced, but closed
    int64_t CurentEventBeginTime = 0;        // Unix seconds
    int64_t CurrentEventLastTime = 0;        // its last second
    std::string CurrentEventVersionRequire;  // lowest version of the game that may open it

    void Fix() override;
    EventType CurrentEventType() const { return static_cast<EventType>(CurrentEvent); }
    DateTime Opens() const;
    DateTime Ends() const;
    TimeSpan CurrentEventRemainingTime() const;
    TimeSpan CurrentEventWaitingTime() const;  // until it opens
    bool IsCurrentEventOpening() const;        // it is open
};
MEMBERS(EventLoopSave, CurrentEvent, CurrentEventDuration, CurrentEventCountDown, CurentEventBeginTime,
        CurrentEventLastTime, CurrentEventVersionRequire, key)

class EventLoopSpecialSave : public EventLoopSave {};
MEMBERS_OF(EventLoopSpecialSave, EventLoopSave)

// What an event teaches; each slot teaches it once.
struct EventLessons {
    int Icon, Points, Digging, Finds;
};

struct EventSlot {
    const bool Special;
    EventLoopSave& Event;
    ::Universe& OldUniverse;    // whose results the player has seen last
    bool& ClickedIcon;          // the icon of the announced event was tapped
    const CurrencyType Points;  // in which its event pays
    const EventLessons Lessons;

    static std::span<const EventSlot> Both();  // the normal one first
    static const EventSlot& Of(bool special) { return Both()[special]; }
    static const EventSlot& Of(EventType type);  // the one that has it; of neither: the normal one
    // The special staff of both events, as long as one of them is open.
    static std::vector<int> Staff();

    EventType Type() const { return Event.CurrentEventType(); }
    EventData Data() const { return {Type(), Event.CurrentEventDuration}; }
    bool IsOpen() const { return Event.IsCurrentEventOpening(); }
    bool PaysPoints() const;  // its event is open, and has a shop for points
    ::Point Point() const;
    ::Universe Universe() const;
    // The results of the old universe are seen.
    void TargerUniverse() const;
};
