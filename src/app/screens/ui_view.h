#pragma once
// The base of every screen and popup. MainGameScene makes a view when it is first asked for, and keeps it for
// the life of the scene; `content` is switched on and off to show and hide it.
//
// A view that must be told something has a member `Request<...> Asked`, which is set before Show; see
// requests/request.h. What it says goes into Fill, what happens once for each opening (a sound, a lesson)
// into Show.
#include "platform/screen/widgets.h"

class UIView : public Screen {
  public:
    bool IsBack = true;       // the back key closes it
    bool LeavesRoom = false;  // the bar at the lower edge stays in sight

    bool IsShow() const { return content && content->ActiveSelf(); }
    virtual void Show();  // overriding ones call it, unless there is nothing to show
    virtual void Hide();
    virtual void Back() { Hide(); }

  protected:
    friend class MainGameScene;
    virtual void Init() {}  // once, when it is first shown
    virtual void Fill() {}  // when it is shown, and again while it is open in another language
    void Dismiss() override;

  private:
    bool isInit = false;
};

// Marks those that several may ask for at once: each stays until it is closed, then the next one comes.
class IInTurn {
  public:
    virtual ~IInTurn() = default;
};

// Marks those that close by themselves when a tutorial starts.
class IPopup {
  public:
    virtual ~IPopup() = default;
};
