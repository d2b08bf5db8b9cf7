#pragma once
// Typed channels that carry what happens to one agent or one station. Who raises one and who listens to it
// share the channel, not each other:
//
//     inline GameEvent<Human*> evtSelectHuman;
//
// A raise reaches the listeners that stood there when it began, in the order in which they came.
#include "platform/owner.h"

// The latest of several equal ones goes.
template <class T>
void RemoveLast(std::vector<T>& list, const T& item) {
    for (size_t i = list.size(); i-- > 0;)
        if (list[i] == item) return void(list.erase(list.begin() + static_cast<std::ptrdiff_t>(i)));
}

template <class... Args>
class GameEvent {
  public:
    void AddListener(Callback<Args...> listener) {
        std::erase_if(listeners, [](const auto& old) { return old.Expired(); });
        listeners.push_back(std::move(listener));
    }
    void RemoveListener(const Callback<Args...>& listener) { RemoveLast(listeners, listener); }
    void Raise(std::type_identity_t<Args>... args) { Tell(listeners, args...); }
    // Tells on what another one tells, as long as the owner of this one lives.
    void Follow(GameEvent& other, const Owner* owner) {
        other.AddListener({owner, [this](Args... args) { Raise(args...); }});
    }

  private:
    std::vector<Callback<Args...>> listeners;
};
