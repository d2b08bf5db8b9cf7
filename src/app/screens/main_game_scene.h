#pragma once
// All screens of a restaurant. Any code opens them, with what they must be told:
//
//     MainGameScene::S()->Show<UIUpgrades>();
//     MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
//
// How to add a window: requests/request.h. Features say once, when the program starts, what else belongs to
// a restaurant: OfferPart for what is always there (the task, the buttons around it), OfferStart for what a
// player may have to see first when it opens.
#include <deque>
#include <functional>
#include <typeindex>
#include <unordered_map>

#include "app/screens/requests/request.h"
#include "app/screens/ui_toast.h"
#include "app/screens/ui_view.h"
#include "art/layers.h"
#include "core/timer.h"

class UIFixMain;

class MainGameScene : public Component {
  public:
    // Says which windows the program has. Those that share a class (Named) are offered by their own names.
    template <std::derived_from<UIView>... V>
    static void Offer() {
        (OfferOne<V>(), ...);
    }
    // Whether the program has the window, for buttons that look different without it. Show asks by itself.
    template <class V>
    static bool Offers() {
        return opener<V> != nullptr;
    }
    using Part = std::function<void(MainGameScene&)>;
    static void OfferPart(Part part, bool everywhere = false);  // also around the merge board
    // What a player may have to see when a restaurant opens, in this order. Each is asked when its turn
    // comes, and opens a window or none; the next one follows by itself once nothing is open any more.
    enum class Start {
        Recovery,  // what a damaged store has cost
        House,     // a new one is revealed before its first day begins
        Offline,
        Welcome,
        Booster,
        RaceEnd,
        RaceTask,
        Package,
        SeasonEnd,
        Reward
    };
    static void OfferStart(Start place, Part show);
    // Makes the currencies at the top; they lie in hud/, which this room does not know.
    inline static std::function<Ref<UIFixMain>(::Object& bar)> MakeFix;

    static MainGameScene* S() { return running; }  // null outside of restaurants
    MainGameScene() { running = this; }

    Ref<UIToast> Toast;
    Ref<UIFixMain> Fix;         // the currencies at the top: hud/ui_fix_main.h
    bool LockTutorial = false;  // the back key does nothing
    bool Leaving = false;       // the player is on the way to another restaurant

    // Null when the program has no such window: then nothing happens.
    template <class V>
    V* Show(const Request<V>& request) {
        return opener<V> ? opener<V>(*this, request) : nullptr;
    }
    template <class V>
    requires std::is_empty_v<Request<V>> V* Show() { return Show<V>(Request<V>{}); }
    template <class V>
    void Hide() {
        if (UIView* view = Find<V>()) view->Hide();
    }
    template <class V>
    bool IsShow() const {
        UIView* view = Find<V>();
        return view && view->IsShow();
    }
    // Makes and shows the window when there is none yet, unless it must be told something.
    template <class V>
    V* View() {
        if (UIView* view = Find<V>()) return static_cast<V*>(view);
        if constexpr (std::is_empty_v<Request<V>>) return Show<V>();
        return nullptr;
    }
    void HideView();  // all popups

    // Whatever is shown at the moment; the buttons around the restaurant make room for it.
    const std::vector<Ref<UIView>>& Open() const { return open; }
    std::vector<Callback<>> OnOpen;  // told when a window was opened or closed
    // Calls `then` from the next frame on, as soon as no window is open or due: lessons on what windows hide.
    void WhenClear(Callback<> then) { Routines::StartFor(this, Clear(std::move(then))); }

    // Hides the currencies while a view needs their room. Only the view that hid them shows them again.
    void ShowFixed(UIView* view, bool value);
    void SortFixed(bool above);  // whether they lie over the popups

    // An object on the screen, with a place of its own in the order of all layers.
    ::Object* NewLayer(const std::string& name, int order);

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    friend class UIView;
    // Views are found by their requests, since code that opens a window knows no more of it. The common
    // request of several names finds the view that was shown last.
    template <class V>
    UIView* Find() const {
        auto found = views.find(typeid(Request<V>));
        return found == views.end() ? nullptr : found->second.Get();
    }
    template <class V>
    static void OfferOne() {
        if constexpr (requires { typename V::Common; }) {
            using Common = V::Common;
            opener<V> = [](MainGameScene& scene, const Request<V>& request) {
                return static_cast<V*>(ShowView<V, Common>(scene, V::Asks(request)));
            };
            named<Common>.push_back([](MainGameScene& scene, const Request<Common>& request) -> Common* {
                return V::IsMeant(request) ? ShowView<V, Common>(scene, request) : nullptr;
            });
            opener<Common> = [](MainGameScene& scene, const Request<Common>& request) {
                for (Opener<Common> show : named<Common>)
                    if (Common* view = show(scene, request)) return view;
                return ShowView<Common>(scene, request);
            };
        } else {
            opener<V> = &ShowView<V>;
        }
    }
    template <class V, class Common = V>
    static V* ShowView(MainGameScene& scene, const Request<Common>& request) {
        const std::string name = Log::NameOf(typeid(V));
        ::Object* made = scene.popups->Child(name);
        V* view = made ? made->template Get<V>() : ::Object::New(name, scene.popups)->template Add<V>();
        scene.views[typeid(Request<V>)] = scene.views[typeid(Request<Common>)] = view;
        if constexpr (std::derived_from<V, IInTurn>)
            if (view->IsShow()) {
                Routines::StartFor(&scene, scene.ShowNext<V, Common>(request), Segment::Real);
                return view;
            }
        if constexpr (!std::is_empty_v<Request<Common>>) view->Asked = request;
        view->Show();
        return view;
    }
    template <class V, class Common>
    Routine ShowNext(Request<Common> request) {
        co_await Until{[this] { return !IsShow<V>(); }};
        ShowView<V, Common>(*this, request);
    }
    template <class V>
    using Opener = V* (*)(MainGameScene&, const Request<V>&);
    template <class V>
    inline static Opener<V> opener = nullptr;
    template <class V>
    inline static std::vector<Opener<V>> named;  // each opens its own window, and answers null for all others
    void Shown(UIView& view);
    void Hidden(UIView& view);
    Routine Clear(Callback<> then);
    void OnStartGameSuccess();
    void ShowStartPopup();
    void OnStartTutorial(int tut);
    void OnBack();
    void OnLanguage();

    inline static Ref<MainGameScene> running;
    std::unordered_map<std::type_index, Ref<UIView>> views;
    std::vector<Ref<UIView>> open;  // in the order in which they were shown
    std::deque<Part> starts;        // greetings that are still to come
    int quiet = 0;                  // frames since a window was open
    Ref<UIView> owner;              // the view that hides the currencies
    Ref<::Object> popups, currencies;
};
