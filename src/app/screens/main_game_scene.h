#pragma once
// All screens of a restaurant, opened by type from everywhere:
//
//     MainGameScene::S()->Show<UIUpgrades>();
//
// Folders above say once, when the program starts, what else belongs to it: Offer for what is always there
// (the task, the buttons around the restaurant), OfferStart for what a player may have to see first when a
// restaurant opens.
#include <any>
#include <deque>
#include <functional>
#include <typeindex>
#include <unordered_map>

#include "app/art/layers.h"
#include "app/screens/loot_popup.h"
#include "app/screens/ui_fix_main.h"
#include "app/screens/ui_toast.h"
#include "app/screens/ui_view.h"
#include "core/timer.h"

// What the restaurant brings in, as those know it who run it.
struct Income {
    double AllCurrency = 0;  // one dish of every open station together
    float OfflineTime = 1;   // the stat
};
// What it earned while nobody looked; UIOfflineReward shows and grants it.
struct OfflineReward {
    double Coins = 0;
    float Minutes = 0, Cap = 0;  // away, and paid at most
};

class MainGameScene : public Component {
  public:
    using Part = std::function<void(MainGameScene&)>;
    static void Offer(Part part);
    // What opens a restaurant comes one after another, by these places.
    enum class Start {
        Offline,
        Welcome,
        Booster,
        RaceEnd,
        RaceTask,
        BlackFriday,
        Package,
        SeasonEnd,
        Reward
    };
    // The check queues what it wants to show, if anything.
    static void OfferStart(Start place, Part check);
    // For those below, who open it by its name: Show("UIOfflineReward", reward).
    template <class V>
    static void OfferView() {
        OfferView(Log::NameOf(typeid(V)),
                  [](MainGameScene& scene, std::any obj) { scene.Show<V>(std::move(obj)); });
    }
    inline static std::function<Income()> GetIncome = [] { return Income(); };

    static MainGameScene* S() { return running; }  // null outside of restaurants
    MainGameScene() { running = this; }

    Ref<UIToast> Toast;
    Ref<UIFixMain> Fix;         // the currencies at the top
    Ref<LootPopup> Loot;        // gives rewards; set by their folder
    bool LockTutorial = false;  // the back key does nothing

    template <class V>
    V* Show(std::any obj = {}) {
        V* view = Made<V>();
        view->Show(std::move(obj));
        return view;
    }
    template <class V>
    void Hide() {
        if (auto found = views.find(typeid(V)); found != views.end()) found->second->Hide();
    }
    template <class V>
    bool IsShow() const {
        auto found = views.find(typeid(V));
        return found != views.end() && found->second->IsShow();
    }
    // Shows it when there is none yet.
    template <class V>
    V* View() {
        return views.contains(typeid(V)) ? Made<V>() : Show<V>();
    }
    bool Show(const std::string& type, std::any obj = {});  // false: nobody offers it
    static bool Offers(const std::string& type);
    void HideView();  // all popups

    // Whatever is shown at the moment; the buttons around the restaurant make room for it.
    const std::vector<Ref<UIView>>& Open() const { return open; }
    std::vector<Callback<>> OnOpen;  // this has changed
    // From the next frame on, as soon as nothing is shown: lessons on what windows hide.
    void WhenClear(Callback<> then) { Routines::StartFor(this, Clear(std::move(then))); }

    // Opens a view when its turn comes; if it opens none, the next one has its turn.
    void QueueStart(std::function<void()> show) { starts.push_back(std::move(show)); }
    void ShowStartPopup();  // the next one; each calls it when it closes

    // The currencies, hidden while a view needs their room. Only who hid them shows them again.
    void ShowFixed(UIView* view, bool value);
    void SortFixed(bool above);  // whether they lie over the popups

    // A screen object of its own place in the common order.
    ::Object* NewLayer(const std::string& name, int order);

  protected:
    void OnCreate() override;

  private:
    friend class UIView;
    template <class V>
    V* Made() {
        Ref<UIView>& view = views[typeid(V)];
        if (!view) view = ::Object::New(Log::NameOf(typeid(V)), popups)->template Add<V>();
        return static_cast<V*>(view.Get());
    }
    void Shown(UIView& view);
    void Hidden(UIView& view);
    static void OfferView(const std::string& type, std::function<void(MainGameScene&, std::any)> open);
    Routine Clear(Callback<> then);
    void CheckOffline();
    void CheckWellcome();
    void OnStartGameSuccess();
    void OnStartTutorial(int tut);
    void OnBack();

    inline static Ref<MainGameScene> running;
    std::unordered_map<std::type_index, Ref<UIView>> views;
    std::vector<Ref<UIView>> open;  // in the order in which they were shown
    int shows = 0;                  // so far
    std::deque<std::function<void()>> starts;
    Ref<UIView> owner;  // of the hidden currencies
    Ref<::Object> popups;
};
