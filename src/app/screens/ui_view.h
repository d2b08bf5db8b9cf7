#pragma once
// The base of every screen and popup. MainGameScene makes a view when it is first asked for, and keeps it for
// the life of the scene; `content` is switched on and off to show and hide it.
#include <any>

#include "platform/screen/widgets.h"

class UIView : public Screen {
  public:
    bool IsBack = true;       // the back key closes it
    bool LeavesRoom = false;  // the bar at the lower edge stays in sight

    bool IsShow() const { return content && content->ActiveSelf(); }
    // What `obj` holds is a matter between the view and who shows it.
    virtual void Show(std::any obj = {});
    virtual void Hide();
    virtual void Back() { Hide(); }

  protected:
    virtual void Init() {}  // once, when it is first shown
    void Dismiss() override;

  private:
    bool isInit = false;
};

// Marks those that close by themselves when a tutorial starts.
class IPopup {
  public:
    virtual ~IPopup() = default;
};
