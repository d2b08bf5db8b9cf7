/*
 * Plays an ad network within the game. Load starts Fetch, which waits and then tells whether the
 * unit got an ad; Show opens the window, and the window's Ended callback brings the closing news.
 * What is loaded is kept by unit, but all shows share one window and one report, so IsReady says
 * no while the window is up.
 */
#include "stand_ins/local_ads.h"

#include "app/screens/main_game_scene.h"
#include "stand_ins/local_analytics.h"
#include "stand_ins/ui_advertisement.h"

namespace {
constexpr double Loading = 3;  // seconds
constexpr int NoBuyer = 8;     // nobody wants every eighth place
constexpr double Pays = 0.012;

template <class T>
Answer<T> Given(T value) {
    Answer<T> answer;
    answer.Give(std::move(value));
    return answer;
}
}  // namespace

Answer<bool> LocalAds::Initialize(const std::string&) {
    return Given(true);
}

Answer<std::string> LocalAds::Bid(const std::string&) {
    return Given<std::string>("Bakery");
}

void LocalAds::Load(AdFormat format, const std::string& unit, const std::string& bid) {
    Ad& ad = ads[unit];
    // The exchange marks the unit as loading, so a second Load before Fetch is done starts
    // nothing.
    if (ad.Ready || std::exchange(ad.Loading, true)) return;
    ad.Format = format;
    ad.Payer = bid.empty() ? "Kitchen" : bid;
    Routines::StartFor(this, Fetch(unit), Segment::Real);
}

Routine LocalAds::Fetch(std::string unit) {
    co_yield Seconds(Loading);
    Ad& ad = ads[unit];
    ad.Loading = false;
    // Loads are counted over all units together: the first seven get an ad, the eighth gets none.
    ad.Ready = ++loads % NoBuyer != 0;
    LocalAnalytics::Write(unit + (ad.Ready ? " ad loaded" : " ad: nobody wants the place"));
    Tell(OnNews, {.News = ad.Ready ? AdNews::Loaded : AdNews::LoadFailed, .Unit = unit, .Error = 204});
}

bool LocalAds::IsReady(const std::string& unit) const {
    auto ad = ads.find(unit);
    return ad != ads.end() && ad->second.Ready && MainGameScene::S() && !(window && window->IsShow());
}

void LocalAds::Show(const std::string& unit, const std::string& placement) {
    Ad& ad = ads[unit];
    // An ad is used up by its show; the unit needs another Load.
    ad.Ready = false;
    report = {.News = {}, .Unit = unit, .Placement = placement, .Network = ad.Payer, .Revenue = Pays};
    if (!window) {
        ::Object* layer = MainGameScene::S()->NewLayer("advertisement", Layer::Toasts + 1);
        window = ::Object::New("UIAdvertisement", layer)->Add<UIAdvertisement>();
        window->Ended = {this, &LocalAds::Ended};
    }
    window->Rewards = ad.Format == AdFormat::RewardedVideo;
    window->Show();
    Report(AdNews::Opened);
    Report(AdNews::Paid);
}

void LocalAds::Ended(bool watched) {
    // The reward is told before the closing, both with the report that Show filled in.
    if (watched && window->Rewards) Report(AdNews::Rewarded);
    Report(AdNews::Closed);
}

void LocalAds::Report(AdNews news) {
    report.News = news;
    Tell(OnNews, report);
}
