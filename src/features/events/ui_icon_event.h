#pragma once
// The icons of the two events that run just now, and the window of one that is still to open.
#include "app/blocks/countdown.h"
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"

inline GameEvent<> evtStartEvent;  // one has opened, and its icon was there already

class UIIconEvent : public UIButton {
  public:
    explicit UIIconEvent(bool special);
    void Look() override;
    bool IsNew() const { return isNew; }  // it has opened before his eyes, and he was not there yet

  protected:
    void OnClick() override;

  private:
    const bool special;
    bool announced = false, isNew = false;
};
class UINotiEvent : public UINoti {
  public:
    explicit UINotiEvent(bool special);

  protected:
    bool HasNoti() override;
};

class UIIconEventNormal : public UIIconEvent {
  public:
    UIIconEventNormal() : UIIconEvent(false) {}
};
class UIIconEventSpecial : public UIIconEvent {
  public:
    UIIconEventSpecial() : UIIconEvent(true) {}
};
template <bool inSpecial>
class UINotiEventOf : public UINotiEvent {
  public:
    UINotiEventOf() : UINotiEvent(inSpecial) {}
};

class UIWaitEvent : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtHint)
    SHOWS(UICountdown, txtTime)
    Request<UIWaitEvent> Asked;

  protected:
    void Fill() override;
};

// To the bed where something is buried, with the player's shovels.
class UIButtonDigging : public UIButton {
  public:
    UIButtonDigging();
    void Look() override;
};

class UINotiDigging : public UINoti {
  public:
    UINotiDigging();
};

// On the journey to Christmas its ladder has a button of its own.
class UIButtonHollyJolly : public UIButton {
  public:
    UIButtonHollyJolly();
    void Look() override;
};
class UINotiHollyJolly : public UINoti {
  public:
    UINotiHollyJolly();
};
