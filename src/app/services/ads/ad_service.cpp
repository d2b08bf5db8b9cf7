#include "app/services/ads/ad_service.h"

#include <algorithm>
#include <cmath>

#include "app/services/analytics/analytics.h"
#include "tables/settings.h"

// How long to wait before ads are asked for again: the delay to the power of how often they have failed.
struct AdServiceSettings {
    int BaseRetryDelay = 1;  // seconds
    int MaxRetryAttemptRequest = 3;
};
MEMBERS(AdServiceSettings, BaseRetryDelay, MaxRetryAttemptRequest)

AdKit* AdService::Kit() {
    AdKit* kit = Vendors::Get().Ads.get();
    if (kit) kit->OnNews = {this, &AdService::Hear};
    return kit;
}

void AdService::Start() {
    if (const auto& kit = Vendors::Get().Ads) Routines::StartFor(this, Begin(kit));
}

Routine AdService::Begin(std::shared_ptr<AdKit> kit) {
    if (co_await kit->Start()) Request();
}

bool AdService::IsReady(AdFormat format) const {
    const auto& kit = Vendors::Get().Ads;
    return kit && kit->IsReady(format);
}

void AdService::Show(AdFormat format, const std::string& placement) {
    Kit()->Show(format, placement);
}

void AdService::Request() {
    if (!loading.Alive()) loading = Routines::StartFor(this, LoadLater());
}

Routine AdService::LoadLater() {
    static const auto settings = Settings::Load<AdServiceSettings>("AdServiceSettings");
    failed = std::min(failed + 1, settings.MaxRetryAttemptRequest);
    co_yield Seconds(std::pow(settings.BaseRetryDelay, failed));
    for (AdFormat format : EnumValues<AdFormat>())
        if (AdKit* kit = Kit()) kit->Load(format);
}

void AdService::Hear(const AdReport& report) {
    OnNews.Try(report);
    switch (report.News) {
        case AdNews::Loaded:
            failed = 0;
            break;
        case AdNews::LoadFailed:
            Request();
            break;
        case AdNews::ShowFailed:
        case AdNews::Closed:
            Kit()->Load(report.Format);
            break;
        case AdNews::Paid:
            if (report.Format == AdFormat::AppOpen) break;
            if (const auto& attribution = Vendors::Get().Attribution) attribution->TrackRevenue(report);
            Analytics::Log(FirebaseTracking::ad_impression{
                report.Platform, report.Network, report.Unit, std::string(EnumName(report.Format)),
                report.Placement, "USD", static_cast<float>(report.Revenue)});
            break;
        default:
            break;
    }
}
