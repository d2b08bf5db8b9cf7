#include "stand_ins/local_ads.h"

#include <limits>

#include "app/screens/main_game_scene.h"
#include "platform/world/time.h"
#include "stand_ins/ui_advertisement.h"

namespace {
constexpr double Loading = 3;  // seconds
constexpr double Never = std::numeric_limits<double>::infinity();
}  // namespace

Answer<bool> LocalAds::Start() {
    Answer<bool> started;
    started.Give(true);
    return started;
}

void LocalAds::Load(AdKind kind) {
    if (loads[kind] == Never) loads[kind] = Time::Real() + Loading;
}

bool LocalAds::IsReady(AdKind kind) const {
    auto load = loads.find(kind);
    return MainGameScene::S() && !(window && window->IsShow()) &&
           (load == loads.end() || Time::Real() >= load->second);
}

void LocalAds::Show(AdKind kind, const std::string& placement) {
    loads[kind] = Never;
    report.Kind = kind;
    report.Placement = placement;
    if (!window) {
        ::Object* layer = MainGameScene::S()->NewLayer("advertisement", Layer::Toasts + 1);
        window = ::Object::New("UIAdvertisement", layer)->Add<UIAdvertisement>();
        window->Ended = {this, &LocalAds::Ended};
    }
    window->Rewards = kind == AdKind::Rewarded;
    window->Show();
}

void LocalAds::Ended(bool watched) {
    if (watched && report.Kind == AdKind::Rewarded) Report(AdNews::Rewarded);
    Report(AdNews::Closed);
}

void LocalAds::Report(AdNews news) {
    report.News = news;
    OnNews(report);
}
