#pragma once
// The base of every screen and popup. MainGameScene makes a view when it is first asked for, and keeps it for
// the life of the scene; `content` is switched on and off to show and hide it.
//
// A view that must be told something has a member `Request<...> Asked`, which is set before Show; see
// requests/request.h. What it says goes into Fill, what happens once for each opening (a sound, a lesson)
// into OnShow, what follows when it has closed into OnHide, and when it has to look again meanwhile into
// Init:
//
//     void UIDaily::Init() { LookAgain({EventID::NextDay}); }
#include "app/screens/moment.h"
#include "app/screens/requests/request.h"
#include "platform/screen/widgets.h"

class UIView : public Screen {
  public:
    bool IsBack = true;       // the back key closes it
    bool LeavesRoom = false;  // the bar at the lower edge stays in sight

    bool IsShow() const { return content && content->ActiveSelf(); }
    virtual void Show();  // views that override it call it, unless there is nothing to show
    virtual void Hide();  // nothing while it is closed
    virtual void Back() { Hide(); }

  protected:
    friend class MainGameScene;
    virtual void Init() {}    // once, when it is first shown
    virtual void Fill() {}    // when it is shown, and again while it is open in another language
    virtual void OnShow() {}  // it has just been opened, and Fill has found something to show
    virtual void OnHide() {}  // it was open, and has just closed
    // While it is open, each of these moments calls `look`; none: Fill.
    void LookAgain(const std::vector<Moment>& moments, Callback<> look = {});
    void PutBehind(Widget& scene);  // all else in the window stands on the scene
    void Dismiss() override;

  private:
    bool isInit = false;
};

// Marks views that may be asked for several times at once: each stays until closed, then the next one comes.
class IInTurn {
  public:
    virtual ~IInTurn() = default;
};

// Marks views that close by themselves when a tutorial starts.
class IPopup {
  public:
    virtual ~IPopup() = default;
};

// Windows that are one and the same but for what they are told: each is a name of the common one, with the
// first things of its request.
//
//     class UIEasterPack : public Named<UIEventPack, EventType::Easter> {};
//
// The program offers the names. Code that knows which one it wants says it; all other code asks for the
// common one, which also opens itself for what has no name:
//
//     MainGameScene::S()->Show<UIEasterPack>();
//     MainGameScene::S()->Show<UIEventPack>({event});
//
// A name that other features open has a request beside that of the common one, mostly an empty one. Each may
// have a layout file; else it has that of the common one. The request's Is tells which name is meant.
template <class Window, auto first, auto... others>
class Named : public Window {
  public:
    using Common = Window;
    static Request<Common> Asks(const auto& /*nothing*/) { return {{first}, others...}; }
    static bool IsMeant(const Request<Common>& request) { return request.Is(first, others...); }
};

// A window that is told nothing, and that only its own feature opens, needs no request.
template <std::derived_from<UIView> V>
struct Request<V> {};
