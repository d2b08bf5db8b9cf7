#pragma once
// What calls the player to an event: on its icon, and on the buttons of its windows.
#include "app/hud/event_icon.h"
#include "core/observer.h"
#include "core/timer.h"
#include "features/events/digging.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"

// Lit while the event is open and something waits in it: a question to its Season or Digging, or a function.
template <EventType event, auto waits>
class UINotiEvent : public UINoti {
  public:
    UINotiEvent()
        : UINoti([] { return DataManager::Save->RemoteConfig.CheckEnableEvent(event) && Ask(waits); },
                 {EventID::ChangeCurrency, EventID::SpendResource, EventID::NextDay, evtStartEvent,
                  evtClaimEvent}) {}

  protected:
    void OnCreate() override {
        UINoti::OnCreate();
        tick.RegisterTick();
    }

  private:
    template <class Game>
    static bool Ask(bool (Game::*question)() const) {
        return (Game::Of(event).*question)();
    }
    template <class Answer>
    static bool Ask(Answer (*question)()) {
        return question();
    }
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UINoti::UpdateNoti}};  // ads come back after a while
};

// A step of the ladder is full, or the player has the points to fill it.
using UINotiEaster = UINotiEvent<EventType::Easter, &Season::Waits>;
using UINotiHelloSummer = UINotiEvent<EventType::HelloSummer, &Season::Waits>;
using UINotiValentine = UINotiEvent<EventType::Valentine, &Season::Waits>;
using UINotiHollyJolly = UINotiEvent<EventType::Noel_New, &Season::Waits>;
// The gift of the day can be taken.
using UINotiDailyEaster = UINotiEvent<EventType::Easter, &Season::DayWaits>;
using UINotiDailyHelloSummer = UINotiEvent<EventType::HelloSummer, &Season::DayWaits>;
// An ad that pays points.
using UINotiAdsCarrot = UINotiEvent<EventType::Easter, &Season::AdWaits>;
using UINotiAdsWatermelon = UINotiEvent<EventType::HelloSummer, &Season::AdWaits>;
using UINotiAdsHeart = UINotiEvent<EventType::Valentine, &Season::AdWaits>;
using UINotiAdsSock = UINotiEvent<EventType::Noel_New, &Season::AdWaits>;
// An ad that pays shovels, and a shovel to dig with.
using UINotiAdsMiniGameEaster = UINotiEvent<EventType::Easter, &Digging::AdWaits>;
using UINotiAdsMiniGameHelloSummer = UINotiEvent<EventType::HelloSummer, &Digging::AdWaits>;
template <EventType event>
using UINotiCurrencyShovel = UINotiEvent<event, &Digging::HasShovel>;
