#pragma once
// Countdowns and everything else that is done again and again.
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "core/enums.h"
#include "core/mono_singleton.h"
#include "platform/world/routine.h"

// Something done every so often, usually a field of what does it:
//
//     TickData tick{TimerType::RealtimeUpdate, 1, {this, &Shop::Tick}};
//
// It stops with its owner's end.
class TickData {
  public:
    TickData(TimerType type, float delay, Callback<> action = {})
        : Type(type), Delay(delay), Action(std::move(action)) {}
    TickData(const TickData&) = delete;
    ~TickData() { RemoveTick(); }

    TimerType Type;
    float Delay;  // seconds on the clock of its type; 0: every pass
    Callback<> Action;

    // Runs the action once inside the call, too; it may remove the timer there. Registering again moves it to
    // the end.
    void RegisterTick();
    void RemoveTick();
    bool IsRuning() const { return turn != 0; }
    bool IsValid() const { return IsRuning() && Action; }

  private:
    friend class TimerManager;
    uint64_t turn = 0;                  // counts registrations; 0: not registered
    std::pair<TimerType, float> group;  // where it is registered
};

// Ticks of one type and delay share a wake-up and run in the order of their registration. A late frame delays
// the next call; nothing is caught up.
class TimerManager : public MonoSingleton<TimerManager> {
  public:
    void RegisterTick(TickData& data);
    void RemoveTick(TickData& data);

  protected:
    void OnDestroy() override;

  private:
    using TimerKey = std::pair<TimerType, float>;
    struct TimerHandle {
        std::vector<TickData*> Data;  // by turn
        RoutineHandle Handle;
    };
    Routine RunTick(TimerKey key);
    TickData* Next(TimerKey key, uint64_t after) const;

    std::map<TimerKey, TimerHandle> groups;
    uint64_t turns = 0;
};
