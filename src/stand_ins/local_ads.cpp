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

void LocalAds::Load(AdFormat format) {
    if (loads[format] == Never) loads[format] = Time::Real() + Loading;
}

bool LocalAds::IsReady(AdFormat format) const {
    auto load = loads.find(format);
    return MainGameScene::S() && !(window && window->IsShow()) &&
           (load == loads.end() || Time::Real() >= load->second);
}

void LocalAds::Show(AdFormat format, const std::string& placement) {
    loads[format] = Never;
    report.Format = format;
    report.Placement = placement;
    if (!window) {
        ::Object* layer = MainGameScene::S()->NewLayer("advertisement", Layer::Toasts + 1);
        window = ::Object::New("UIAdvertisement", layer)->Add<UIAdvertisement>();
        window->Ended = {this, &LocalAds::Ended};
    }
    window->Rewards = format == AdFormat::RewardedVideo;
    window->Show();
}

void LocalAds::Ended(bool watched) {
    if (watched && report.Format == AdFormat::RewardedVideo) Report(AdNews::Rewarded);
    Report(AdNews::Closed);
}

void LocalAds::Report(AdNews news) {
    report.News = news;
    OnNews(report);
}
