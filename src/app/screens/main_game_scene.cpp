#include "app/screens/main_game_scene.h"

#include <cmath>
#include <map>

#include "app/screens/ui_confirm.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/engine.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/time_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
std::vector<MainGameScene::Part>& Parts() {
    static std::vector<MainGameScene::Part> parts;
    return parts;
}
std::multimap<MainGameScene::Start, MainGameScene::Part>& Starts() {
    static std::multimap<MainGameScene::Start, MainGameScene::Part> starts;
    return starts;
}
std::map<std::string, std::function<void(MainGameScene&, std::any)>>& Views() {
    static std::map<std::string, std::function<void(MainGameScene&, std::any)>> views;
    return views;
}
}  // namespace

void MainGameScene::Offer(Part part) {
    Parts().push_back(std::move(part));
}
void MainGameScene::OfferStart(Start place, Part check) {
    Starts().emplace(place, std::move(check));
}

void MainGameScene::OfferView(const std::string& type, std::function<void(MainGameScene&, std::any)> open) {
    Views()[type] = std::move(open);
}

bool MainGameScene::Show(const std::string& type, std::any obj) {
    auto found = Views().find(type);
    if (found != Views().end()) found->second(*this, std::move(obj));
    return found != Views().end();
}

bool MainGameScene::Offers(const std::string& type) {
    return Views().contains(type);
}

void MainGameScene::OnCreate() {
    Host().Canvas = true;  // the camera moves the restaurant, not the screens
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
    std::erase(open, &view);
    open.push_back(&view);
    shows++;
    Tell(OnOpen);
}

void MainGameScene::Hidden(UIView& view) {
    if (std::erase(open, &view)) Tell(OnOpen);
}

Routine MainGameScene::Clear(Callback<> then) {
    co_yield NextFrame();
    co_await Until{[this] { return open.empty(); }};
    then();
}

void MainGameScene::HideView() {
    for (const Ref<UIView>& view : std::vector(open))
        if (view && dynamic_cast<IPopup*>(view.Get())) view->Hide();
}

void MainGameScene::OnStartGameSuccess() {
    std::multimap<Start, Part> checks = Starts();
    checks.emplace(Start::Offline, &MainGameScene::CheckOffline);
    checks.emplace(Start::Welcome, &MainGameScene::CheckWellcome);
    for (auto& [place, check] : checks) Log::Guard(check.target_type(), [&] { check(*this); });
    ShowStartPopup();
}

void MainGameScene::ShowStartPopup() {
    for (int before = shows; before == shows && !starts.empty();) {
        auto show = std::move(starts.front());
        starts.pop_front();
        Log::Guard(show.target_type(), show);
    }
}

void MainGameScene::CheckOffline() {
    const DatasaveManager& save = *DataManager::Save;
    const GameConfig& config = DataManager::Live->GameConfig;
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    if (save.Mode == GameMode::MiniGame) return;
    Income income = GetIncome();
    OfflineReward reward;
    reward.Cap = std::max(config.SumTimeOfflineRw * income.OfflineTime, config.MaxTimeOffline);
    reward.Minutes = std::min(static_cast<float>(save.Time->TimeOut().TotalSeconds() / 60), reward.Cap);
    reward.Coins = level.BaseOffline + income.AllCurrency * level.IncreOffline * std::floor(reward.Minutes);
    float shortest = save.LastMode == GameMode::MiniGame ? config.TimeOfflineReward : config.WaitingTime;
    // How to renovate, in either layout of the screen: a newcomer sees nothing else before.
    bool learned =
        Tutorials::S().IsComplete(Lesson::RenovateA) || Tutorials::S().IsComplete(Lesson::RenovateB);
    if (reward.Coins > 0 && reward.Minutes >= shortest && learned)
        QueueStart([this, reward] { Show("UIOfflineReward", reward); });
}

void MainGameScene::CheckWellcome() {
    const MapSave& map = DataManager::Save->Map;
    // He may have left before he got what is due.
    bool due = std::ranges::any_of(map.Due, [this](auto& reward) { return Loot && Loot->Keeps(reward); });
    if (DataManager::Save->Mode == GameMode::Normal && !map.IsFirst() && (map.FirtsMap || due))
        QueueStart([this] { Show("UIWelcomeLevel"); });
}

void MainGameScene::SortFixed(bool above) {
    Fix->Host().Order = above ? Layer::Currencies : Layer::Around;
}

void MainGameScene::ShowFixed(UIView* view, bool value) {
    ::Object& bar = Fix->Host();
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
                           {this, [] { Engine::Close(); }});
}
