/*
 * Runs one ad at a time and sees to what follows from it. Show keeps the format, the time and the
 * callback of the request; the handlers act only while their format is the one kept, and Free
 * forgets it. A reward, a closed interstitial and a refusal all end in InvokeEventAd, which waits
 * for the end of the frame. Ads must be reached through Service, since it attaches the handlers.
 */
#include "app/services/ads_manager.h"

#include "app/screens/ui_toast.h"
#include "app/services/ads/ad_service.h"
#include "app/services/analytics/adjust_manager.h"
#include "app/services/analytics/analytics.h"
#include "platform/log.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/general_save.h"
#include "save/shop/rewards_ads_save.h"
#include "save/user_analytic_save.h"

namespace {
constexpr double Patience = 120;  // seconds until an ad that never reports its end no longer blocks others

struct NoAds : IAdService {
    Routine OnInitialize(IArchitecture&) override { co_return; }
};
}  // namespace

AdsManager& AdsManager::S() {
    static AdsManager ads;
    return ads;
}

// Listens to the service's ads once, however often the game comes back to its title.
IAdService& AdsManager::Service() {
    static NoAds none;
    IAdService* service = GetService<IAdService>();
    if (!service || !service->Initialized) return none;
    if (service != adService) {
        adService = service;
        // A request left from the former service is dropped, so that it can't block the ads of
        // this one.
        Free();
        service->RewardVideo->OnRewarded.AddListener({this, &AdsManager::OnRewardedHandler});
        service->RewardVideo->OnClosed.AddListener({this, &AdsManager::OnVideoClosed});
        service->RewardVideo->OnShowFailed.AddListener(
            {this, &AdsManager::OnShowFailed<AdFormat::RewardedVideo>});
        service->Interstitial->OnClosed.AddListener({this, &AdsManager::OnInterstitialClosedHandler});
        service->Interstitial->OnShowFailed.AddListener(
            {this, &AdsManager::OnShowFailed<AdFormat::Interstitial>});
    }
    return *service;
}

void AdsManager::ShowRewardedAd(Callback<> earned, const std::string& placement) {
    if (DataManager::Save->General.IsShowRewardAds()) return IsShowRewardedAd(std::move(earned), placement);
    // The routine lives until the end of the frame, so further taps before then find it alive and
    // add no second reward.
    if (!free.Alive()) free = Routines::StartFor(this, InvokeEventAd(std::move(earned), true));
}

void AdsManager::IsShowRewardedAd(Callback<> earned, const std::string& placement) {
    Analytics::Log(FirebaseTracking::ads_click{placement});
    Show(*Service().RewardVideo, std::move(earned), placement);
}

void AdsManager::ShowInterstitialAd(Callback<> closed, const std::string& placement) {
    const GeneralSave& general = DataManager::Save->General;
    if (general.IsShowInterAds() && general.IsShowRewardAds())
        Show(*Service().Interstitial, std::move(closed), placement);
}

bool AdsManager::IsShowing() const {
    // The format may still be kept when this turns false: an ad asked for at 50 blocks others up
    // to 170, and after that a new request replaces it.
    return showing && Time::Real() - asked <= Patience;
}

bool AdsManager::IsRewardedAdReady() {
    return !IsShowing() && Service().RewardVideo->IsReady();
}

template <AdFormat format>
void AdsManager::Show(AdAdapter<format>& ad, Callback<> earned, const std::string& placement) {
    if (IsShowing() || !ad.IsReady()) return void(Routines::StartFor(this, InvokeEventAd({}, false)));
    // All three are set before the ad is told to show, because the handlers compare with them as
    // soon as news arrive.
    showing = format;
    asked = Time::Real();
    onCompleteShowAd = std::move(earned);
    ad.Show({placement});
}

void AdsManager::OnRewardedHandler(const AdPlacement& placement) {
    if (showing != AdFormat::RewardedVideo || !onCompleteShowAd) return;  // the reward is paid already
    // Taking the callback out makes a second report of the same reward stop at the test above,
    // while the format stays kept until the video is closed.
    Routines::StartFor(this, InvokeEventAd(std::exchange(onCompleteShowAd, {}), true));
    UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
    // Must come before TrackingEngageAds, which picks its token by this count.
    analytic.AddAdsCount(1);
    analytic.Save();
    Analytics::Log(FirebaseTracking::ads_reward{placement.Location});
    AdjustManager::TrackingEngageAds();
}

void AdsManager::OnVideoClosed() {
    if (showing == AdFormat::RewardedVideo) Free();
}

void AdsManager::OnInterstitialClosedHandler() {
    if (showing != AdFormat::Interstitial) return;
    // The routine gets its own copy of the callback, so Free can clear the kept one before the
    // frame ends.
    Routines::StartFor(this, InvokeEventAd(onCompleteShowAd, true));
    Free();
}

// An ad that fails late must not take the reward of the ad that runs by now.
template <AdFormat format>
void AdsManager::OnShowFailed(const AdError& error) {
    if (showing != format) return;
    Log::Info("No ad: " + error.Message);
    Routines::StartFor(this, InvokeEventAd({}, false));
    Free();
}

void AdsManager::Free() {
    showing.reset();
    onCompleteShowAd = {};
}

Routine AdsManager::InvokeEventAd(Callback<> earned, bool isComplete) {
    // Callers may still be in the middle of their own work; from here on the callback can't run
    // inside their call. It is taken by value because the routine outlives that call.
    co_yield EndOfFrame();
    DatasaveManager& records = *DataManager::Save;
    if (isComplete) {
        earned();
        records.Happened(Deed::WatchAd);
        records.General.ShowRewardAds();
        records.RewardsAds.Receive();
    } else {
        Toast("Ads unavailable");
    }
    // Reached after refusals too. The offer is made only once the cooldown is over, and a new one
    // starts only if it was really shown.
    if (records.RewardsAds.TimeCoolDown() <= TimeSpan{} && OfferRemoveAds && OfferRemoveAds())
        records.RewardsAds.SetLastTimeShowRemoveAds(300);
}
