/*
 * Works out from stored Unix seconds whether an event is announced, open or over, and ties each of
 * the two slots to its own records. A slot holds references into DataManager::Save, so whatever is
 * written through it lands in the record itself. Questions about points, staff and universe start
 * from the slot's event type and look it up in the tables of Constant.
 */
#include "save/events/event_slot.h"

#include <algorithm>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/lessons.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"

RECORD(EventLoopSave)
RECORD(EventLoopSpecialSave)

void EventLoopSave::Fix() {
    // The cap lies almost a year before the end of 9999, which leaves Opens room to add a
    // countdown.
    constexpr int64_t last = DateTimeExtensions::ToUnixTime(DateTime::Utc(9999, 1, 1));
    for (int64_t* time : {&CurentEventBeginTime, &CurrentEventLastTime})
        *time = std::clamp<int64_t>(*time, 0, last);
}
DateTime EventLoopSave::Opens() const {
    // A begin of 1000 with a countdown of 600 opens at 1600; until then the event is only
    // announced.
    return DateTimeExtensions::FromUnixTime(CurentEventBeginTime + CurrentEventCountDown);
}
DateTime EventLoopSave::Ends() const {
    return DateTimeExtensions::FromUnixTime(CurrentEventLastTime);
}
TimeSpan EventLoopSave::CurrentEventRemainingTime() const {
    return Ends() - DateTimeStatic::UtcNow();
}
TimeSpan EventLoopSave::CurrentEventWaitingTime() const {
    return Opens() - DateTimeStatic::UtcNow();
}
bool EventLoopSave::IsCurrentEventOpening() const {
    // Both comparisons are strict, so the event is still closed at the exact moment it opens and
    // already closed at the moment it ends.
    return CurrentEventType() != EventType::None && CurrentEventRemainingTime() > TimeSpan{} &&
           CurrentEventWaitingTime() < TimeSpan{};
}

std::span<const EventSlot> EventSlot::Both() {
    DatasaveManager& records = *DataManager::Save;
    RemoteConfigSave& remote = records.RemoteConfig;
    // Built once, on the first call: DataManager::Save must be set by then, and its records must
    // stay in place afterwards. The order matters, as Of(bool) uses false and true as index 0 and
    // 1.
    static const EventSlot slots[] = {
        {false,
         records.EventLoop,
         remote.OldUniverse,
         remote.ClickedIconEvent,
         CurrencyType::Point,
         {Lesson::Events, Lesson::PointEvent, Lesson::Digging, Lesson::Finds}},
        {true,
         records.EventLoopSpecial,
         remote.OldUniverseSpecial,
         remote.ClickedIconEventSpecial,
         CurrencyType::Point2,
         {Lesson::EventsSpecial, Lesson::PointEventSpecial, Lesson::DiggingSpecial, Lesson::FindsSpecial}}};
    return slots;
}
const EventSlot& EventSlot::Of(EventType type) {
    // The inner call picks the special slot, and the comparison picks the result. If both slots
    // have the type, the special one wins.
    return Of(Of(true).Type() == type);
}

std::vector<int> EventSlot::Staff() {
    std::vector<int> staff;
    bool open = false;
    for (const EventSlot& slot : Both())
        if (const auto* of = Constant::SpecialEvent.Find(slot.Type())) {
            // Staff of a closed slot is gathered too: one open slot that has staff is enough to
            // return that of both.
            staff.insert(staff.end(), of->begin(), of->end());
            open |= slot.IsOpen();
        }
    return open ? staff : std::vector<int>{};
}

bool EventSlot::PaysPoints() const {
    return IsOpen() && Constant::Event2Point.Has(Type());
}
::Point EventSlot::Point() const {
    return Constant::Event2Point.Get(Type());
}
::Universe EventSlot::Universe() const {
    return Constant::Event2Universe.Get(Type());
}

void EventSlot::TargerUniverse() const {
    // Avoids a save when nothing changes. The method can be const because it writes through a
    // reference.
    if (OldUniverse == Universe()) return;
    OldUniverse = Universe();
    DataManager::Save->RemoteConfig.Save();
}
