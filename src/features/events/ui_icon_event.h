#pragma once
// The icons of the two events that run just now, and the window of one that is still to open.
#include "app/blocks/countdown.h"
#include "app/hud/event_icon.h"
#include "app/hud/ui_button.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "core/math_extension.h"
#include "features/events/season_scene.h"
#include "features/events/ui_event_pack.h"
#include "save/events/event_slot.h"
#include "save/purse/user_save.h"

// Brings the icon of whatever event its slot has.
class UIIconEvent : public UIButton {
  public:
    explicit UIIconEvent(const EventSlot& slot);
    void Look() override;
    bool IsNew() const;  // announced, or opened before the player's eyes, and not tapped since

  protected:
    void OnClick() override;

  private:
    void Follow();
    void Open();
    const EventSlot& slot;
    bool announced = false, isNew = false;
    EventType event = EventType::None;
    Ref<UIIconEventItem> item;
};
class UINotiWaitEvent : public UINoti {
  public:
    UINotiWaitEvent() : UINoti({}, {evtStartEvent}) {}

  protected:
    bool HasNoti() override { return Host().GetAbove<UIIconEvent>()->IsNew(); }
};

class UIIconEventNormal : public UIIconEvent {
  public:
    UIIconEventNormal() : UIIconEvent(EventSlot::Of(false)) {}
};
class UIIconEventSpecial : public UIIconEvent {
  public:
    UIIconEventSpecial() : UIIconEvent(EventSlot::Of(true)) {}
};

// The icon of an event with points also says how many the player has.
template <class Window>
class UIIconEventPoint : public UIIconEventOf<Window> {
  public:
    std::string Amount() const override {
        return MathExtension::Show(
            DataManager::Save->User.Currency[EventSlot::Of(this->EventSpecial).Points]);
    }
};
// Only events with a gift a day have a lesson.
template <class Pack>
class UIIconEventSeason : public UIIconEventPoint<Pack> {
  public:
    bool Teaches() const override {
        const Season& season = Season::Of(Pack::Asks(nullptr).Event);
        return season.Waits() && !season.Table().Dailies.empty();
    }
};
using UIIconEventValentine = UIIconEventSeason<UIValentinePack>;
using UIIconEventEaster = UIIconEventSeason<UIEasterPack>;
using UIIconEventHelloSummer = UIIconEventSeason<UIHelloSummerPack>;

class UIWaitEvent : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UISeasonView, imgIcon)
    SHOWS(Text, txtHint)
    SHOWS(UICountdown, txtTime)
    Request<UIWaitEvent> Asked;

  protected:
    void Fill() override;

  private:
    void SetEventDetails();
};

// To the bed where something is buried, with the player's shovels.
class UIButtonMiniGame : public UIButton {
  public:
    explicit UIButtonMiniGame(EventType event);
};
template <EventType event>
class UIButtonMiniGameOf : public UIButtonMiniGame {
  public:
    UIButtonMiniGameOf() : UIButtonMiniGame(event) {}
};
using UIButtonEasterMiniGame = UIButtonMiniGameOf<EventType::Easter>;
using UIButtonHelloSummerMiniGame = UIButtonMiniGameOf<EventType::HelloSummer>;

// On the journey to Christmas its ladder has a button of its own.
class UIButtonHollyJolly : public UIButton {
  public:
    UIButtonHollyJolly();
};
