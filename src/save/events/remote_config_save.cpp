#include "save/events/lotto_save.h"
#include "save/events/remote_config_save.h"

#include <utility>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/record.h"
#include "platform/devices/store.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/spend_gem_save.h"
#include "save/events/thanksgiving_save.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "save/tasks_save.h"
#include "save/tutorial_save.h"

RECORD(EventLoopSave)
RECORD(EventLoopSpecialSave)
RECORD(RemoteConfigSave)

void EventLoopSave::Fix() {
    constexpr int64_t last = DateTimeExtensions::ToUnixTime(DateTime::Utc(9999, 1, 1));
    for (int64_t* time : {&CurentEventBeginTime, &CurrentEventLastTime})
        *time = std::clamp<int64_t>(*time, 0, last);
}
DateTime EventLoopSave::Opens() const {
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
    return CurrentEventType() != EventType::None && CurrentEventRemainingTime() > TimeSpan{} &&
           CurrentEventWaitingTime() < TimeSpan{};
}

std::string RemoteConfigSave::Value(const std::string& name) {
    return RemoteValues::Get(name);
}
std::string RemoteConfigSave::Lower(const std::string& name) {
    return ::Lower(Value(name));
}

namespace {
const EventLoopSave& Slot(bool special) {
    return special ? DataManager::Save->EventLoopSpecial : DataManager::Save->EventLoop;
}
EventData EventOf(const EventLoopSave& slot) {
    return {slot.CurrentEventType(), slot.CurrentEventDuration};
}
void BeginAnew(BaseDataSave& record) {
    record.Clear();
    record.Fix();
    record.Save();
}
bool PointEventOf(const EventLoopSave& slot) {
    return slot.IsCurrentEventOpening() && Constant::Event2Point.Has(slot.CurrentEventType());
}
}  // namespace

EventType RemoteConfigSave::CurrentEvent() const {
    return Slot(false).CurrentEventType();
}
EventType RemoteConfigSave::CurrentEventSpecial() const {
    return Slot(true).CurrentEventType();
}
EventData RemoteConfigSave::Event() const {
    return EventOf(Slot(false));
}
EventData RemoteConfigSave::EventSpecial() const {
    return EventOf(Slot(true));
}
DateTime RemoteConfigSave::LastEventTime() const {
    return Slot(false).Ends();
}
DateTime RemoteConfigSave::LastEventTimeSpecial() const {
    return Slot(true).Ends();
}
DateTime RemoteConfigSave::LastEventTime(EventType type) const {
    return type == CurrentEventSpecial() ? LastEventTimeSpecial() : LastEventTime();
}
DateTime RemoteConfigSave::WaitEventTime() const {
    return Slot(false).Opens();
}
DateTime RemoteConfigSave::WaitEventTimeSpecial() const {
    return Slot(true).Opens();
}
TimeSpan RemoteConfigSave::EventTime() const {
    return Slot(false).CurrentEventRemainingTime();
}
TimeSpan RemoteConfigSave::EventTimeSpecial() const {
    return Slot(true).CurrentEventRemainingTime();
}
TimeSpan RemoteConfigSave::WaitTime() const {
    return Slot(false).CurrentEventWaitingTime();
}
TimeSpan RemoteConfigSave::WaitTimeSpecial() const {
    return Slot(true).CurrentEventWaitingTime();
}
bool RemoteConfigSave::EnableEvent() const {
    return Slot(false).IsCurrentEventOpening();
}
bool RemoteConfigSave::EnableEventSpecial() const {
    return Slot(true).IsCurrentEventOpening();
}
bool RemoteConfigSave::EnablePointEvent() const {
    return PointEventOf(Slot(false));
}
bool RemoteConfigSave::EnablePointEventSpecial() const {
    return PointEventOf(Slot(true));
}
::Point RemoteConfigSave::Point() const {
    return Constant::Event2Point.Get(CurrentEvent());
}
::Point RemoteConfigSave::PointSpecial() const {
    return Constant::Event2Point.Get(CurrentEventSpecial());
}
::Universe RemoteConfigSave::Universe() const {
    return Constant::Event2Universe.Get(CurrentEvent());
}
::Universe RemoteConfigSave::UniverseSpecial() const {
    return Constant::Event2Universe.Get(CurrentEventSpecial());
}

bool RemoteConfigSave::CheckEnableEvent(EventType type) const {
    return (EnableEvent() && type == CurrentEvent()) ||
           (EnableEventSpecial() && type == CurrentEventSpecial());
}

bool RemoteConfigSave::CheckGameModeEventUniverse(::Universe universe) const {
    GameMode mode = DataManager::Save->Mode;
    return (mode == GameMode::Universe && universe == Universe()) ||
           (mode == GameMode::UniverseSpecial && universe == UniverseSpecial());
}

void RemoteConfigSave::ResetEvent(EventType type, bool special) {
    DatasaveManager& records = *DataManager::Save;
    Store::Batch batch;
    if (Constant::Event2Point.Has(type)) ClearPoint(special);
    if (Constant::Event2Universe.Has(type)) {
        const bool christmas = (special ? Universe() : UniverseSpecial()) == ::Universe::Noel_New;
        special ? records.ClearUniverseSpecial() : records.ClearUniverse();
        if (!christmas) BeginAnew(records.HollyJolly);
    }
    if (type == EventType::Valentine) BeginAnew(records.Valentine);
    if (type == EventType::SpendGem1) BeginAnew(records.SpendGem1);
    if (type == EventType::ThanksGiving) BeginAnew(records.ThanksGiving);
    if (type == EventType::Lotto) {
        records.User.ClearLotto();
        records.Shop.ClearLotto();
        records.Shop.Save();
        BeginAnew(records.AchievementLotto);
        BeginAnew(records.MerchantLotto);
        BeginAnew(records.SpinLotto);
        BeginAnew(records.DailyLotto);
    } else if (type == EventType::Easter) {
        records.User.ClearEaster();
        BeginAnew(records.Easter);
        BeginAnew(records.MiniGameEaster);
    } else if (type == EventType::HelloSummer) {
        records.User.ClearHelloSummer();
        BeginAnew(records.HelloSummer);
        BeginAnew(records.MiniGameHelloSummer);
    }
    if (type == EventType::Easter || type == EventType::HelloSummer) {
        records.Tutorial.ClearTutMiniGamePoint(special);
        records.Tutorial.Save();
    }
    records.Shop.GiveLate(type, special);
    records.User.Save();
    (special ? ClickedIconEventSpecial : ClickedIconEvent) = false;
    Save();
}

void RemoteConfigSave::ClearPoint(bool special) {
    UserSave& user = DataManager::Save->User;
    user.ClearPoint(special);
    user.Fix();
    user.Save();
}

void RemoteConfigSave::ClickIconEvent(bool special) {
    (special ? ClickedIconEventSpecial : ClickedIconEvent) = true;
}

void RemoteConfigSave::TargerUniverse() {
    if (OldUniverse == Universe()) return;
    OldUniverse = Universe();
    Save();
}
void RemoteConfigSave::TargerUniverseSpecial() {
    if (OldUniverseSpecial == UniverseSpecial()) return;
    OldUniverseSpecial = UniverseSpecial();
    Save();
}
