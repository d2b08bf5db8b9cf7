#pragma once
// The live events: which one runs in each of the two slots, what it brings, and the texts by which the game
// is tuned from outside. Names ending in Special speak of the special slot.
#include "platform/datetime.h"
#include "save/base_data_save.h"
#include "save/remote_values.h"

struct EventData {
    EventType Type = EventType::None;
    int Day = 7;
};

// A slot. Written by the event calendar alone.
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
    EventType CurrentEvent() const, CurrentEventSpecial() const;
    EventData Event() const, EventSpecial() const;
    DateTime LastEventTime() const, LastEventTimeSpecial() const;
    DateTime LastEventTime(EventType type) const;                  // of the slot that has it
    DateTime WaitEventTime() const, WaitEventTimeSpecial() const;  // when it opens
    TimeSpan EventTime() const, EventTimeSpecial() const;          // left
    TimeSpan WaitTime() const, WaitTimeSpecial() const;            // until it opens
    bool EnableEvent() const, EnableEventSpecial() const;          // it is open
    bool EnablePointEvent() const, EnablePointEventSpecial() const;
    ::Point Point() const, PointSpecial() const;
    ::Universe Universe() const, UniverseSpecial() const;
    // Open in either slot.
    bool CheckEnableEvent(EventType type) const;
    // The game runs in the universe of that theme.
    bool CheckGameModeEventUniverse(::Universe universe) const;

    // An event begins: forgets what it kept from its last time.
    void ResetEvent(EventType type, bool special);
    void ClearPoint(bool special);
    void ClickIconEvent(bool special);
    // The results of the old universe are seen.
    void TargerUniverse();
    void TargerUniverseSpecial();

  private:
    static std::string Value(const std::string& name);
    static std::string Lower(const std::string& name);
};
MEMBERS(RemoteConfigSave, OldUniverse, OldUniverseSpecial, ClickedIconEvent, ClickedIconEventSpecial, key)
