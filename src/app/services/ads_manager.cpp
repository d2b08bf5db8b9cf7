#include "app/services/ads_manager.h"

#include "app/screens/ui_toast.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/user_analytic_save.h"

AdsManager& AdsManager::S() {
    static AdsManager ads;
    return ads;
}

void AdsManager::ShowRewardedAd(Callback<> earned, const std::string& placement) {
    if (DataManager::Save->General.IsShowRewardAds()) return IsShowRewardedAd(std::move(earned), placement);
    onCompleteShowAd = std::move(earned);
    Routines::StartFor(this, InvokeEventAd(true));
}

void AdsManager::IsShowRewardedAd(Callback<> earned, const std::string& placement) {
    onCompleteShowAd = std::move(earned);
    if (!IsRewardedAdReady()) return void(Routines::StartFor(this, InvokeEventAd(false)));
    AdKit& kit = *Vendors::Get().Ads;
    kit.OnNews = {this, &AdsManager::OnNews};
    kit.Show(AdKind::Rewarded, placement);
}

bool AdsManager::IsRewardedAdReady() const {
    const auto& kit = Vendors::Get().Ads;
    return kit && kit->IsReady(AdKind::Rewarded);
}

void AdsManager::OnNews(const AdReport& report) {
    if (report.Kind != AdKind::Rewarded) return;
    if (report.News == AdNews::ShowFailed) Routines::StartFor(this, InvokeEventAd(false));
    if (report.News != AdNews::Rewarded) return;
    UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
    analytic.AddAdsCount(1);
    analytic.Save();
    Routines::StartFor(this, InvokeEventAd(true));
}

Routine AdsManager::InvokeEventAd(bool isComplete) {
    co_yield EndOfFrame();
    Callback<> earned = std::exchange(onCompleteShowAd, {});
    if (isComplete) {
        earned();
        DataManager::Save->General.ShowRewardAds();
    } else {
        Toast("Ads unavailable");
    }
}
