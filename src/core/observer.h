#pragma once
// The game-wide events. Whoever posts one does not know who listens:
//
//     RegisterListener<EventID::ChangeCurrency>({this, &CurrencyBar::OnChange});  // takes a CurrencyType
//     PostEvent<EventID::ChangeCurrency>(CurrencyType::Coin);
//
// All who listened when it was posted have run when PostEvent returns. A listener registered twice is called
// twice, and one removal takes one away. Registrations end with their owner.
#include <array>
#include <memory>
#include <string>

#include "core/enums.h"
#include "core/game_event.h"
#include "core/mono_singleton.h"

class PositionCook;
class PostPress;
class Worker;
struct EarnResourceEvent;
struct EarnSpecialResourceEvent;
struct SpendResourceEvent;
struct StatData;

class AnyListeners {
  public:
    virtual ~AnyListeners() = default;
    virtual void AddPlain(Callback<> listener) = 0;
    virtual void RemovePlain(const Callback<>& listener) = 0;
};

// Those of one event, which brings them Args.
template <class... Args>
class Listeners : public AnyListeners {
  public:
    using Called = Callback<Args...>;
    void Add(Called listener) { Add(Listener{std::move(listener), {}}); }
    void Remove(const Called& listener) { RemoveLast(all, {listener, {}}); }
    void AddPlain(Callback<> listener) override { Add(Listener{{}, std::move(listener)}); }
    void RemovePlain(const Callback<>& listener) override { RemoveLast(all, {{}, listener}); }
    void Post(Args... args) {
        for (const Listener& listener : std::vector(all)) {
            listener.Call.Try(args...);
            listener.Plain.Try();
        }
    }

  private:
    struct Listener {
        Called Call;
        Callback<> Plain;  // instead, when it takes nothing of what the event brings
        bool operator==(const Listener& other) const = default;
    };
    void Add(Listener listener) {
        std::erase_if(all, [](const Listener& old) { return old.Call.Expired() || old.Plain.Expired(); });
        all.push_back(std::move(listener));
    }
    std::vector<Listener> all;
};

template <class... Args>
constexpr std::type_identity<Listeners<Args...>> Brings;

// What each event brings to its listeners.
template <EventID id>
constexpr auto ListenersOf() {
    using enum EventID;
    auto is = [](auto... ids) { return ((id == ids) || ...); };
    if constexpr (is(ChangeAds))
        return Brings<bool>;  // whether they are on
    else if constexpr (is(ChangeCurrency))
        return Brings<CurrencyType>;
    else if constexpr (is(ChangeCurrencyCreative))
        return Brings<DishCreativeType>;
    else if constexpr (is(ChangeKey))
        return Brings<KeyType>;
    else if constexpr (is(ChangeStat))
        return Brings<Stat>;
    else if constexpr (is(AddStat, RemoveStat))
        return Brings<const StatData&>;
    else if constexpr (is(OnPress, OffPress))
        return Brings<PostPress*>;
    else if constexpr (is(UnlockPositionCook))
        return Brings<PositionCook*>;
    else if constexpr (is(OpenGiftBox, Helper))
        return Brings<Worker*>;
    else if constexpr (is(TrackingRookie))
        return Brings<RookieMissionType>;
    else if constexpr (is(TrackingAchievementLotto))
        return Brings<LottoMissionType>;
    else if constexpr (is(PurchaseRewardSuccess))
        return Brings<const std::string&>;  // the product
    else if constexpr (is(SpendResource))
        return Brings<const SpendResourceEvent&>;
    else if constexpr (is(EarnResource))
        return Brings<const EarnResourceEvent&>;
    else if constexpr (is(LootSpecial))
        return Brings<const EarnSpecialResourceEvent&>;
    else if constexpr (is(EquipStat, UnEquipStat, ReciveEquipment) ||             // the equipment
                       is(PlaySkill, StopSkill, UpStarSpecial, ReciveSpecial) ||  // the special staff
                       is(StartTutorial, CompleteTutorial) ||                     // the tutorial
                       is(AniMachine) ||                                          // the station
                       is(TrackingTaskUniverse) ||                                // the task
                       is(TrackingTaskMain))                                      // its milestone
        return Brings<int>;
    else
        return Brings<>;
}
template <EventID id>
using EventListeners = typename decltype(ListenersOf<id>())::type;

class Observer : public MonoSingleton<Observer> {
  public:
    Observer();

    AnyListeners& Of(EventID id) { return *listeners[static_cast<size_t>(id)]; }
    template <EventID id>
    EventListeners<id>& Of() {
        return static_cast<EventListeners<id>&>(Of(id));
    }

  private:
    std::array<std::unique_ptr<AnyListeners>, EnumCount<EventID>> listeners;
};

template <EventID id>
void RegisterListener(typename EventListeners<id>::Called listener) {
    if (auto* bus = Observer::S()) bus->Of<id>().Add(std::move(listener));
}
template <EventID id>
void RemoveListener(const typename EventListeners<id>::Called& listener) {
    if (auto* bus = Observer::S()) bus->Of<id>().Remove(listener);
}
template <EventID id, class... Args>
void PostEvent(Args&&... args) {
    if (auto* bus = Observer::S()) bus->Of<id>().Post(std::forward<Args>(args)...);
}

// Takes an event that is known only at run time; the listener takes nothing of what it brings.
void RegisterListener(EventID id, Callback<> listener);
void RemoveListener(EventID id, const Callback<>& listener);
