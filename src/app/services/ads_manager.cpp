#include "app/services/ads_manager.h"

#include "app/boot/app_manager.h"
#include "app/screens/ui_toast.h"
#include "app/services/analytics/adjust_manager.h"
#include "app/services/analytics/analytics.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/lotto_save.h"
#include "save/rewards_ads_save.h"
#include "save/rookie_save.h"
#include "save/user_analytic_save.h"

namespace {
constexpr double Patience = 120;  // seconds until one that tells nothing no longer keeps others away
}

AdsManager& AdsManager::S() {
    static AdsManager ads;
    return ads;
}

AdsManager::AdsManager() {
    service.OnNews = {this, &AdsManager::OnNews};
}

void AdsManager::Offer() {
    AppManager::Offer(OnlineService::Ads, [] { S().service.Start(); });
}

void AdsManager::ShowRewardedAd(Callback<> earned, const std::string& placement) {
    if (DataManager::Save->General.IsShowRewardAds()) return IsShowRewardedAd(std::move(earned), placement);
    if (!free.Alive()) free = Routines::StartFor(this, InvokeEventAd(std::move(earned), true));
}

void AdsManager::IsShowRewardedAd(Callback<> earned, const std::string& placement) {
    Analytics::Log(FirebaseTracking::ads_click{placement});
    Show(AdFormat::RewardedVideo, std::move(earned), placement);
}

void AdsManager::ShowInterstitialAd(Callback<> closed, const std::string& placement) {
    const GeneralSave& general = DataManager::Save->General;
    if (general.IsShowInterAds() && general.IsShowRewardAds())
        Show(AdFormat::Interstitial, std::move(closed), placement);
}

bool AdsManager::IsShowing() const {
    return showing && Time::Real() - asked <= Patience;
}

bool AdsManager::IsReady(AdFormat format) const {
    return !IsShowing() && service.IsReady(format);
}

void AdsManager::Show(AdFormat format, Callback<> earned, const std::string& placement) {
    if (!IsReady(format)) return void(Routines::StartFor(this, InvokeEventAd({}, false)));
    showing = format;
    asked = Time::Real();
    onCompleteShowAd = std::move(earned);
    service.Show(format, placement);
}

void AdsManager::OnNews(const AdReport& report) {
    if (report.Format != showing) return;
    const bool rewarded = report.Format == AdFormat::RewardedVideo;
    if (report.News == (rewarded ? AdNews::Rewarded : AdNews::Closed) && onCompleteShowAd) {
        if (rewarded) {
            UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
            analytic.AddAdsCount(1);
            analytic.Save();
            Analytics::Log(FirebaseTracking::ads_reward{report.Placement});
            AdjustManager::TrackingEngageAds();
        }
        Routines::StartFor(this, InvokeEventAd(std::exchange(onCompleteShowAd, {}), true));
    }
    if (report.News == AdNews::ShowFailed) Routines::StartFor(this, InvokeEventAd({}, false));
    if (report.News != AdNews::ShowFailed && report.News != AdNews::Closed) return;
    showing.reset();
    onCompleteShowAd = {};
}

Routine AdsManager::InvokeEventAd(Callback<> earned, bool isComplete) {
    co_yield EndOfFrame();
    DatasaveManager& records = *DataManager::Save;
    if (isComplete) {
        earned();
        records.Rookie.Tracking(RookieMissionType::Ads, 1);
        records.AchievementLotto.Tracking(LottoMissionType::Ads, 1);
        records.General.ShowRewardAds();
        records.RewardsAds.Receive();
    } else {
        Toast("Ads unavailable");
    }
    if (records.RewardsAds.TimeCoolDown() <= TimeSpan{} && OfferRemoveAds && OfferRemoveAds())
        records.RewardsAds.SetLastTimeShowRemoveAds(300);
}
