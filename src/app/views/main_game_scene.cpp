/*
 * Builds the scene's layers, keeps the list of open views and routes the back action. Other code
 * hands in parts, run once the layers stand, and start checks, run when the game has started.
 * After these the first start popup is shown, and each further call of ShowStartPopup shows the
 * next.
 */
#include "app/views/main_game_scene.h"

#include <map>

#include "app/views/ui_confirm.h"
#include "core/constant.h"
#include "core/observer.h"
#include "platform/engine.h"

namespace {
// Made on first use, so Offer may be called while other static objects are still being set up.
std::vector<MainGameScene::Part>& Parts() {
    static std::vector<MainGameScene::Part> parts;
    return parts;
}
// Sorted by place; checks of one place keep the order they were offered in.
std::multimap<MainGameScene::Start, MainGameScene::Part>& Starts() {
    static std::multimap<MainGameScene::Start, MainGameScene::Part> starts;
    return starts;
}
}  // namespace

void MainGameScene::Offer(Part part) {
    Parts().push_back(std::move(part));
}
void MainGameScene::OfferStart(Start place, Part check) {
    Starts().emplace(place, std::move(check));
}

void MainGameScene::OnCreate() {
    popups = NewLayer("popups", Layer::Popups);
    Fix = NewLayer("currencies", Layer::Currencies)->Add<UIFixMain>();
    Toast = NewLayer("toasts", Layer::Toasts)->Add<UIToast>();
    for (const Part& part : Parts()) part(*this);
    RegisterListener<EventID::StartGameSuccess>({this, &MainGameScene::OnStartGameSuccess});
    RegisterListener<EventID::StartTutorial>({this, &MainGameScene::OnStartTutorial});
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
    // A view shown again moves to the end, so it is listed once and asked first by OnBack.
    std::erase(open, &view);
    open.push_back(&view);
    Tell(OnOpen);
}

void MainGameScene::Hidden(UIView& view) {
    if (std::erase(open, &view)) Tell(OnOpen);
}

void MainGameScene::HideView() {
    // Works on a copy, since Hide may lead to Hidden, which erases from open.
    for (const Ref<UIView>& view : std::vector(open))
        if (view && dynamic_cast<IPopup*>(view.Get())) view->Hide();
}

void MainGameScene::OnStartGameSuccess() {
    for (auto& [place, check] : Starts()) check(*this);
    ShowStartPopup();
}

void MainGameScene::ShowStartPopup() {
    if (starts.empty()) return;
    auto show = std::move(starts.front());
    starts.pop_front();
    show();
}

void MainGameScene::ShowFixed(UIView* view, bool value) {
    ::Object& bar = Fix->Host();
    // Once a view has hidden the bar, only that view can show it again.
    if (bar.ActiveSelf() == value || (owner && owner != view)) return;
    owner = value ? nullptr : view;
    bar.SetActive(value);
}

void MainGameScene::OnStartTutorial(int tut) {
    if (!Constant::TutorialNotHidePopup.Has(tut)) HideView();
}

void MainGameScene::OnBack() {
    if (LockTutorial) return;
    for (auto view = open.rbegin(); view != open.rend(); ++view)
        if (*view && (*view)->IsBack) return (*view)->Back();
    Show<UIConfirm>()->Set(ConfirmType::YesNo, "Title Confirm Quit Game", "Des Confirm Quit Game",
                           [] { Engine::Close(); });
}
