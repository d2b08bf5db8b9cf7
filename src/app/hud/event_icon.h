#pragma once
// What an event puts on the main screen. Its feature says it in one line, with the badges of the icon:
//
//     OfferEvent<UIIconEventEaster, UINotiEaster, UINotiDailyEaster>(EventType::Easter);
//
// The calendar passes over events that nobody offers.
#include <functional>
#include <map>

#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"

inline GameEvent<> evtStartEvent;  // one has opened, and its icon was there already

// Stands below the button of a slot as long as the slot has this event.
class UIIconEventItem : public Component {
  public:
    bool EventSpecial = false;  // its slot

    virtual void OpenSuccess() = 0;                    // its window
    virtual std::string Amount() const { return {}; }  // of its points
    virtual bool Teaches() const { return false; }     // its lesson may begin
};

template <class Window>
class UIIconEventOf : public UIIconEventItem {
  public:
    void OpenSuccess() override { MainGameScene::S()->Show<Window>(); }
};

struct LiveEvent {
    std::function<UIIconEventItem*(Object& on)> Icon;  // with its badges
    std::function<void()> End;  // gives what the player has reached, but not taken; none: nothing is left
};
inline std::map<EventType, LiveEvent>& LiveEvents() {
    static std::map<EventType, LiveEvent> events;
    return events;
}

template <std::derived_from<UIIconEventItem> Icon, std::derived_from<UINoti>... Badges>
void OfferEvent(EventType event, std::function<void()> end = {}) {
    const auto icon = [](Object& on) {
        auto* made = on.Add<Icon>();
        (on.Add<Badges>(), ...);
        return made;
    };
    LiveEvents()[event] = {icon, std::move(end)};
}
