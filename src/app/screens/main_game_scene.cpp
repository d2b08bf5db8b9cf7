/*
 * Features leave parts and greetings in two static lists; a new scene builds its layers, then runs
 * the parts. Shown and Hidden keep the open views in the order of showing, and the back key, a
 * change of language and waiting callbacks go by that list. When a restaurant starts, the
 * greetings are copied into a queue and played one after another.
 */
#include "app/screens/main_game_scene.h"

#include <map>

#include "app/screens/requests/general.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/engine.h"
#include "save/datasave_manager.h"

namespace {
struct Offered {
    MainGameScene::Part Part;
    bool Everywhere;
};
std::vector<Offered>& Parts() {
    static std::vector<Offered> parts;
    return parts;
}
bool Restaurant() {
    return DataManager::Save->Mode != GameMode::MiniGame;
}
// Sorted by place; greetings for the same place keep the order in which they were offered.
std::multimap<MainGameScene::Start, MainGameScene::Part>& Starts() {
    static std::multimap<MainGameScene::Start, MainGameScene::Part> starts;
    return starts;
}
}  // namespace

void MainGameScene::OfferPart(Part part, bool everywhere) {
    Parts().push_back({std::move(part), everywhere});
}
void MainGameScene::OfferStart(Start place, Part show) {
    Starts().emplace(place, std::move(show));
}

void MainGameScene::OnCreate() {
    Host().Canvas = true;  // the camera moves the restaurant, not the screens
    popups = NewLayer("popups", Layer::Popups);
    currencies = NewLayer("currencies", Layer::Currencies);
    Fix = MakeFix(*currencies);
    Toast = NewLayer("toasts", Layer::Toasts)->Add<UIToast>();
    // Parts are handed the scene and may use Toast, Fix and the layers, so these are made first.
    for (const Offered& offered : Parts())
        if (offered.Everywhere || Restaurant()) offered.Part(*this);
    RegisterListener<EventID::StartGameSuccess>({this, &MainGameScene::OnStartGameSuccess});
    RegisterListener<EventID::StartTutorial>({this, &MainGameScene::OnStartTutorial});
    Terms::OnChange().push_back({this, &MainGameScene::OnLanguage});
    Touch::SetBack({this, &MainGameScene::OnBack});
}

Object* MainGameScene::NewLayer(const std::string& name, int order) {
    ::Object* layer = ::Object::New(name, &Host());
    layer->Canvas = true;
    layer->Order = order;
    layer->Size = CanvasSize;
    return layer;
}

void MainGameScene::Shown(UIView& view) {
    view.Host().SetLast();
    // A view that is shown again moves to the end instead of standing there twice.
    std::erase(open, &view);
    open.push_back(&view);
    Tell(OnOpen);
}

void MainGameScene::Hidden(UIView& view) {
    // Between two windows that greet the player nothing else takes the room.
    if (std::erase(open, &view) && (!open.empty() || starts.empty())) Tell(OnOpen);
}

Routine MainGameScene::Clear(Callback<> then) {
    // Lets the caller finish first: a window it opens in this frame is waited for, too.
    co_yield NextFrame();
    co_await Until{[this] { return open.empty() && starts.empty() && Tutorials::S().Current() == 0; }};
    then();
}

void MainGameScene::HideView() {
    // Walks over a copy, since Hidden erases from the list.
    for (const Ref<UIView>& view : std::vector(open))
        if (view && dynamic_cast<IPopup*>(view.Get())) view->Hide();
}

void MainGameScene::OnStartGameSuccess() {
    starts.clear();
    if (!Restaurant()) return;
    for (auto& [place, start] : Starts()) starts.push_back(start);
    ShowStartPopup();
}

// Closing a window may open another one, or let a reward fly: so some frames pass before the next greeting
// comes.
void MainGameScene::OnFrame() {
    // After a window closes this counts 1, 2, 3, and the next greeting comes on the third free
    // frame.
    quiet = open.empty() ? quiet + 1 : 0;
    if (quiet > 2 && !starts.empty()) ShowStartPopup();
}

void MainGameScene::ShowStartPopup() {
    while (open.empty() && !starts.empty()) {
        Part start = std::move(starts.front());
        // Taken out before it runs, so none is asked twice; those that open nothing let the loop
        // go on to the next.
        starts.pop_front();
        Log::Guard(start.target_type(), [&] { start(*this); });
    }
    // Makes up for the telling that Hidden leaves out while greetings wait.
    if (open.empty()) Tell(OnOpen);
}

void MainGameScene::SortFixed(bool above) {
    currencies->Order = above ? Layer::Currencies : Layer::Around;
}

void MainGameScene::ShowFixed(UIView* view, bool value) {
    // If A hid them, a call from B changes nothing; A's own call shows them and clears the owner.
    if (currencies->ActiveSelf() == value || (owner && owner != view)) return;
    owner = value ? nullptr : view;
    currencies->SetActive(value);
}

void MainGameScene::OnStartTutorial(int tut) {
    // Lessons that are done as soon as they begin close nothing.
    if (!Constant::TutorialNotHidePopup.Has(tut) && !Tutorials::S().IsComplete(tut)) HideView();
}

void MainGameScene::OnLanguage() {
    for (const Ref<UIView>& view : std::vector(open))
        if (view) view->Fill();
}

void MainGameScene::OnBack() {
    if (LockTutorial) return;
    // The view shown last comes first, and those without IsBack are passed over. Returning at once
    // matters, as Back may change the list.
    for (auto view = open.rbegin(); view != open.rend(); ++view)
        if (*view && (*view)->IsBack) return (*view)->Back();
    Show<UIConfirm>(
        {ConfirmType::YesNo, "Title Confirm Quit Game", "Des Confirm Quit Game", {this, [] {
                                                                                      Engine::Close();
                                                                                  }}});
}
