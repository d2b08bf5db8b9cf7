#include "stand_ins/local_ads.h"

#include "app/screens/main_game_scene.h"
#include "platform/world/time.h"
#include "stand_ins/ui_advertisement.h"

namespace {
constexpr double Loading = 3;  // seconds
}

Answer<bool> LocalAds::Start() {
    Answer<bool> started;
    started.Give(true);
    return started;
}

void LocalAds::Load(AdKind) {}

bool LocalAds::IsReady(AdKind) const {
    return MainGameScene::S() && !(window && window->IsShow()) && Time::Real() >= next;
}

void LocalAds::Show(AdKind kind, const std::string& placement) {
    report.Kind = kind;
    report.Placement = placement;
    if (!window) {
        ::Object* layer = MainGameScene::S()->NewLayer("advertisement", Layer::Toasts + 1);
        window = ::Object::New("UIAdvertisement", layer)->Add<UIAdvertisement>();
        window->Ended = {this, &LocalAds::Ended};
    }
    window->Show();
}

void LocalAds::Ended(bool watched) {
    next = Time::Real() + Loading;
    if (watched && report.Kind == AdKind::Rewarded) Report(AdNews::Rewarded);
    Report(AdNews::Closed);
}

void LocalAds::Report(AdNews news) {
    report.News = news;
    OnNews(report);
}
