#pragma once
// When windows, and the buttons and badges of the main screen, look again: at a game-wide event or at what a
// channel tells, whatever it brings. Both convert by themselves: {EventID::ChangeCurrency, evtOpenDish}.
#include <functional>

#include "core/observer.h"

class Moment {
  public:
    Moment(EventID id) : listen([id](const Owner*, const Callback<>& look) { RegisterListener(id, look); }) {}
    template <class... Args>
    Moment(GameEvent<Args...>& channel)
        : listen([&channel](const Owner* owner, const Callback<>& look) {
              channel.AddListener(Callback<Args...>(owner, [look] { look(); }));
          }) {}
    void Tell(const Owner* owner, const Callback<>& look) const { listen(owner, look); }

  private:
    std::function<void(const Owner*, const Callback<>&)> listen;
};
