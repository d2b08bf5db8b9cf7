#include "app/services/ads_manager.h"

#include "app/screens/ui_toast.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/rewards_ads_save.h"
#include "save/rookie_save.h"
#include "save/user_analytic_save.h"

AdsManager& AdsManager::S() {
    static AdsManager ads;
    return ads;
}

void AdsManager::ShowRewardedAd(Callback<> earned, const std::string& placement) {
    if (DataManager::Save->General.IsShowRewardAds()) return IsShowRewardedAd(std::move(earned), placement);
    Routines::StartFor(this, InvokeEventAd(std::move(earned), true));
}

void AdsManager::IsShowRewardedAd(Callback<> earned, const std::string& placement) {
    if (!IsRewardedAdReady()) return void(Routines::StartFor(this, InvokeEventAd({}, false)));
    showing = true;
    onCompleteShowAd = std::move(earned);
    AdKit& kit = *Vendors::Get().Ads;
    kit.OnNews = {this, &AdsManager::OnNews};
    kit.Show(AdKind::Rewarded, placement);
}

bool AdsManager::IsRewardedAdReady() const {
    const auto& kit = Vendors::Get().Ads;
    return kit && !showing && kit->IsReady(AdKind::Rewarded);
}

void AdsManager::OnNews(const AdReport& report) {
    if (report.Kind != AdKind::Rewarded || !showing) return;
    if (report.News == AdNews::Rewarded && onCompleteShowAd) {
        UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
        analytic.AddAdsCount(1);
        analytic.Save();
        Routines::StartFor(this, InvokeEventAd(std::exchange(onCompleteShowAd, {}), true));
    }
    if (report.News == AdNews::ShowFailed) Routines::StartFor(this, InvokeEventAd({}, false));
    if (report.News != AdNews::ShowFailed && report.News != AdNews::Closed) return;
    showing = false;
    onCompleteShowAd = {};
}

Routine AdsManager::InvokeEventAd(Callback<> earned, bool isComplete) {
    co_yield EndOfFrame();
    if (!isComplete) co_return Toast("Ads unavailable");
    earned();
    DatasaveManager& records = *DataManager::Save;
    records.Rookie.Tracking(RookieMissionType::Ads, 1);
    records.General.ShowRewardAds();
    records.RewardsAds.Receive();
}
