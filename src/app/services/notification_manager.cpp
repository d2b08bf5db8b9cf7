/*
 * Sets a daily notification when the game is paused and cancels it when the game goes on. The text
 * is chosen at the pause: one for the current event comes first, then one for rookies, then a
 * default. Each choice falls to the next when its key comes back empty.
 */
#include "app/services/notification_manager.h"

#include "core/date_time.h"
#include "platform/devices/vendors.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// One of the texts of a kind, "StartTheEvent_Moon_2"; empty when it has none.
std::string Draw(NotificationType type, EventType event = EventType::None) {
    // Kinds without an event are looked up under 0, and their key leaves the event out, as in
    // "Rookie_0".
    const int desc = event == EventType::None ? 0 : static_cast<int>(event);
    const auto* row =
        DataManager::Base->Notification.Dictionary.Find(TitleNotificationEntity::KeyOf(type, desc));
    if (!row || row->Max < 1) return "";
    std::string key(EnumName(type));
    if (event != EventType::None) key += "_" + std::string(EnumName(event));
    return key + "_" + std::to_string(Random::IntBelow(0, row->Max));
}

std::string DrawForEvent() {
    using enum NotificationType;
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    const GameConfig& config = DataManager::Live->GameConfig;
    const auto [event, days] = remote.Event();
    if (event == EventType::None) return "";
    const double wait = remote.WaitTime().TotalHours(), left = remote.EventTime().TotalHours();
    std::string key;
    // With HoursAboutToStart at 24, an event 5 hours away gets this text, and one 30 hours away
    // gets none.
    if (wait > 0 && wait < config.HoursAboutToStart) key = Draw(AboutToStart, event);
    // An event that is not enabled stops here, even without a key, which leaves the choice to
    // ChooseKey.
    if (!key.empty() || !remote.EnableEvent()) return key;
    if (left < config.HoursComingToAnEnd) key = Draw(ComingToAnEnd, event);
    // The hours since the start are the whole length less what is left: 3 days with 70 hours left
    // have run for 2. The end is tested first, so it wins when an event is short enough for both.
    if (key.empty() && days * 24 - left < config.HoursStartTheEvent) key = Draw(StartTheEvent, event);
    return key.empty() ? Draw(InTheEvent, event) : key;
}
}  // namespace

void NotificationManager::OnCreate() {
    Engine::App().Paused.push_back({this, &NotificationManager::OnPause});
    // Called at once as well, to cancel what an earlier run has left waiting.
    OnPause(false);
}

void NotificationManager::OnPause(bool pause) {
    if (pause)
        Alert();
    else if (const auto& kit = Vendors::Get().Notifications)
        kit->CancelAll();
}

void NotificationManager::Alert() {
    const auto& kit = Vendors::Get().Notifications;
    if (!kit) return;
    // Goes by the device's clock, since it is the device that rings.
    const DateTime now = DateTimeExtensions::ToLocalTime(Time::DeviceUtc());
    DateTime fire = now.Date() + TimeSpan{20 * TimeSpan::Hour};
    // At 20:00 sharp or later, today's time has passed, so the first one comes tomorrow.
    if (fire <= now) fire = fire.AddDays(1);
    LocalNotification alert{"", "", fire, {TimeSpan::Day}, "Alert"};
    ChangeContent(alert.Title, alert.Text);
    kit->Send(alert);
}

void NotificationManager::ChangeContent(std::string& title, std::string& message) {
    const std::string key = ChooseKey();
    title = Terms::Translate("Title_Notification/" + key);
    message = Terms::Translate("Content_Notification/" + key);
}

std::string NotificationManager::GetNotificationIntent() {
    const auto& kit = Vendors::Get().Notifications;
    return kit ? kit->LastIntent() : "";
}

std::string NotificationManager::ChooseKey() {
    std::string key = DrawForEvent();
    if (key.empty() && DataManager::Save->Rookie.Enable()) key = Draw(NotificationType::Rookie);
    if (key.empty()) key = Draw(NotificationType::Default);
    return key.empty() ? "Default_0" : key;
}
