/*
 * Reads the event calendar from a remote JSON text and keeps two save slots in step with it, one
 * for the rotation and one for special events. Entries are parsed into models, the event of now is
 * chosen by GetCurrentEvent or GetSpecialEvent, and Put writes it into its slot. Put leaves a
 * running event alone and settles an ended one before it is overwritten, so Init can be called
 * repeatedly. Times are compared as Unix seconds.
 */
#include "features/events/event_loop.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

#include "app/hud/event_icon.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/json.h"
#include "core/tutorials.h"
#include "features/events/digging.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/remote_values.h"

namespace {
constexpr int64_t Day = 86400, Longest = 36500;  // seconds, days
// For a known event, a length of 0 just drops it from the list, while an unknown length in the
// rotation stops all of it in GetCurrentEvent.
constexpr int64_t Unknown = -1;                  // how many days

int64_t Now() {
    return DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow());
}

struct EventModelBase {
    EventType Type = EventType::None;
    int64_t Duration = Unknown, CountDown = 0;
    std::string VersionRequire;
    int64_t BeginDateUtc = 0;  // Unix seconds
    // The last second that still belongs to the event: one day from 0 ends at 86399, and the next
    // turn begins at 86400.
    int64_t ExpiredDateUtc() const { return BeginDateUtc + Duration * Day - 1; }
};
struct EventLoopModel : EventModelBase {
    int64_t Priority = 0;
};
struct EventSpecialModel : EventModelBase {
    // With an unknown duration the end lies before the begin, so such an entry is never now.
    bool IsNow() const {
        return Type != EventType::None && BeginDateUtc <= Now() && Now() < ExpiredDateUtc();
    }
};

// Reads "24-12-2026 18:00:00", a time on the player's clock.
std::optional<int64_t> ReadDate(const std::string& text) {
    int day = 0, month = 0, year = 0, hour = 0, minute = 0, second = 0;
    if (std::sscanf(text.c_str(), "%2d-%2d-%4d %2d:%2d:%2d", &day, &month, &year, &hour, &minute, &second) !=
        6)
        return std::nullopt;
    const auto within = [](int value, int least, int most) { return value >= least && value <= most; };
    if (!within(year, 1, 9999) || !within(month, 1, 12) || !within(day, 1, 31) || !within(hour, 0, 23) ||
        !within(minute, 0, 59) || !within(second, 0, 59))
        return std::nullopt;
    // The same text gives another Unix second in another time zone, so an event's dates shift when
    // the player travels. Runs and Put allow for that.
    return DateTimeExtensions::ToUnixTime(DateTimeExtensions::ToUniversalTime(
        {DateTime::Utc(year, month, day, hour, minute, second).Ticks, DateKind::Local}));
}

// A special entry without a readable date arrives with no begin, which makes its duration unknown
// whatever the entry says. Loop events pass 0, because GetCurrentEvent works out their begin
// later.
EventModelBase ParseEvent(const JsonValue& entry, std::optional<int64_t> begin) {
    const std::string name = MiniJson::GetString(entry, "Name");
    const auto type = EnumParse<EventType>(name).value_or(EventType::None);
    const int64_t days =
        begin ? std::clamp(MiniJson::GetInt(entry, "Duration", Unknown), Unknown, Longest) : Unknown;
    if (type == EventType::None || days == Unknown)
        Log::Error("The event calendar has an entry that can't be used: " + name);
    // For an unknown duration days * Day is -86400; raising it to 0 keeps the upper bound of clamp
    // from falling below the lower one.
    return {type, days,
            std::clamp<int64_t>(MiniJson::GetInt(entry, "Countdown"), 0, std::max<int64_t>(days * Day, 0)),
            MiniJson::GetString(entry, "VersionRequire"), begin.value_or(0)};
}
EventLoopModel ParseLoopEvent(const JsonValue& entry) {
    return {ParseEvent(entry, 0), MiniJson::GetInt(entry, "Priority")};
}
EventSpecialModel ParseSpecialEvent(const JsonValue& entry) {
    return {ParseEvent(entry, ReadDate(MiniJson::GetString(entry, "BeginDate")))};
}

// The events of the list that the program offers. An unknown name keeps its turn, or all that follow would
// move.
template <class Model>
std::vector<Model> ReadEvents(const JsonValue* list, Model (*parse)(const JsonValue& entry)) {
    std::vector<Model> events;
    const auto* entries = list ? list->As<JsonValue::List>() : nullptr;
    if (!entries) return events;
    for (const JsonValue& entry : *entries) {
        Model event = parse(entry);
        const bool known = event.Type != EventType::None && event.Duration != Unknown;
        if (!known || (event.Duration > 0 && LiveEvents().contains(event.Type)))
            events.push_back(std::move(event));
    }
    return events;
}

// Sorts and dates its own copy; equal priorities keep their order in the list. With events of 3
// and 7 days a lap is 10 days. On day 24 after the start, 2 full laps put the begin at day 20, the
// first event is over by day 23, and the second is returned with its begin at day 23.
std::optional<EventModelBase> GetCurrentEvent(std::vector<EventLoopModel> events, int64_t start) {
    if (std::ranges::count(events, Unknown, &EventModelBase::Duration)) return std::nullopt;
    std::ranges::stable_sort(events, {}, &EventLoopModel::Priority);
    const int64_t lap = std::accumulate(events.begin(), events.end(), int64_t{0},
                                        [](int64_t sum, auto& event) { return sum + event.Duration * Day; });
    // An empty list has a lap of 0, and the next line divides by it.
    if (lap == 0) return std::nullopt;
    int64_t begin = start + std::max<int64_t>(Now() - start, 0) / lap * lap;
    for (EventLoopModel& event : events) {
        event.BeginDateUtc = begin;
        if (Now() <= event.ExpiredDateUtc()) return event;
        begin = event.ExpiredDateUtc() + 1;
    }
    return std::nullopt;
}

std::optional<EventModelBase> GetSpecialEvent(const std::vector<EventSpecialModel>& specials) {
    auto found = std::ranges::find_if(specials, &EventSpecialModel::IsNow);
    return found == specials.end() ? std::nullopt : std::optional<EventModelBase>(*found);
}

// An event goes on to the end that the player was told, whatever the calendar says meanwhile: a flight to the
// west brings back the day before. One that begins much later was put there by a clock that was wrong.
bool Runs(const EventLoopSave& slot) {
    return slot.CurrentEventType() != EventType::None && slot.CurrentEventLastTime >= Now() &&
           slot.CurentEventBeginTime <= Now() + Day;
}

void Put(const std::optional<EventModelBase>& event, bool special) {
    EventLoopSave& slot = EventSlot::Of(special).Event;
    const EventType type = event ? event->Type : EventType::None, old = slot.CurrentEventType();
    if (Runs(slot) || (type == EventType::None && old == EventType::None)) return;
    // Ending an old event needs a known clock; an empty slot can be filled without one.
    if (old != EventType::None && !DateTimeStatic::IsKnown()) return;
    // Whoever lives through the last day of an event twice stays in the same one.
    if (type == old && event->BeginDateUtc <= slot.CurrentEventLastTime &&
        event->ExpiredDateUtc() >= slot.CurrentEventLastTime)
        return;
    Store::Batch all;
    // The old event is settled while the slot still names it. Overwriting and resetting the slot
    // come after that.
    if (const Season* season = Season::Find(old)) season->End();
    if (auto ended = LiveEvents().find(old); ended != LiveEvents().end() && ended->second.End)
        ended->second.End();
    if (Constant::Event2Universe.Has(old)) UniverseSlot::Of(special).End();
    // Without a new event just the type is cleared, and the other fields keep the old event's
    // values.
    slot.CurrentEvent = static_cast<int>(type);
    if (event) {
        slot.CurrentEventDuration = static_cast<int>(event->Duration);
        slot.CurrentEventCountDown = static_cast<int>(event->CountDown);
        slot.CurentEventBeginTime = event->BeginDateUtc;
        slot.CurrentEventLastTime = event->ExpiredDateUtc();
        slot.CurrentEventVersionRequire = event->VersionRequire;
    }
    slot.Save();
    DataManager::Save->RemoteConfig.ResetEvent(type, special);
    if (const Digging* game = Digging::Find(type))
        game->Refill();  // the first shovels, before any gift of some
}

void InitEventLoop(const JsonValue& document) {
    const auto start = ReadDate(MiniJson::GetString(document, "StartDate"));
    if (!start) return Log::Error("The event calendar has no start.");
    const auto event = GetCurrentEvent(ReadEvents(document.Find("Events"), &ParseLoopEvent), *start);
    // A turn with no usable event leaves the slot as it is, whereas the special slot is set to
    // None once its event has ended and no other is due.
    if (event && event->Type != EventType::None) Put(event, false);
}

void InitEventSpecial(const JsonValue& document) {
    if (Tutorials::S().IsComplete(Lesson::EventsSpecial))
        Put(GetSpecialEvent(ReadEvents(document.Find("Specials"), &ParseSpecialEvent)), true);
}
}  // namespace

void EventLoop::Init() {
    // What an event of home still owes is paid there: another world has its own purse and staff.
    if (DataManager::Save->Mode != GameMode::Normal) return;
    // Until the lesson on events is complete neither slot is filled; the special slot needs its
    // own lesson as well.
    const std::string text = RemoteValues::Get(RemoteConfigKey::EventLoop);
    if (text.empty() || !Tutorials::S().IsComplete(Lesson::Events)) return;
    const JsonValue document = MiniJson::JsonDecode(text);
    if (!document.As<JsonValue::Object>()) return Log::Error("The event calendar can't be read.");
    InitEventLoop(document);
    InitEventSpecial(document);
}
