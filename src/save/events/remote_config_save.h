#pragma once
// The texts by which the game is tuned from outside, and what runs in the two event slots. Names ending in
// Special speak of the special slot.
#include "save/events/event_slot.h"
#include "save/remote_values.h"

class RemoteConfigSave : public BaseDataSave {
  public:
    // The universes whose results the player has seen last.
    ::Universe OldUniverse = ::Universe::None, OldUniverseSpecial = ::Universe::None;
    // The icon of an announced event was tapped.
    bool ClickedIconEvent = false, ClickedIconEventSpecial = false;

    // --- Texts from outside; empty when there is none.
    std::string AdRewardConfigValue() const { return Value(RemoteConfigKey::ab_reward_ads); }
    std::string AdInterstitialConfigValue() const { return Value(RemoteConfigKey::ab_rexmund_inter_ads); }
    std::string SeasonConfigValue() const { return Value(RemoteConfigKey::ab_season); }
    std::string MultiplierConfigValue() const { return Value(RemoteConfigKey::ab_multiplier); }
    std::string UiMainGameConfigValue() const { return Value(RemoteConfigKey::ab_ui_main_game); }
    std::string RexmondConfigValue() const { return Value(RemoteConfigKey::ab_rexmond); }
    std::string AndroidGiftCodeConfigValue() const {
        return Value(RemoteConfigKey::enable_gift_code_android);
    }
    std::string BlacklistConfigValue() const { return Value(RemoteConfigKey::ab_black_list_device); }
    std::string Rookie7Day() const { return Value(RemoteConfigKey::ab_7_days); }
    std::string StarterPack() const { return Value(RemoteConfigKey::ab_stater_pack); }
    // These in lower case.
    std::string EventTier3() const { return Lower(RemoteConfigKey::event_tier3); }
    std::string SummerEventTier3() const { return Lower(RemoteConfigKey::summer_event_tier3); }
    std::string TasksMain() const { return Lower(RemoteConfigKey::ab_tasks_main); }

    // --- The events of now.
    EventType CurrentEvent() const { return EventSlot::Of(false).Type(); }
    EventType CurrentEventSpecial() const { return EventSlot::Of(true).Type(); }
    EventData Event() const { return EventSlot::Of(false).Data(); }
    EventData EventSpecial() const { return EventSlot::Of(true).Data(); }
    DateTime LastEventTime() const { return EventSlot::Of(false).Event.Ends(); }
    DateTime LastEventTimeSpecial() const { return EventSlot::Of(true).Event.Ends(); }
    DateTime WaitEventTime() const { return EventSlot::Of(false).Event.Opens(); }
    DateTime WaitEventTimeSpecial() const { return EventSlot::Of(true).Event.Opens(); }
    TimeSpan EventTime() const { return EventSlot::Of(false).Event.CurrentEventRemainingTime(); }
    TimeSpan EventTimeSpecial() const { return EventSlot::Of(true).Event.CurrentEventRemainingTime(); }
    TimeSpan WaitTime() const { return EventSlot::Of(false).Event.CurrentEventWaitingTime(); }
    TimeSpan WaitTimeSpecial() const { return EventSlot::Of(true).Event.CurrentEventWaitingTime(); }
    bool EnableEvent() const { return EventSlot::Of(false).IsOpen(); }
    bool EnableEventSpecial() const { return EventSlot::Of(true).IsOpen(); }
    bool EnablePointEvent() const { return EventSlot::Of(false).PaysPoints(); }
    bool EnablePointEventSpecial() const { return EventSlot::Of(true).PaysPoints(); }
    ::Point Point() const { return EventSlot::Of(false).Point(); }
    ::Point PointSpecial() const { return EventSlot::Of(true).Point(); }
    ::Universe Universe() const { return EventSlot::Of(false).Universe(); }
    ::Universe UniverseSpecial() const { return EventSlot::Of(true).Universe(); }
    DateTime LastEventTime(EventType type) const { return EventSlot::Of(type).Event.Ends(); }
    // Open in either slot.
    bool CheckEnableEvent(EventType type) const;
    // The game runs in the universe of that theme.
    bool CheckGameModeEventUniverse(::Universe universe) const;

    // An event begins: forgets what it kept from its last time.
    void ResetEvent(EventType type, bool special);
    void ClearPoint(bool special);
    void ClickIconEvent(bool special) { EventSlot::Of(special).ClickedIcon = true; }
    // The results of the old universe are seen.
    void TargerUniverse() { EventSlot::Of(false).TargerUniverse(); }
    void TargerUniverseSpecial() { EventSlot::Of(true).TargerUniverse(); }

  private:
    static std::string Value(const std::string& name);
    static std::string Lower(const std::string& name);
};
MEMBERS(RemoteConfigSave, OldUniverse, OldUniverseSpecial, ClickedIconEvent, ClickedIconEventSpecial, key)
